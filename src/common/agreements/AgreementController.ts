import { makeAutoObservable, when } from 'mobx';
import { secondsLeft, startCountdown } from '#kv_component_library/countdown/countdowns.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { type Agreement, fetchAgreementText } from './api.ts';

const reading = 'AgreementDialog';
const readingTime = 5;

/** State of a dialog with several agreements, of which one is shown. */
export class AgreementController {
  readonly agreements: readonly Agreement[];
  selected: number;
  readonly #texts: Query<string>[];

  constructor(route: Route<boolean, { agreements: readonly Agreement[]; first: number }>) {
    const { agreements, first } = route.arguments;
    this.agreements = agreements;
    this.selected = first;
    this.#texts = agreements.map(
      (agreement) =>
        new Query('untagged', () => fetchAgreementText(agreement), { errorMessage: '服务器错误' }),
    );
    makeAutoObservable(this, {}, { autoBind: true });
    const startReading = () => startCountdown(reading, readingTime);
    route.onDispose(when(() => !!this.text.data, startReading));
  }

  /** The text of the selected agreement as HTML. */
  get text(): Query<string> {
    return this.#texts[this.selected] as Query<string>;
  }

  /** Seconds until the user can accept. The countdown starts only when the text has loaded. */
  get secondsToRead(): number {
    return this.text.data ? secondsLeft(reading) : readingTime;
  }

  start(): void {
    this.select(this.selected);
  }

  select(index: number): void {
    this.selected = index;
    if (!this.text.data) void this.text.load();
  }
}
