/** What could not be loaded, and how to ask for it again. */
class Failures {
  readonly #retries = new Map<() => void, { hasResponse: boolean }>();

  /** `hasResponse`: the service has answered, and would say the same again without the user's doing. */
  add(retry: () => void, hasResponse: boolean): void {
    this.#retries.set(retry, { hasResponse });
  }

  remove(retry: () => void): void {
    this.#retries.delete(retry);
  }

  /** The user taps one of the notices, or a maintenance has ended: everything is asked again. */
  readonly retry = (): void => this.#retryWhere(() => true);

  /** The network is back, or the user. */
  readonly retryNetworkErrors = (): void => this.#retryWhere(({ hasResponse }) => !hasResponse);

  #retryWhere(matches: (failure: { hasResponse: boolean }) => boolean): void {
    for (const [retry, failure] of [...this.#retries]) {
      if (!matches(failure)) continue;
      this.#retries.delete(retry);
      retry();
    }
  }
}

export const failures = new Failures();
