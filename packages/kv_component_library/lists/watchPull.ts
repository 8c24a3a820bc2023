import { afterTouchEnd } from '#kv_component_library/views/afterTouchEnd.ts';
import { suppressClick } from '#kv_component_library/views/suppressClick.ts';

/** Px that a finger trembles before its direction counts. */
const slack = 3;

interface Pull {
  /** Whether one may begin there; at the element's very top without it. */
  canStart?: (target: Element) => boolean;
  /** How far the finger has gone down, in px. */
  onMove: (distance: number) => void;
  /** Let go after `time` ms; the way is 0 when the system has taken the finger for a gesture of its own. */
  onEnd: (distance: number, time: number) => void;
}

/** Follows a finger (or the mouse) that pulls an element down from its very top. Answers how to end that. */
export function watchPull(element: HTMLElement, pull: Pull): () => void {
  const { canStart = () => element.scrollTop <= 0, onMove, onEnd } = pull;
  let start: { x: number; y: number; time: number } | undefined;
  let distance = 0;

  const press = (event: Event, { clientX: x, clientY: y }: Point) => {
    start = canStart(event.target as Element) ? { x, y, time: event.timeStamp } : undefined;
  };
  const move = (event: Event, { clientX, clientY }: Point) => {
    if (!start) return;
    const sideways = Math.abs(clientX - start.x);
    const down = clientY - start.y;
    const isPulling = distance > 0 || down > sideways;
    if (!isPulling) {
      // The finger scrolls or swipes; this touch can't become a pull any more.
      const isOtherGesture = Math.max(sideways, -down) > slack;
      if (isOtherGesture) start = undefined;
      return;
    }
    // Something inside is being pulled.
    if (event.defaultPrevented) return;
    event.preventDefault();
    distance = Math.max(1, down);
    onMove(distance);
  };
  const end = (event: Event, reached = distance) => {
    if (start && distance) onEnd(reached, event.timeStamp - start.time);
    start = undefined;
    distance = 0;
  };

  const listeners = new AbortController();
  const { signal } = listeners;
  const finger = (event: TouchEvent) => event.touches[0] as Touch;
  const touch = (event: TouchEvent) => {
    // A second finger begins nothing.
    if (event.touches.length > 1) return;
    press(event, finger(event));
    afterTouchEnd(event, (last) => end(last, last.type === 'touchcancel' ? 0 : distance));
  };
  element.addEventListener('touchstart', touch, { signal, passive: true });
  element.addEventListener('touchmove', (event) => move(event, finger(event)), { signal, passive: false });
  element.addEventListener('mousedown', (event) => press(event, event), { signal });
  addEventListener('mousemove', (event) => event.buttons === 1 && move(event, event), { signal });
  addEventListener(
    'mouseup',
    (event) => {
      if (distance) suppressClick(element);
      end(event);
    },
    { signal },
  );
  return () => {
    listeners.abort();
    start = undefined;
  };
}

type Point = Pick<Touch, 'clientX' | 'clientY'>;
