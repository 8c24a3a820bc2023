import type { DOMAttributes } from 'react';

/**
 * Props for the keys of the app's own keyboards. They act on pointer down, because a click gets lost if the
 * next finger is faster. Clicks without a pointer come from a screen reader or a physical key.
 */
export const pressProps = (act: () => void): DOMAttributes<HTMLButtonElement> => ({
  onPointerDown: (event) => event.button === 0 && act(),
  onClick: (event) => event.detail === 0 && act(),
});
