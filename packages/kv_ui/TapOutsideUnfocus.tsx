import { type ReactNode, useRef } from 'react';
import { nearMiss } from './nearMiss.ts';

/** Closes the keyboard after a tap beside a text field, but not after a swipe or a scroll. */
export function TapOutsideUnfocus({ children }: { children: ReactNode }) {
  const down = useRef({ time: 0, x: 0, y: 0, moved: false, isBeside: false });
  return (
    <div
      style={{ display: 'contents' }}
      // Before anything else: what is tapped may move or go at once.
      onPointerDownCapture={(event) => {
        // Controls beside a field's text (show the password, send the code) belong to the field.
        const target = nearMiss(event) ?? (event.target as Element);
        const isBeside = !target.closest('input, textarea, [data-field]');
        down.current = { time: event.timeStamp, x: event.clientX, y: event.clientY, moved: false, isBeside };
      }}
      onPointerMove={(event) => {
        const { x, y } = down.current;
        if (Math.hypot(event.clientX - x, event.clientY - y) > 10) down.current.moved = true;
      }}
      onPointerUp={(event) => {
        const { time, moved, isBeside } = down.current;
        const swiped = moved && event.timeStamp - time < 1000;
        if (isBeside && !swiped) closeKeyboard();
      }}
    >
      {children}
    </div>
  );
}

function closeKeyboard(): void {
  if (document.activeElement?.matches('input, textarea')) (document.activeElement as HTMLElement).blur();
}
