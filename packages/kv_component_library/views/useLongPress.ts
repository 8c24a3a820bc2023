import { type MouseEvent, type PointerEvent, type TouchEvent, useRef } from 'react';

/** How long a finger has to stay on the element, in ms. */
const pressTime = 500;
/** Movement in px that is ignored. */
const tremble = 10;

/** Returns the event handlers that detect a long press, or a click with the right mouse button. */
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
    // Fired when the page starts to scroll.
    onPointerCancel: cancel,
    /** Android's web views also fire this event for a long press. */
    onContextMenu(event: MouseEvent<HTMLElement>) {
      event.preventDefault();
      act(event.currentTarget);
    },
    /**
     * After a long press, lifting the finger doesn't cause a click on this element or on what has opened
     * above it.
     */
    onTouchEnd(event: TouchEvent) {
      if (press.current.isDone) event.preventDefault();
    },
  };
}
