import { Component, type ReactNode, type RefObject } from 'react';

interface KeptPlaceProps {
  /** Its children are the rows; where `isReversed`, those of its first child. */
  scroller: RefObject<HTMLElement | null>;
  /** It begins at its lower end, and news comes there. */
  isReversed?: boolean;
  children: ReactNode;
}

interface Place {
  row: Element;
  /** In px, on the screen. */
  top: number;
}

/**
 * What the user reads stays where it is when something comes before it. Most browsers see to that themselves; Safari
 * doesn't.
 */
export class KeptPlace extends Component<KeptPlaceProps> {
  override getSnapshotBeforeUpdate(): Place | null {
    const { isReversed } = this.props;
    const scroller = this.props.scroller.current;
    if (!scroller || anchorsItself()) return null;
    // At the very beginning, news is what the user wants to see.
    if (isReversed ? scroller.scrollTop >= 0 : scroller.scrollTop <= 0) return null;
    const edge = topOf(scroller);
    const rows = isReversed ? scroller.firstElementChild : scroller;
    const row = [...(rows?.children ?? [])].find((child) => child.getBoundingClientRect().bottom > edge);
    return row ? { row, top: topOf(row) } : null;
  }

  override componentDidUpdate(_props: unknown, _state: unknown, place: Place | null): void {
    const scroller = this.props.scroller.current;
    if (scroller && place?.row.isConnected) scroller.scrollTop += topOf(place.row) - place.top;
  }

  override render(): ReactNode {
    return this.props.children;
  }
}

const topOf = (element: Element) => element.getBoundingClientRect().top;

const anchorsItself = () => CSS.supports('overflow-anchor', 'auto');
