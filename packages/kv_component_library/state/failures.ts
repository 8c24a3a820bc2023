/** What could not be loaded, and how to ask for it again. */
class Failures {
  readonly #retries = new Map<() => void, { isRefused: boolean }>();

  /** `isRefused`: the service has answered, and would say the same again without the user's doing. */
  add(retry: () => void, isRefused: boolean): void {
    this.#retries.set(retry, { isRefused });
  }

  remove(retry: () => void): void {
    this.#retries.delete(retry);
  }

  /** The user taps one of the notices, or a maintenance has ended: everything is asked again. */
  readonly retry = (): void => this.#retryWhere(() => true);

  /** The network is back, or the user. */
  readonly retryNetworkErrors = (): void => this.#retryWhere(({ isRefused }) => !isRefused);

  #retryWhere(isMeant: (failure: { isRefused: boolean }) => boolean): void {
    for (const [retry, failure] of [...this.#retries]) {
      if (!isMeant(failure)) continue;
      this.#retries.delete(retry);
      retry();
    }
  }
}

export const failures = new Failures();
