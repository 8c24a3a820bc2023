import { makeAutoObservable, when } from 'mobx';
import { secondsLeft, startCountdown } from '#kv_component_library/countdown/countdowns.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { type Agreement, fetchAgreementText } from './api.ts';

const reading = 'AgreementDialog';
const readingTime = 5;

/** The agreements of a dialog, of which one is read. */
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

  /** That of the agreement in sight, as HTML. */
  get text(): Query<string> {
    return this.#texts[this.selected] as Query<string>;
  }

  /** What the user still gets to read before they can agree: never to a text that isn't there. */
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
