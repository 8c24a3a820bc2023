import type { BaseQuery } from '#kv_component_library/state/BaseQuery.ts';

/** Timers, listeners and reactions that must not outlive a page: they end with it. */
export class Lifetime {
  /** That of the controller which is being made at this moment: what its fields hold ends with it. */
  static current: Lifetime | undefined;

  /** What its parts show. */
  readonly queries = new Set<BaseQuery>();
  #cleanups = new Set<() => void>();
  #isDisposed = false;

  get isDisposed(): boolean {
    return this.#isDisposed;
  }

  /** Runs `end` when this lifetime is over, at once if it already is. Answers how to run it earlier. */
  onDispose(end: () => void): () => void {
    const once = () => {
      if (this.#cleanups.delete(once)) end();
    };
    this.#cleanups.add(once);
    if (this.#isDisposed) once();
    return once;
  }

  /** Like setTimeout; nothing happens when the lifetime is over before. */
  after(ms: number, action: () => void): () => void {
    const timer = setTimeout(() => {
      stop();
      action();
    }, ms);
    const stop = this.onDispose(() => clearTimeout(timer));
    return stop;
  }

  every(ms: number, action: () => void): () => void {
    const timer = setInterval(action, ms);
    return this.onDispose(() => clearInterval(timer));
  }

  /** Makes something whose parts shall end with this lifetime. */
  run<T>(create: () => T): T {
    const outer = Lifetime.current;
    Lifetime.current = this;
    try {
      return create();
    } finally {
      Lifetime.current = outer;
    }
  }

  dispose(): void {
    this.#isDisposed = true;
    for (const end of [...this.#cleanups].reverse()) end();
  }
}
