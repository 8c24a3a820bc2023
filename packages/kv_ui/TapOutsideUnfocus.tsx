import { type PointerEvent, type ReactNode, useRef } from 'react';
import { findMissedTarget } from './findMissedTarget.ts';

interface Down {
  time: number;
  x: number;
  y: number;
  moved: boolean;
  /** The focused field, if the touch is outside it. */
  field?: HTMLElement;
}

/** Closes the keyboard when the user taps outside a text field, but not when they swipe or scroll. */
export function TapOutsideUnfocus({ children }: { children: ReactNode }) {
  const down = useRef<Down>({ time: 0, x: 0, y: 0, moved: false });
  return (
    <div
      style={{ display: 'contents' }}
      // In the capture phase, because the tapped element may move or disappear at once.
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
  // Buttons next to the text ("show password", "send code") belong to the field, so tapping them keeps the focus.
  const target = findMissedTarget(event) ?? (event.target as Element);
  return target.closest('input, textarea, [data-field]') ? undefined : field;
}
