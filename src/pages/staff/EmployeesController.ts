import { accepted } from '#common/request/accepted.ts';
import { showChoiceDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { oneAtATime } from '#kv_component_library/state/oneAtATime.ts';
import { PagedListController, type PageLoader } from '#kv_component_library/state/PagedListController.ts';
import { deleteStaff, fetchStaffList } from './api.ts';
import type { StaffMember } from './models.ts';
import { showEditStaffDialog } from './showEditStaffDialog.tsx';
import { showStaffFormDialog } from './showStaffFormDialog.ts';

const loadStaff: PageLoader<StaffMember> = async ({ pageNum, pageSize }, showLoading) => {
  const answer = await fetchStaffList(pageNum, pageSize, showLoading);
  return accepted(answer, '获取员工数据失败') ? (answer.data ?? {}) : null;
};

export class EmployeesController {
  readonly pagedList = new PagedListController(loadStaff, { pageSize: 20 });
  readonly #once = oneAtATime();

  firstFrame(): void {
    void this.pagedList.refresh();
  }

  addEmployee = async (): Promise<void> => {
    if (await showStaffFormDialog()) await this.pagedList.refresh();
  };

  async editEmployee(member: StaffMember): Promise<void> {
    if (await showEditStaffDialog(member)) await this.pagedList.update();
  }

  async deleteEmployee({ accountId }: StaffMember): Promise<void> {
    const message = '确定要删除该员工吗？';
    const choice = await showChoiceDialog({ title: '提示', message, labels: ['取消', '确定'] });
    if (choice !== 1) return;
    const answer = await this.#once(() => deleteStaff(accountId), accountId);
    if (answer) showToast(answer.ok ? '删除成功' : answer.message || '删除失败');
    if (answer?.ok) await this.pagedList.update();
  }
}
