import { makeAutoObservable } from 'mobx';
import type { Route } from '#kv_component_library/Route.ts';
import { showSuccessIconToast } from '#kv_component_library/toast.tsx';
import { fetchAgreements } from './api.ts';

export interface Agreement {
  title: string;
  systemType: number;
  type: number;
}

/** The agreements of a dialog, of which one is read. */
export class AgreementController {
  readonly agreements: readonly Agreement[];
  selected: number;
  /** HTML, by the agreement's place. */
  readonly texts = new Map<number, string>();

  constructor(route: Route) {
    const { agreements, first } = route.arguments as { agreements: Agreement[]; first: number };
    this.agreements = agreements;
    this.selected = first;
    makeAutoObservable(this, { agreements: false }, { autoBind: true });
  }

  start(): void {
    void this.select(this.selected);
  }

  /** Also asks again for the text in sight, when it hasn't come. */
  async select(index: number): Promise<void> {
    this.selected = index;
    const agreement = this.agreements[index];
    if (!agreement || this.texts.has(index)) return;
    const { systemType, type } = agreement;
    const answer = await fetchAgreements({ systemType, type });
    if (answer && !answer.ok) showSuccessIconToast(answer.message);
    const record = answer?.ok && answer.data?.list?.[0];
    if (record) this.texts.set(index, record.content ?? '');
  }
}
