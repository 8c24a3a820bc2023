import type { RefObject } from 'react';

/** px around what is in sight: a thumb in a hurry finds the messages drawn. */
const margin = 1500;

type Listener = (isNear: boolean, height: number) => void;

/** Tells the blocks of a list when they come near the screen, and when they are far from it. */
export class NearbyBlocks {
  /** px that a message has taken lately. A wrong guess has blocks drawn that are put away again at once. */
  rowHeight = 60;
  readonly #listeners = new Map<Element, Listener>();
  readonly #scroller: RefObject<HTMLElement | null>;
  #observer: IntersectionObserver | undefined;

  constructor(scroller: RefObject<HTMLElement | null>) {
    this.#scroller = scroller;
  }

  /** Once it is on the page. Answers how to end that. */
  watch(block: Element, listener: Listener): () => void {
    this.#observer ??= new IntersectionObserver(this.#tell, {
      root: this.#scroller.current,
      rootMargin: `${margin}px 0px`,
    });
    this.#listeners.set(block, listener);
    this.#observer.observe(block);
    return () => {
      this.#listeners.delete(block);
      this.#observer?.unobserve(block);
    };
  }

  readonly #tell = (entries: readonly IntersectionObserverEntry[]): void => {
    for (const { target, isIntersecting, boundingClientRect } of entries) {
      const { height } = boundingClientRect;
      if (target.childElementCount) this.rowHeight = height / target.childElementCount;
      this.#listeners.get(target)?.(isIntersecting, height);
    }
  };
}
