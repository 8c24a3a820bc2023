import { makeAutoObservable } from 'mobx';
import { showResult } from '#common/request/okOrShowError.ts';
import { showChoiceDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { deleteStaff, fetchStaffList, staffPageSize } from './api.ts';
import type { StaffMember } from './models.ts';

export class EmployeesController {
  readonly list = new PagedListController('staff', fetchStaffList, {
    id: ({ accountId }) => accountId,
    pageSize: staffPageSize,
    exceedsTotal: true,
    errorMessage: '获取员工数据失败',
  });
  readonly #unlessBusy = createBusyGuard();

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.list.refresh();
  }

  async deleteEmployee(member: StaffMember): Promise<void> {
    const { accountId, memberName } = member;
    const message = '确定要删除该员工吗？';
    const choice = await showChoiceDialog(this.route, { title: '提示', message, labels: ['取消', '确定'] });
    if (choice !== 1) return;
    const response = await this.#unlessBusy(() => runWithLoading(() => deleteStaff(accountId)), accountId);
    if (showResult(response, { itemName: memberName, done: '删除成功', failed: '删除失败' })) {
      this.list.remove(member);
    }
  }
}
