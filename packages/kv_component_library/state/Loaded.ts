import { makeAutoObservable, observableRef } from 'mobx';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { failures } from './failures.ts';

/** What a service answers; null when there was no answer and the user knows. */
export type Told<T> = { ok: true; data: T } | { ok: false; message: string } | null;

export interface LoadedOptions {
  /** The service refuses: as a rule the user has to learn why. */
  onRefused?: (message: string) => void;
}

/**
 * One thing that a page asks a service for: a field of its controller, with which it ends. The newest question
 * counts; what has failed is asked again by itself when the network is back.
 */
export class Loaded<T, Question extends unknown[] = []> {
  /** What the service has told last; undefined while nothing is known. */
  data: T | undefined = undefined;
  state: 'idle' | 'loading' | 'failed' = 'idle';
  readonly #ask: (...question: Question) => Promise<Told<T>>;
  readonly #lifetime = Lifetime.current;
  readonly #onRefused: LoadedOptions['onRefused'];
  #retry = () => {};
  #newest = 0;

  constructor(ask: (...question: Question) => Promise<Told<T>>, { onRefused }: LoadedOptions = {}) {
    this.#ask = ask;
    this.#onRefused = onRefused;
    this.#lifetime?.add(() => failures.remove(this.#retry));
    makeAutoObservable(this, { data: observableRef }, { autoBind: true });
  }

  /** Answers whether this question has brought something: it may fail, or a newer one overtake it. */
  async load(...question: Question): Promise<boolean> {
    if (this.#lifetime?.isOver) return false;
    failures.remove(this.#retry);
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
      return true;
    }
    this.state = 'failed';
    this.#retry = () => void this.load(...question);
    failures.add(this.#retry, answer !== null);
    if (answer) this.#onRefused?.(answer.message);
    return false;
  }

  /** What was known doesn't answer the question any more, nor will what is on its way. */
  forget(): void {
    this.#newest++;
    failures.remove(this.#retry);
    this.data = undefined;
    this.state = 'idle';
  }
}

/** All answers that a controller holds as its fields: pages of many ask for them together. */
export const loadedOf = (controller: object): Loaded<unknown>[] =>
  Object.values(controller).filter((field) => field instanceof Loaded);
