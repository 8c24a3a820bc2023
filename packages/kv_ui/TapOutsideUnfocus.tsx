import { type PointerEvent, type ReactNode, useRef } from 'react';
import { findMissedTarget } from './findMissedTarget.ts';

interface Down {
  time: number;
  x: number;
  y: number;
  moved: boolean;
  /** Has the focus, and lies elsewhere. */
  field?: HTMLElement;
}

/** Closes the keyboard after a tap beside a text field, but not after a swipe or a scroll. */
export function TapOutsideUnfocus({ children }: { children: ReactNode }) {
  const down = useRef<Down>({ time: 0, x: 0, y: 0, moved: false });
  return (
    <div
      style={{ display: 'contents' }}
      // Before anything else: what is tapped may move or go at once.
      onPointerDownCapture={(event) => {
        const { timeStamp: time, clientX: x, clientY: y } = event;
        down.current = { time, x, y, moved: false, field: fieldBeside(event) };
      }}
      onPointerMove={(event) => {
        const { x, y } = down.current;
        if (Math.hypot(event.clientX - x, event.clientY - y) > 10) down.current.moved = true;
      }}
      onPointerUp={(event) => {
        const { time, moved, field } = down.current;
        const swiped = moved && event.timeStamp - time < 1000;
        if (!swiped) field?.blur();
      }}
    >
      {children}
    </div>
  );
}

function fieldBeside(event: PointerEvent): HTMLElement | undefined {
  const field = document.activeElement as HTMLElement | null;
  if (!field?.matches('input, textarea')) return undefined;
  // Controls beside a field's text (show the password, send the code) belong to the field.
  const target = findMissedTarget(event) ?? (event.target as Element);
  return target.closest('input, textarea, [data-field]') ? undefined : field;
}
