/** Failed requests for data, and how to retry them. */
class Failures {
  readonly #retries = new Map<() => void, { hasResponse: boolean }>();

  /**
   * `hasResponse` is true if the service returned an error. It would return the same one again, so only the
   * user retries it.
   */
  add(retry: () => void, hasResponse: boolean): void {
    this.#retries.set(retry, { hasResponse });
  }

  remove(retry: () => void): void {
    this.#retries.delete(retry);
  }

  /** Retries everything. Called when the user taps a retry button, or when a maintenance has ended. */
  readonly retry = (): void => this.#retryWhere(() => true);

  /** Retries everything that got no response. Called when the network or the user is back. */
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
