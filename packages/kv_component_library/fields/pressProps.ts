import type { DOMAttributes } from 'react';

/**
 * For the keys of the app's own keyboards: acts when the finger lands, since a click gets lost when the next
 * finger is faster. A click without a pointer comes from a screen reader or a key.
 */
export const pressProps = (act: () => void): DOMAttributes<HTMLButtonElement> => ({
  onPointerDown: (event) => event.button === 0 && act(),
  onClick: (event) => event.detail === 0 && act(),
});
