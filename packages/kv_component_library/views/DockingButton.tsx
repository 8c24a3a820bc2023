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
  const [position, setPosition] = useState<{ x: string; y?: string }>({ x: '100%' });
  const [isHeld, setHeld] = useState(false);
  /** Where the finger has taken it, and where it has brought it: the event that ends a touch doesn't tell on iPhones. */
  const grip = useRef({ x: 0, y: 0, downX: 0, downY: 0, moved: false, left: 0, top: 0 });

  const areaOf = (button: HTMLElement) => (button.offsetParent ?? document.body).getBoundingClientRect();
  const moveToPointer = ({ currentTarget: button, clientX, clientY }: PointerEvent<HTMLElement>) => {
    const { x, y, moved } = grip.current;
    const area = areaOf(button);
    const isCentred = isLoose && moved;
    const left = clientX - area.left - (isCentred ? button.offsetWidth / 2 : x);
    const top = clientY - area.top - (isCentred ? button.offsetHeight / 2 : y);
    Object.assign(grip.current, { left, top });
    setPosition({ x: `${left}px`, y: `${top}px` });
  };

  return (
    <button
      type="button"
      aria-label={label}
      className={`${styles.button} ${isLoose ? styles.loose : ''} ${isHeld ? styles.held : ''} ${className}`}
      style={{ '--x': position.x, '--y': position.y } as CSSProperties}
      onPointerDown={(event) => {
        // A second finger changes nothing.
        if (!event.isPrimary) return;
        const { clientX: downX, clientY: downY, currentTarget } = event;
        const box = currentTarget.getBoundingClientRect();
        const [x, y] = [downX - box.left, downY - box.top];
        grip.current = { ...grip.current, x, y, downX, downY, moved: false };
        currentTarget.setPointerCapture(event.pointerId);
        setHeld(true);
        moveToPointer(event);
      }}
      onPointerMove={(event) => {
        if (!isHeld || !event.isPrimary) return;
        const { downX, downY } = grip.current;
        if (Math.hypot(event.clientX - downX, event.clientY - downY) > 8) grip.current.moved = true;
        if (grip.current.moved) moveToPointer(event);
      }}
      onLostPointerCapture={({ currentTarget: button, isPrimary }) => {
        if (!isPrimary) return;
        const { left, top } = grip.current;
        const area = areaOf(button);
        const isLeft = area.width / 2 > left + button.offsetWidth / 2;
        setHeld(false);
        setPosition({ x: isLeft ? '0px' : '100%', y: rest(top, area.height - button.offsetHeight) });
      }}
      // The end of a drag is a click too; one from the keyboard has no detail.
      onClick={({ detail }) => (detail === 0 || !grip.current.moved) && onTap()}
    >
      {children}
    </button>
  );
}
