import { createAtom } from 'mobx';
import { logException } from '#common/logging/logException.ts';
import { anything, type Kind } from '#common/models/model.ts';
import { decodeJson } from './decodeJson.ts';

/** Bytes of an answer; `places` has the start and the end of each entry in them, one after the other. */
export interface EntryBytes {
  bytes: Uint8Array<ArrayBuffer>;
  places: Uint32Array<ArrayBuffer>;
}

/**
 * Thousands of entries from one answer: each is read from its bytes when a view first asks for it. The first are
 * there at once, the others a moment later; views follow.
 */
export class LongList<T = unknown> {
  #found: EntryBytes;
  #isComplete: boolean;
  #kind = anything as Kind<T>;
  readonly #read = new Map<number, T | undefined>();
  readonly #atom = createAtom('LongList');

  constructor(found: EntryBytes, isComplete: boolean) {
    this.#found = found;
    this.#isComplete = isComplete;
  }

  /** The same list, its entries read as this kind. */
  as<U>(kind: Kind<U>): LongList<U> {
    const list = this as unknown as LongList<U>;
    list.#kind = kind;
    return list;
  }

  get length(): number {
    this.#atom.reportObserved();
    // The last one may be cut off.
    return this.#found.places.length >> 1;
  }

  get isComplete(): boolean {
    this.#atom.reportObserved();
    return this.#isComplete;
  }

  complete(found: EntryBytes): void {
    this.#found = found;
    this.#isComplete = true;
    this.#atom.reportChanged();
  }

  /** Undefined for an entry that can't be read: the others count all the same. */
  at(index: number): T | undefined {
    this.#atom.reportObserved();
    if (!this.#read.has(index)) this.#read.set(index, this.#readEntry(index));
    return this.#read.get(index);
  }

  /** Puts a newer state of an entry, which `at` has answered before, into its place. */
  replace(isMeant: (entry: T) => boolean, newer: T): void {
    for (const [index, one] of this.#read) if (one && isMeant(one)) this.#read.set(index, newer);
    this.#atom.reportChanged();
  }

  #readEntry(index: number): T | undefined {
    const { bytes, places } = this.#found;
    const entry = bytes.subarray(places[2 * index], places[2 * index + 1]);
    try {
      return this.#kind.read(decodeJson(new TextDecoder().decode(entry)));
    } catch (error) {
      logException(error);
    }
  }
}
