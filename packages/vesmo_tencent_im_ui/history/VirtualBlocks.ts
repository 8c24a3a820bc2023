import type { RefObject } from 'react';

/** px around what is in sight: a thumb in a hurry finds the messages drawn. */
const near = 1500;
/** px from where drawn messages are put away: whoever goes back and forth has them drawn only once. */
const far = 20_000;

/** Between the two margins a block is kept as it is. */
type Listener = (distance: 'near' | 'kept' | 'far', height: number) => void;

/** Tells the blocks of a list when they come near the screen, and when they are far from it. */
export class VirtualBlocks {
  /** px that a message has taken lately. A wrong guess has blocks drawn that are put away again at once. */
  rowHeight = 60;
  readonly #listeners = new Map<Element, Listener>();
  readonly #scroller: RefObject<HTMLElement | null>;
  #observers: IntersectionObserver[] = [];

  constructor(scroller: RefObject<HTMLElement | null>) {
    this.#scroller = scroller;
  }

  /** Once it is on the page. Answers how to end that. */
  watch(block: Element, listener: Listener): () => void {
    if (!this.#observers.length)
      this.#observers = [this.#observe(near, 'near', 'kept'), this.#observe(far, undefined, 'far')];
    this.#listeners.set(block, listener);
    for (const observer of this.#observers) observer.observe(block);
    return () => {
      this.#listeners.delete(block);
      for (const observer of this.#observers) observer.unobserve(block);
    };
  }

  #observe(margin: number, inside: 'near' | undefined, outside: 'kept' | 'far'): IntersectionObserver {
    const notify = (entries: readonly IntersectionObserverEntry[]) => {
      for (const { target, isIntersecting, boundingClientRect } of entries) {
        const { height } = boundingClientRect;
        if (target.childElementCount) this.rowHeight = height / target.childElementCount;
        const distance = isIntersecting ? inside : outside;
        if (distance) this.#listeners.get(target)?.(distance, height);
      }
    };
    return new IntersectionObserver(notify, { root: this.#scroller.current, rootMargin: `${margin}px 0px` });
  }
}
