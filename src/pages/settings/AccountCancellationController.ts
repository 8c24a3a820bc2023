import { makeAutoObservable } from 'mobx';
import { showAgreementDialog } from '#common/agreements/showAgreementDialog.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';

export const noticeTitle = '账号注销须知协议';

export class AccountCancellationController {
  agreed = false;

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  toggleAgreed(): void {
    this.agreed = !this.agreed;
  }

  async openNoticeAgreement(): Promise<void> {
    this.agreed = await showAgreementDialog(this.route, [{ title: noticeTitle, systemType: 1, type: 2 }]);
  }

  /** Always refuses, because there is no service yet with which operators could cancel their accounts. */
  confirmCancellation(): void {
    showToast('您有业务未完成，暂不可注销');
  }
}
