import { type CSSProperties, type PointerEvent, type ReactNode, useRef, useState } from 'react';
import styles from './DockingButton.module.css';

interface DockingButtonProps {
  label: string;
  /**
   * Defines the button's size, the space that it leaves --above, --below and --beside it, and its initial
   * height (--start).
   */
  className: string | undefined;
  /**
   * Returns the vertical position (a CSS length) at which the button stays when it is released `top` px below
   * the upper edge of the screen. `lowest` is the lowest position at which it is completely visible, in px.
   * Undefined means its initial position.
   */
  rest: (top: number, lowest: number) => string | undefined;
  /**
   * If true, the finger holds the button at its centre and can move it beyond the edges, and after release it
   * jumps to the side without a transition.
   */
  isLoose?: boolean;
  onTap: () => void;
  children: ReactNode;
}

/** A floating button that the user can drag anywhere. When released, it moves to the nearer side. */
export function DockingButton(props: DockingButtonProps) {
  const { label, className, rest, isLoose = false, onTap, children } = props;
  const [position, setPosition] = useState<{ x: string; y?: string }>({ x: '100%' });
  const [isHeld, setHeld] = useState(false);
  /**
   * Where the finger holds the button, and its latest position. On iPhones, the event that ends a touch has
   * no coordinates.
   */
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
        // Ignore a second finger.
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
      // Dragging also ends with a click. Clicks from the keyboard have a `detail` of 0.
      onClick={({ detail }) => (detail === 0 || !grip.current.moved) && onTap()}
    >
      {children}
    </button>
  );
}
