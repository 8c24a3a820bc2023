import { makeAutoObservable } from 'mobx';
import { accepted } from '#common/request/accepted.ts';
import { secondsLeft, startCountdown } from '#kv_component_library/countdown/countdowns.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchAgreements } from './api.ts';

export interface Agreement {
  title: string;
  systemType: number;
  type: number;
}

const reading = 'AgreementDialog';
const readingTime = 5;

/** The agreements of a dialog, of which one is read. */
export class AgreementController {
  readonly agreements: readonly Agreement[];
  selected: number;
  /** HTML, by the agreement's place; null when it could not be had. */
  readonly texts = new Map<number, string | null>();

  constructor(route: Route) {
    const { agreements, first } = route.arguments as { agreements: Agreement[]; first: number };
    this.agreements = agreements;
    this.selected = first;
    makeAutoObservable(this, { agreements: false }, { autoBind: true });
  }

  /** What the user still gets to read before they can agree: never to a text that isn't there. */
  get secondsToRead(): number {
    return this.texts.get(this.selected) ? secondsLeft(reading) : readingTime;
  }

  start(): void {
    void this.select(this.selected);
  }

  /** Also asks again for the text in sight, when it hasn't come. */
  async select(index: number): Promise<void> {
    this.selected = index;
    const agreement = this.agreements[index];
    if (!agreement || this.texts.get(index)) return;
    const { systemType, type } = agreement;
    const answer = await fetchAgreements({ systemType, type });
    const text = (accepted(answer) && answer.data?.list?.[0]?.content) || null;
    const isFirst = ![...this.texts.values()].some(Boolean);
    if (text && isFirst) startCountdown(reading, readingTime);
    this.texts.set(index, text);
  }
}
