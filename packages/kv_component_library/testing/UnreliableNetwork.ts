import { type Random, wait } from './testRandomly.ts';

/** Delays requests and responses. While it is 'unreliable', some of them get lost. */
export class UnreliableNetwork {
  state: 'down' | 'unreliable' | 'reliable' = 'unreliable';
  /** Number of requests whose response is neither received nor lost yet. */
  inFlight = 0;
  readonly #random: Random;

  constructor(random: Random) {
    this.#random = random;
  }

  /** Calls `process` when the service receives the request, and returns its result when the response arrives. */
  async request<T>(process: () => T): Promise<T> {
    this.inFlight++;
    try {
      await this.#transfer();
      const response = process();
      await this.#transfer();
      return response;
    } finally {
      this.inFlight--;
    }
  }

  async #transfer(): Promise<void> {
    const fate = this.#random.oneOf(['fast', 'fast', 'fast', 'slow', 'lost']);
    const isReliable = this.state === 'reliable';
    await wait(this.#random.below(fate === 'slow' && !isReliable ? 12_000 : 300));
    if (this.state !== 'down' && (fate !== 'lost' || isReliable)) return;
    await wait(this.#random.oneOf([0, 15_000]));
    throw new Error('timeout');
  }
}
