import { deleteStaff, fetchStaffList } from '#common/staff/api.ts';
import type { StaffMember } from '#common/staff/models.ts';
import { showStaffFormDialog } from '#common/staff/showStaffFormDialog.ts';
import { showChoiceDialog } from '#kv_component_library/dialogs.tsx';
import { PagedListController, type PageLoader } from '#kv_component_library/PagedListController.ts';
import { showSuccessIconToast, showToast } from '#kv_component_library/toast.tsx';
import { showEditStaffDialog } from './showEditStaffDialog.tsx';

const loadStaff: PageLoader<StaffMember> = async ({ pageNum, pageSize }, showLoading) => {
  const answer = await fetchStaffList(pageNum, pageSize, showLoading);
  if (answer?.ok) return answer.data ?? {};
  if (answer) showSuccessIconToast(answer.message || '获取员工数据失败');
  return null;
};

export class EmployeesController {
  readonly pagedList = new PagedListController(loadStaff, { pageSize: 20 });
  /** Who is being deleted: the loading box can be taken away before the answer comes. */
  readonly #leaving = new Set<StaffMember>();

  firstFrame(): void {
    void this.pagedList.refresh();
  }

  addEmployee = async (): Promise<void> => {
    if (await showStaffFormDialog()) await this.pagedList.refresh();
  };

  async editEmployee(member: StaffMember): Promise<void> {
    if (await showEditStaffDialog(member)) await this.pagedList.refresh();
  }

  async deleteEmployee(member: StaffMember): Promise<void> {
    const message = '确定要删除该员工吗？';
    const choice = await showChoiceDialog({ title: '提示', message, labels: ['取消', '确定'] });
    if (choice !== 1 || this.#leaving.has(member)) return;
    this.#leaving.add(member);
    const answer = await deleteStaff(member.accountId);
    this.#leaving.delete(member);
    if (answer) showToast(answer.ok ? '删除成功' : answer.message || '删除失败');
    if (answer?.ok) await this.pagedList.refresh();
  }
}
