import { Component, type ReactNode, type RefObject } from 'react';

interface KeptPlaceProps {
  /** Its children are the rows. */
  scroller: RefObject<HTMLElement | null>;
  children: ReactNode;
}

interface Place {
  row: Element;
  /** In px, on the screen. */
  top: number;
}

/**
 * What the user reads stays where it is when something comes on top of it. Most browsers see to that themselves;
 * Safari doesn't.
 */
export class KeptPlace extends Component<KeptPlaceProps> {
  override getSnapshotBeforeUpdate(): Place | null {
    const scroller = this.props.scroller.current;
    // At the very top, news is what the user wants to see.
    if (!scroller || scroller.scrollTop <= 0 || anchorsItself(scroller)) return null;
    const edge = topOf(scroller);
    const row = [...scroller.children].find((child) => child.getBoundingClientRect().bottom > edge);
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

const anchorsItself = (scroller: Element) =>
  getComputedStyle(scroller).getPropertyValue('overflow-anchor') === 'auto';
