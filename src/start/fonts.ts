import '#assets/fonts/first.css';
import otherFonts from '#assets/fonts/rest.css?url';

/** The characters of the first pages, in all weights. Fonts that fail or hang must not keep the app from starting. */
export async function loadFirstFonts(): Promise<void> {
  await Promise.race([
    Promise.allSettled([...document.fonts].map((face) => face.load())),
    new Promise((resolve) => setTimeout(resolve, 3000)),
  ]);
}

/**
 * All other characters, in slices that the browser fetches as it meets them. The sheet stands before the
 * first one, so that this wins for the characters it has.
 */
export function loadOtherFonts(): void {
  const link = document.createElement('link');
  link.rel = 'stylesheet';
  link.href = otherFonts;
  document.head.prepend(link);
}
