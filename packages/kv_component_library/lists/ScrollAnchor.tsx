import { Component, type ReactNode, type RefObject } from 'react';

interface ScrollAnchorProps {
  /** Its children are the rows; where `isReversed`, those of its first child. */
  scroller: RefObject<HTMLElement | null>;
  /** It begins at its lower end, and news comes there. */
  isReversed?: boolean;
  children: ReactNode;
}

interface RowPosition {
  row: Element;
  /** In px, on the screen. */
  top: number;
}

/**
 * What the user reads stays where it is when something comes before it, and goes along with no single row that moves
 * away. Most browsers see to the former themselves; Safari doesn't.
 */
export class ScrollAnchor extends Component<ScrollAnchorProps> {
  /** The part of a px that Safari has left out of the last move: many of them would add up. */
  #rest = 0;

  /** Where the rows in sight are; none at the very beginning, give or take a px: there, news is what the user wants to see. */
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
