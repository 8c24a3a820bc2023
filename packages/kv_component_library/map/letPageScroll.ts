import type { Map as Drawing } from 'leaflet';
import { afterTouchEnd } from '#kv_component_library/views/afterTouchEnd.ts';

/**
 * Movement in px that is ignored before the direction is determined. Leaflet starts to move the map at the
 * same distance.
 */
const slack = 3;

/** For a map in a scrolling page: vertical swipes scroll the page, all others move the map. */
export function letPageScroll(map: Drawing): void {
  const ground = map.getContainer();
  let start: Touch | undefined;
  const decide = ({ touches: [finger] }: TouchEvent) => {
    if (!start || !finger) return;
    const across = Math.abs(finger.clientX - start.clientX);
    const along = Math.abs(finger.clientY - start.clientY);
    if (across + along < slack) return;
    start = undefined;
    if (along > across) map.dragging.disable();
  };
  const begin = (event: TouchEvent) => {
    start = event.touches[0];
    afterTouchEnd(event, () => map.dragging.enable());
  };
  ground.addEventListener('touchstart', begin, { passive: true });
  ground.addEventListener('touchmove', decide, { passive: true });
}
