import '#assets/fonts/first.css';
import otherFonts from '#assets/fonts/rest.css?url';

/**
 * The characters of the first pages. The heavier weights follow: nothing that stands first is set in them. Fonts
 * that fail or hang must not keep the app from starting.
 */
export async function loadFirstFonts(): Promise<void> {
  const [regular, others] = [true, false].map((isRegular) =>
    [...document.fonts].filter(({ weight }) => (weight === '400') === isRegular),
  );
  await Promise.race([load(regular), new Promise((resolve) => setTimeout(resolve, 3000))]);
  void load(others);
}

const load = (faces: FontFace[] = []) => Promise.allSettled(faces.map((face) => face.load()));

/** All other characters, in slices that the browser fetches as it meets them. */
export function loadOtherFonts(): void {
  const link = document.createElement('link');
  link.rel = 'stylesheet';
  link.href = otherFonts;
  document.head.append(link);
}
