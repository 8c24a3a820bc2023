import '#assets/fonts/first.css';
import regular from '#assets/fonts/app-400.woff2';
import medium from '#assets/fonts/app-500.woff2';
import bold from '#assets/fonts/app-700.woff2';
import arrow from '#assets/fonts/arrow.woff2';
import digits from '#assets/fonts/digits.woff2';
import otherFonts from '#assets/fonts/rest.css?url';
import { HttpClient } from '#common/request/HttpClient.ts';
import { sleep } from '#common/sleep.ts';
import { onPhone } from '#native/platform.ts';

/** The characters of the app's own texts, and of most that services send. */
const appFonts = [
  new FontFace('Noto_Sans_SC', `url(${regular})`, { weight: '400' }),
  new FontFace('Noto_Sans_SC', `url(${medium})`, { weight: '500' }),
  new FontFace('Noto_Sans_SC', `url(${bold})`, { weight: '700' }),
];

/** Small ones, whose characters are wider or narrower than those of other fonts. */
const signs = [
  new FontFace('Noto_Sans_SC', `url(${arrow})`, { weight: '400', unicodeRange: 'U+2192' }),
  new FontFace('Roboto-Bold', `url(${digits})`, { weight: '400 900' }),
];

/** Whether the app's files come at once: from the phone itself, the browser's cache or a fast network. */
const isNear = onPhone || performance.getEntriesByType('resource').every(({ duration }) => duration < 80);

/**
 * The characters of the first pages. The heavier weights follow: nothing that stands first is set in them, and the
 * app's fonts hold them too. Fonts that fail or hang must not keep the app from starting.
 */
export async function loadFirstFonts(): Promise<void> {
  const regular = [...document.fonts].filter(({ weight }) => weight === '400');
  await Promise.race([load(regular), sleep(3000)]);
  if (appFonts.every(({ status }) => status === 'unloaded')) void load([...document.fonts]);
}

/** Pages wait for fonts that hang only once: the start asks for the main page twice. */
let fonts: Promise<void> | undefined;

/** A page's code and the app's fonts, so that it is first drawn in them. On a slow network most come after it. */
export async function withAppFonts<Code>(fetchCode: () => Promise<Code>): Promise<Code> {
  fonts ??= Promise.race([add(isNear ? [...signs, ...appFonts] : signs), sleep(3000)]);
  const [code] = await Promise.all([fetchCode(), fonts]);
  void HttpClient.whenIdle().then(() => add(appFonts));
  return code;
}

/** All other characters, in slices that the browser fetches as it meets them. */
export async function loadOtherFonts(): Promise<void> {
  await add(appFonts);
  const link = document.createElement('link');
  link.rel = 'stylesheet';
  link.href = otherFonts;
  document.head.append(link);
}

const load = (faces: FontFace[]) => Promise.allSettled(faces.map((face) => face.load()));

/** Together, once they are there: no text waits for them, and the page is laid out again only once. */
async function add(faces: FontFace[]): Promise<void> {
  await load(faces);
  for (const face of faces) if (face.status === 'loaded') document.fonts.add(face);
}
