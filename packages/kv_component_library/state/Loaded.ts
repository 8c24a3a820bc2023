import { makeAutoObservable, observableRef } from 'mobx';
import { Question, type QuestionOptions, type Subject, type Told } from './Question.ts';

/** One thing that a page asks a service for: a field of its controller. */
export class Loaded<T, Args extends unknown[] = []> {
  /** What the service has told last; undefined while nothing is known. */
  data: T | undefined = undefined;
  readonly #fetch: (...args: Args) => Promise<Told<T>>;
  readonly question: Question;

  constructor(about: Subject, fetch: (...args: Args) => Promise<Told<T>>, options: QuestionOptions = {}) {
    this.#fetch = fetch;
    this.question = new Question(about, options);
    makeAutoObservable(this, { data: observableRef }, { autoBind: true });
  }

  get state() {
    return this.question.state;
  }

  /** What is known may not be true any more. */
  get isOld(): boolean {
    return this.question.isOld;
  }

  /** Answers whether this time has brought something: it may fail, or a newer one overtake it. */
  load(...args: Args): Promise<boolean> {
    const take = (data: T) => {
      this.data = data;
    };
    return this.question.ask(
      () => this.#fetch(...args),
      take,
      () => void this.load(...args),
    );
  }

  /** What was known doesn't answer the question any more, nor will what is on its way. */
  forget(): void {
    this.question.forget();
    this.data = undefined;
  }
}

/** All answers that a controller holds as its fields: pages of many ask for them together. */
export const loadedOf = (controller: object): Loaded<unknown>[] =>
  Object.values(controller).filter((field) => field instanceof Loaded);
