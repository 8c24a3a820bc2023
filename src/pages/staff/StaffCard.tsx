import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { ArrowMenuRow } from '#kv_ui/ArrowMenuRow.tsx';
import type { StaffMember } from './models.ts';
import styles from './StaffCard.module.css';
import { showStaffFormDialog } from './showStaffFormDialog.ts';

interface StaffCardProps {
  /** The first two are shown; null while they aren't known. */
  staff: readonly StaffMember[] | null;
  /** Asks for them again. */
  reload: () => void;
}

const addLabel = '+ 添加员工';

/** The way to a site's staff, with a look at the first of them; for its owner only. */
export function StaffCard({ staff, reload }: StaffCardProps) {
  const openStaffPage = async () => {
    await appNavigator.push('/employees');
    reload();
  };
  const add = async () => {
    if (await showStaffFormDialog()) reload();
  };
  return (
    <section className={styles.card}>
      <ArrowMenuRow title="员工管理" onTap={openStaffPage} />
      <div className={styles.tiles}>
        {!staff && <p className={`${styles.tile} ${styles.empty}`}>--</p>}
        {staff?.length === 0 && (
          <div className={`${styles.tile} ${styles.empty}`}>
            暂无员工信息
            <button type="button" onClick={add}>
              {addLabel}
            </button>
          </div>
        )}
        {staff?.slice(0, 2).map(({ accountId, memberName, accountName }) => (
          <p key={accountId} className={styles.tile}>
            {memberName} {accountName}
          </p>
        ))}
        {staff?.length === 1 && (
          <button type="button" className={`${styles.tile} ${styles.add}`} onClick={add}>
            {addLabel}
          </button>
        )}
      </div>
    </section>
  );
}
