import type { RefObject } from 'react';

/** Distance from the visible area, in px, in which messages are rendered. Large enough for fast scrolling. */
const near = 1500;
/**
 * Distance in px beyond which rendered messages are removed. Much larger than `near`, so that scrolling back
 * and forth doesn't render them again.
 */
const far = 20_000;

/** 'kept' means between the two distances, where the block stays as it is. */
type Listener = (distance: 'near' | 'kept' | 'far', height: number) => void;

/** Notifies the blocks of a list when they get close to the visible area, and when they are far from it. */
export class VirtualBlocks {
  /**
   * Latest average height of a message in px. If the estimate is too small, more blocks than necessary are
   * rendered for a moment.
   */
  rowHeight = 60;
  readonly #listeners = new Map<Element, Listener>();
  readonly #scroller: RefObject<HTMLElement | null>;
  #observers: IntersectionObserver[] = [];

  constructor(scroller: RefObject<HTMLElement | null>) {
    this.#scroller = scroller;
  }

  /** Must be called after the block was added to the page. Returns a function that stops watching. */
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
