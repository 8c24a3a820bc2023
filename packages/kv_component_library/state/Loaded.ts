import { makeAutoObservable, observableRef } from 'mobx';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { showSuccessIconToast } from '#kv_component_library/overlays/toast.tsx';
import { failures } from './failures.ts';

/** What a service answers; null when there was no answer and the user knows. */
export type Told<T> = { ok: true; data: T } | { ok: false; message: string } | null;

export interface LoadedOptions {
  /** Tells the user that the service refuses; these words stand for a reason that it doesn't give. */
  refusal?: string;
}

interface OneLoadedOptions extends LoadedOptions {
  /** It doesn't grow old: the user goes by what they have seen, or each answer goes on from the last one. */
  isLasting?: boolean;
}

export function tellRefusal({ message }: { message: string }, { refusal }: LoadedOptions): void {
  if (refusal) showSuccessIconToast(message || refusal);
}

/**
 * One thing that a page asks a service for: a field of its controller, with which it ends. The newest question
 * counts; what has failed is asked again by itself when the network or the user is back.
 */
export class Loaded<T, Question extends unknown[] = []> {
  /** What the service has told last; undefined while nothing is known. */
  data: T | undefined = undefined;
  state: 'idle' | 'loading' | 'failed' = 'idle';
  /** What is known may not be true any more: others have had the time to change it. */
  isOld = false;
  readonly #ask: (...question: Question) => Promise<Told<T>>;
  readonly #lifetime = Lifetime.current;
  readonly #options: LoadedOptions;
  /** Puts the last question once more. */
  #again = () => {};
  #newest = 0;

  constructor(ask: (...question: Question) => Promise<Told<T>>, options: OneLoadedOptions = {}) {
    this.#ask = ask;
    this.#options = options;
    this.#lifetime?.add(() => failures.remove(this.#again));
    if (!options.isLasting) this.#lifetime?.questions.add(() => this.#askAnew());
    makeAutoObservable(this, { data: observableRef }, { autoBind: true });
  }

  #askAnew(): void {
    this.isOld = true;
    this.#again();
  }

  /** Answers whether this question has brought something: it may fail, or a newer one overtake it. */
  async load(...question: Question): Promise<boolean> {
    if (this.#lifetime?.isOver) return false;
    failures.remove(this.#again);
    this.#again = () => void this.load(...question);
    this.state = 'loading';
    const own = ++this.#newest;
    const answer = await this.#ask(...question).catch((error) => {
      console.error(error);
      return null;
    });
    if (own !== this.#newest || this.#lifetime?.isOver) return false;
    if (answer?.ok) {
      this.data = answer.data;
      this.state = 'idle';
      this.isOld = false;
      return true;
    }
    this.state = 'failed';
    failures.add(this.#again, answer !== null);
    if (answer) tellRefusal(answer, this.#options);
    return false;
  }

  /** What was known doesn't answer the question any more, nor will what is on its way. */
  forget(): void {
    this.#newest++;
    failures.remove(this.#again);
    this.#again = () => {};
    this.data = undefined;
    this.state = 'idle';
  }
}

/** All answers that a controller holds as its fields: pages of many ask for them together. */
export const loadedOf = (controller: object): Loaded<unknown>[] =>
  Object.values(controller).filter((field) => field instanceof Loaded);
