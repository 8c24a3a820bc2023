import { afterTouchEnd } from '#kv_component_library/views/afterTouchEnd.ts';
import { suppressClick } from '#kv_component_library/views/suppressClick.ts';

/** Px that a finger trembles before its direction counts. */
const slack = 3;

interface Pull {
  /** Whether one may begin there; at the element's very top without it. */
  begins?: (target: Element) => boolean;
  /** How far the finger has gone down, in px. */
  onMove: (way: number) => void;
  /** Let go after `time` ms; the way is 0 when the system has taken the finger for a gesture of its own. */
  onEnd: (way: number, time: number) => void;
}

/** Follows a finger (or the mouse) that pulls an element down from its very top. Answers how to end that. */
export function watchPull(element: HTMLElement, pull: Pull): () => void {
  const { begins = () => element.scrollTop <= 0, onMove, onEnd } = pull;
  let start: { x: number; y: number; time: number } | undefined;
  let way = 0;

  const down = (event: Event, { clientX: x, clientY: y }: Point) => {
    start = begins(event.target as Element) ? { x, y, time: event.timeStamp } : undefined;
  };
  const move = (event: Event, { clientX, clientY }: Point) => {
    if (!start) return;
    const [across, along] = [Math.abs(clientX - start.x), clientY - start.y];
    if (way === 0 && along <= across) {
      // The finger scrolls or swipes; this touch can't become a pull any more.
      if (Math.max(across, -along) > slack) start = undefined;
      return;
    }
    // Something inside is being pulled.
    if (event.defaultPrevented) return;
    event.preventDefault();
    way = Math.max(1, along);
    onMove(way);
  };
  const end = (event: Event, reached = way) => {
    if (start && way) onEnd(reached, event.timeStamp - start.time);
    start = undefined;
    way = 0;
  };

  const listeners = new AbortController();
  const { signal } = listeners;
  const finger = (event: TouchEvent) => event.touches[0] as Touch;
  const touch = (event: TouchEvent) => {
    // A second finger begins nothing.
    if (event.touches.length > 1) return;
    down(event, finger(event));
    afterTouchEnd(event, (last) => end(last, last.type === 'touchcancel' ? 0 : way));
  };
  element.addEventListener('touchstart', touch, { signal, passive: true });
  element.addEventListener('touchmove', (event) => move(event, finger(event)), { signal, passive: false });
  element.addEventListener('mousedown', (event) => down(event, event), { signal });
  addEventListener('mousemove', (event) => event.buttons === 1 && move(event, event), { signal });
  addEventListener(
    'mouseup',
    (event) => {
      if (way) suppressClick(element);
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
