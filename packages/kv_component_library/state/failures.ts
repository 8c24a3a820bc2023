/**
 * What could not be loaded, and how to ask for it again. A tap on any of the notices, a network that is back and
 * a maintenance that has ended all ask for everything that is missing.
 */
class Failures {
  readonly #retries = new Set<() => void>();

  add(retry: () => void): void {
    this.#retries.add(retry);
  }

  remove(retry: () => void): void {
    this.#retries.delete(retry);
  }

  readonly retry = (): void => {
    const retries = [...this.#retries];
    this.#retries.clear();
    for (const retry of retries) retry();
  };
}

export const failures = new Failures();
