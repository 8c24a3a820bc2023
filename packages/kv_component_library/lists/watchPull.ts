import { afterTouchEnd } from '#kv_component_library/views/afterTouchEnd.ts';
import { suppressClick } from '#kv_component_library/views/suppressClick.ts';

/** Movement in px that is ignored before the direction of a gesture is determined. */
const slack = 3;

interface Pull {
  /** Whether a pull can start on this element. By default, if the content is scrolled to the top. */
  canStart?: (target: Element) => boolean;
  /** Called with the distance from the start of the touch, in px. */
  onMove: (distance: number) => void;
  /**
   * Called when the finger is lifted, with the duration of the touch in ms. The distance is 0 if the system
   * took over the gesture.
   */
  onEnd: (distance: number, time: number) => void;
}

/**
 * Detects when the user pulls down an element that is scrolled to the top, with a finger or the mouse.
 * Returns a function that stops watching.
 */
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
      // The finger scrolls or swipes, so this touch can't become a pull any more.
      const isOtherGesture = Math.max(sideways, -down) > slack;
      if (isOtherGesture) start = undefined;
      return;
    }
    // An element inside this one handles the pull.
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
    // Ignore a second finger.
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
