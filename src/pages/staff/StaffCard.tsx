import { observer } from 'mobx-react-lite';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Query } from '#kv_component_library/state/Query.ts';
import { ArrowMenuRow } from '#kv_ui/ArrowMenuRow.tsx';
import type { StaffMember } from './models.ts';
import styles from './StaffCard.module.css';
import { showStaffForm } from './showStaffForm.tsx';

interface StaffCardProps {
  /** Only the first two members are shown. */
  staff: Query<{ list: StaffMember[] }>;
}

const addLabel = '+ 添加员工';

/** Shows the first members of the staff and links to the complete list. Only for the site's owner. */
export const StaffCard = observer(function StaffCard({ staff }: StaffCardProps) {
  const route = useRoute();
  const members = staff.data?.list;
  const add = () => showStaffForm(route);
  return (
    <section className={styles.card}>
      <ArrowMenuRow title="员工管理" onTap={() => route.push('/employees')} />
      <div className={styles.tiles}>
        {!members && <p className={`${styles.tile} ${styles.empty}`}>--</p>}
        {members?.length === 0 && (
          <div className={`${styles.tile} ${styles.empty}`}>
            暂无员工信息
            <button type="button" onClick={add}>
              {addLabel}
            </button>
          </div>
        )}
        {members?.slice(0, 2).map(({ accountId, memberName, accountName }) => (
          <p key={accountId} className={styles.tile}>
            {memberName} {accountName}
          </p>
        ))}
        {members?.length === 1 && (
          <button type="button" className={`${styles.tile} ${styles.add}`} onClick={add}>
            {addLabel}
          </button>
        )}
      </div>
    </section>
  );
});
