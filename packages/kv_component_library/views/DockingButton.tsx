import { type CSSProperties, type PointerEvent, type ReactNode, useRef, useState } from 'react';
import styles from './DockingButton.module.css';

interface DockingButtonProps {
  label: string;
  /** Says its size, the room that it leaves free --above, --below and --beside it, and at what height it begins (--start). */
  className: string | undefined;
  /**
   * The height in CSS at which it stays when released `top` px below the screen's upper edge, of which `lowest`
   * is still wholly in sight; undefined is where it began.
   */
  rest: (top: number, lowest: number) => string | undefined;
  /** The finger takes it by its middle, over the edges too; released, it is at its side at once. */
  isLoose?: boolean;
  onTap: () => void;
  children: ReactNode;
}

/** Lies over the page; the finger takes it anywhere, then it glides to the nearer side. */
export function DockingButton(props: DockingButtonProps) {
  const { label, className, rest, isLoose = false, onTap, children } = props;
  const [place, setPlace] = useState<{ x: string; y?: string }>({ x: '100%' });
  const [isHeld, setHeld] = useState(false);
  const grip = useRef({ x: 0, y: 0, downX: 0, downY: 0, moved: false });

  const measure = ({ currentTarget: button, clientX, clientY }: PointerEvent<HTMLElement>) => {
    const area = (button.offsetParent ?? document.body).getBoundingClientRect();
    const isCentred = isLoose && grip.current.moved;
    const x = clientX - area.left - (isCentred ? button.offsetWidth / 2 : grip.current.x);
    const y = clientY - area.top - (isCentred ? button.offsetHeight / 2 : grip.current.y);
    return { x, y, area, button };
  };
  const follow = (event: PointerEvent<HTMLElement>) => {
    const { x, y } = measure(event);
    setPlace({ x: `${x}px`, y: `${y}px` });
  };

  return (
    <button
      type="button"
      aria-label={label}
      className={`${styles.button} ${isLoose ? styles.loose : ''} ${isHeld ? styles.held : ''} ${className}`}
      style={{ '--x': place.x, '--y': place.y } as CSSProperties}
      onPointerDown={(event) => {
        const { clientX: downX, clientY: downY, currentTarget } = event;
        const box = currentTarget.getBoundingClientRect();
        grip.current = { x: downX - box.left, y: downY - box.top, downX, downY, moved: false };
        currentTarget.setPointerCapture(event.pointerId);
        setHeld(true);
        follow(event);
      }}
      onPointerMove={(event) => {
        if (!isHeld) return;
        const { downX, downY } = grip.current;
        if (Math.hypot(event.clientX - downX, event.clientY - downY) > 8) grip.current.moved = true;
        if (grip.current.moved) follow(event);
      }}
      onLostPointerCapture={(event) => {
        const { x, y, area, button } = measure(event);
        const isLeft = area.width / 2 > x + button.offsetWidth / 2;
        setHeld(false);
        setPlace({ x: isLeft ? '0px' : '100%', y: rest(y, area.height - button.offsetHeight) });
      }}
      // The end of a drag is a click too; one from the keyboard has no detail.
      onClick={({ detail }) => (detail === 0 || !grip.current.moved) && onTap()}
    >
      {children}
    </button>
  );
}
