import { Component, type ReactNode, type RefObject } from 'react';

interface ScrollAnchorProps {
  /** The rows are its children or, if `isReversed`, the children of its first child. */
  scroller: RefObject<HTMLElement | null>;
  /** Whether the list starts at the bottom, where new rows appear. */
  isReversed?: boolean;
  children: ReactNode;
}

interface RowPosition {
  row: Element;
  /** Position on the screen, in px. */
  top: number;
}

/**
 * Keeps the visible rows in place when rows are added or removed above them. It doesn't follow a single row
 * that moves. Most browsers do this themselves, but Safari doesn't.
 */
export class ScrollAnchor extends Component<ScrollAnchorProps> {
  /** Fraction of a px that Safari ignored in the last scroll. Without this, the errors would add up. */
  #rest = 0;

  /**
   * Returns the positions of the visible rows. Returns none if the list is at its start (within 2 px), where
   * the user wants to see new rows.
   */
  override getSnapshotBeforeUpdate(): RowPosition[] {
    const { isReversed } = this.props;
    const scroller = this.props.scroller.current;
    if (!scroller || anchorsItself(scroller)) return [];
    if ((isReversed ? -scroller.scrollTop : scroller.scrollTop) < 2) return [];
    const viewport = scroller.getBoundingClientRect();
    const rows = isReversed ? scroller.firstElementChild : scroller;
    return [...(rows?.children ?? [])].flatMap((row) => {
      const { top, bottom } = row.getBoundingClientRect();
      return bottom > viewport.top && top < viewport.bottom ? [{ row, top }] : [];
    });
  }

  override componentDidUpdate(_props: unknown, _state: unknown, positions: readonly RowPosition[]): void {
    const scroller = this.props.scroller.current;
    const moves = positions
      .filter(({ row }) => row.isConnected)
      .map(({ row, top }) => row.getBoundingClientRect().top - top);
    const [smallestMove] = moves.sort((a, b) => Math.abs(a) - Math.abs(b));
    if (!scroller || !smallestMove) return;
    const target = scroller.scrollTop + smallestMove + this.#rest;
    scroller.scrollTop = target;
    this.#rest = (target - scroller.scrollTop) % 1;
  }

  override render(): ReactNode {
    return this.props.children;
  }
}

const anchorsItself = (scroller: Element) => getComputedStyle(scroller).overflowAnchor === 'auto';
