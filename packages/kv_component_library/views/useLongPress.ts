import { type MouseEvent, type PointerEvent, type TouchEvent, useRef } from 'react';

/** ms */
const pressTime = 500;
/** px by which a resting finger trembles. */
const tremble = 10;

/** What a view needs to react to a finger that stays on it, and to the right button of a mouse. */
export function useLongPress(onPress: (pressed: HTMLElement) => void) {
  const press = useRef({ timer: 0, x: 0, y: 0, isDone: false });

  const act = (pressed: HTMLElement) => {
    clearTimeout(press.current.timer);
    if (press.current.isDone) return;
    press.current.isDone = true;
    onPress(pressed);
  };
  const cancel = () => clearTimeout(press.current.timer);
  return {
    onPointerDown({ currentTarget, pointerType, clientX: x, clientY: y }: PointerEvent<HTMLElement>) {
      cancel();
      const timer = pointerType === 'mouse' ? 0 : window.setTimeout(() => act(currentTarget), pressTime);
      press.current = { timer, x, y, isDone: false };
    },
    onPointerMove({ clientX, clientY }: PointerEvent) {
      const { x, y } = press.current;
      if (Math.hypot(clientX - x, clientY - y) > tremble) cancel();
    },
    onPointerUp: cancel,
    // The page is being scrolled.
    onPointerCancel: cancel,
    /** Android's web views tell a long press this way too. */
    onContextMenu(event: MouseEvent<HTMLElement>) {
      event.preventDefault();
      act(event.currentTarget);
    },
    /** The finger that goes up afterwards taps nothing, neither this view nor what has opened above it. */
    onTouchEnd(event: TouchEvent) {
      if (press.current.isDone) event.preventDefault();
    },
  };
}
