import { createAtom } from 'mobx';
import { logException } from '#common/logging/logException.ts';
import type { Kind } from '#common/models/model.ts';
import { decodeJson } from './decodeJson.ts';

/** Thousands of entries from one answer: each is read from its bytes when a view first asks for it. */
export class LongList<T = unknown> {
  readonly length: number;
  readonly #bytes: Uint8Array;
  readonly #places: Uint32Array;
  readonly #kind: Kind<T>;
  readonly #read = new Map<number, T | undefined>();
  readonly #replaced = createAtom('LongList');

  /** `places` has the start and the end of each entry, one after the other. */
  constructor(bytes: Uint8Array, places: Uint32Array, kind: Kind<T>) {
    this.#bytes = bytes;
    this.#places = places;
    this.#kind = kind;
    this.length = places.length / 2;
  }

  /** The same list, its entries read as this kind. */
  as<U>(kind: Kind<U>): LongList<U> {
    return new LongList(this.#bytes, this.#places, kind);
  }

  /** Undefined for an entry that can't be read: the others count all the same. */
  at(index: number): T | undefined {
    this.#replaced.reportObserved();
    if (!this.#read.has(index)) this.#read.set(index, this.#readEntry(index));
    return this.#read.get(index);
  }

  /** Puts a newer state of an entry, which `at` has answered before, into its place. */
  replace(entry: T, newer: T): void {
    for (const [index, one] of this.#read) if (one === entry) this.#read.set(index, newer);
    this.#replaced.reportChanged();
  }

  #readEntry(index: number): T | undefined {
    const entry = this.#bytes.subarray(this.#places[2 * index], this.#places[2 * index + 1]);
    try {
      return this.#kind.read(decodeJson(new TextDecoder().decode(entry)));
    } catch (error) {
      logException(error);
    }
  }
}
