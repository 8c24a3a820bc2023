import type { BaseQuery } from '#kv_component_library/state/BaseQuery.ts';

/** Collects timers, listeners and reactions that must end together with a page. */
export class Lifetime {
  /** The lifetime of the controller that is being created. Its fields, such as queries, register here. */
  static current: Lifetime | undefined;

  /** The queries of the controllers created with this lifetime. */
  readonly queries = new Set<BaseQuery>();
  #cleanups = new Set<() => void>();
  #isDisposed = false;

  get isDisposed(): boolean {
    return this.#isDisposed;
  }

  /**
   * Runs `end` when this lifetime is disposed, or at once if it already is. Returns a function that runs it
   * earlier.
   */
  onDispose(end: () => void): () => void {
    const once = () => {
      if (this.#cleanups.delete(once)) end();
    };
    this.#cleanups.add(once);
    if (this.#isDisposed) once();
    return once;
  }

  /** Like `setTimeout`, but cancelled if the lifetime is disposed before. */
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

  /** Calls `create`. Queries and other things created in it end with this lifetime. */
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
