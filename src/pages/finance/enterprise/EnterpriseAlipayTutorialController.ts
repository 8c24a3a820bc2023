import { makeAutoObservable } from 'mobx';
import { showResult } from '#common/request/okOrShowError.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessIconToast } from '#kv_component_library/overlays/toast.tsx';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { readSiteInfo } from '#pages/site/models.ts';
import { markAccountOpened } from './api.ts';
import { enterpriseAccounts } from './enterpriseAccounts.ts';

type Tab = 0 | 1;

export class EnterpriseAlipayTutorialController {
  /** Index of the selected account in `enterpriseAccounts`. */
  tab: Tab;
  readonly #unlessBusy = createBusyGuard();

  constructor(readonly route: PageRoute<'/enterprise_alipay_tutorial'>) {
    this.tab = route.arguments.initialTab ? 1 : 0;
    makeAutoObservable(this, {}, { autoBind: true });
  }

  get isOpened(): boolean {
    return isOpened(this.tab);
  }

  selectTab(tab: number): void {
    this.tab = tab ? 1 : 0;
  }

  /** Marks the selected account as opened. Then shows the other one, or closes the page if both are open. */
  async markOpened(): Promise<void> {
    const { tab } = this;
    const { name, flag } = enterpriseAccounts[tab];
    if (!ownSiteId()) {
      showSuccessIconToast('标记开通失败');
      return;
    }
    const response = await this.#unlessBusy(() => runWithLoading(() => markAccountOpened(flag)), flag);
    const outcome = { itemName: name, done: '标记完成', failed: '标记开通失败', look: 'icon' } as const;
    if (!showResult(response, outcome)) return;
    const other = tab ? 0 : 1;
    if (isOpened(other)) this.route.close();
    else this.tab = other;
  }
}

const isOpened = (tab: Tab): boolean => readSiteInfo()?.[enterpriseAccounts[tab].flag] === true;
