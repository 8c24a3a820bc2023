import emptyPicture from '#assets/images/other/conversation_no_data.webp';
import { mainAccount, nameOf } from '#common/session/accounts.ts';
import { userName } from '#common/session/userName.ts';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { EmployeesController } from './EmployeesController.ts';
import styles from './EmployeesPage.module.css';
import { showStaffForm } from './showStaffForm.tsx';

/** The list of the owner and the staff. */
function EmployeesPage() {
  const route = useRoute();
  const { list, deleteEmployee } = useController(EmployeesController);
  const owner = mainAccount();
  return (
    <>
      <PageHeader title="员工管理" showShadow />
      <RoleHeader title="管理员" rights="拥有平台所有权限" />
      <div className={styles.row}>
        <span className={styles.name}>{nameOf(owner) || userName.read()}</span>
        <span className={styles.account}>{owner.accountName}</span>
        <span className={styles.badge}>
          <TagLabel text="管理员" textStyle="darkGold24" />
        </span>
      </div>
      <RoleHeader title="员工" rights="除了不可再添加员工外，拥有平台所有权限" />
      <RefreshListView
        list={list}
        className={styles.list}
        empty={<EmptyNotice picture={emptyPicture} text="暂无员工信息" />}
        row={(member) => (
          <div key={member.accountId} className={styles.row}>
            <span className={styles.name}>{member.memberName}</span>
            <span className={styles.account}>{member.accountName}</span>
            <button
              type="button"
              style={textStyle('danger28')}
              aria-label={`删除 ${member.memberName}`}
              onClick={() => deleteEmployee(member)}
            >
              删除
            </button>
            <button
              type="button"
              style={textStyle('primary28')}
              aria-label={`编辑 ${member.memberName}`}
              onClick={() => showStaffForm(route, member)}
            >
              编辑
            </button>
          </div>
        )}
      />
      <BottomBar isRaised>
        <RoundedTextButton label="添加员工" onTap={() => showStaffForm(route)}>
          <span className={styles.plus}>+</span>
          添加员工
        </RoundedTextButton>
      </BottomBar>
    </>
  );
}

const RoleHeader = ({ title, rights }: { title: string; rights: string }) => (
  <div className={styles.role}>
    <h2 style={textStyle('ink30Medium')}>{title}</h2>
    <p style={textStyle('muted24')}>{rights}</p>
  </div>
);

export default page(EmployeesPage, [EmployeesController]);
