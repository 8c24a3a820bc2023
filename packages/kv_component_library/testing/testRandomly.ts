import { test, vi } from 'vitest';

export const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
/** Lets time pass, in ms. */
export const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** Random choices that depend only on the seed. */
export class Random {
  /** The steps of this run. They are shown if it fails. */
  readonly steps: string[] = [];
  #value: number;

  constructor(seed: number) {
    this.#value = seed * 1_000_003;
  }

  /** Returns a whole number from 0 to `limit` - 1. */
  below(limit: number): number {
    this.#value = (this.#value * 48_271) % 2_147_483_647;
    return this.#value % limit;
  }

  oneOf<T>(values: readonly T[]): T {
    return values[this.below(values.length)] as T;
  }
}

/**
 * Declares a test that runs with the seeds 1 to `seeds`. If a run fails, the message contains its seed and its
 * steps. `SEEDS=17` repeats only that run, `SEEDS=1-500` tries others.
 */
export function testRandomly(title: string, seeds: number, run: (random: Random) => Promise<void>): void {
  const [first = 1, last = first] = (process.env.SEEDS ?? `1-${seeds}`).split('-').map(Number);
  test(title, async () => {
    // The log of many runs would hide the steps of the failed one.
    if (last > first)
      for (const level of ['log', 'info', 'error'] as const) vi.spyOn(console, level).mockReturnValue();
    for (let seed = first; seed <= last; seed++) {
      const random = new Random(seed);
      // Ends whatever the previous run has left, so that a seed gives the same result when it runs alone.
      vi.useRealTimers();
      vi.useFakeTimers({ now: new Date(2026, 0, 5, 12) });
      await run(random).catch((error: Error) => {
        error.message = `SEEDS=${seed}\n${random.steps.join('\n')}\n${error.message}`;
        throw error;
      });
    }
  });
}
