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

/** Contain all characters of the app's own texts, and most of those that services send. */
const appFonts = [
  new FontFace('Noto_Sans_SC', `url(${regular})`, { weight: '400' }),
  new FontFace('Noto_Sans_SC', `url(${medium})`, { weight: '500' }),
  new FontFace('Noto_Sans_SC', `url(${bold})`, { weight: '700' }),
];

/** Small fonts for characters whose width differs from that in other fonts. */
const signs = [
  new FontFace('Noto_Sans_SC', `url(${arrow})`, { weight: '400', unicodeRange: 'U+2192' }),
  new FontFace('Roboto-Bold', `url(${digits})`, { weight: '400 900' }),
];

/** Whether the app's files load fast: from the phone, the browser's cache or a fast network. */
const isNear = onPhone || performance.getEntriesByType('resource').every(({ duration }) => duration < 80);

/**
 * Loads the fonts of the first pages. The bolder weights follow later, because the top of these pages doesn't
 * use them and the app's fonts contain them, too. Fonts that fail or take too long don't keep the app from
 * starting.
 */
export async function loadFirstFonts(): Promise<void> {
  const regular = [...document.fonts].filter(({ weight }) => weight === '400');
  await Promise.race([load(regular), sleep(3000)]);
  if (appFonts.every(({ status }) => status === 'unloaded')) void load([...document.fonts]);
}

/** Stored, so that slow fonts delay only one page. At the start, the main page is requested twice. */
let fonts: Promise<void> | undefined;

/**
 * Loads a page's code together with the app's fonts, so that the page is rendered with them from the
 * beginning. On a slow network, most fonts are loaded afterwards.
 */
export async function withAppFonts<Code>(fetchCode: () => Promise<Code>): Promise<Code> {
  fonts ??= Promise.race([add(isNear ? [...signs, ...appFonts] : signs), sleep(3000)]);
  const [code] = await Promise.all([fetchCode(), fonts]);
  void HttpClient.whenIdle().then(() => add(appFonts));
  return code;
}

/** Adds the fonts for all other characters. The browser loads only the parts that it needs. */
export async function loadOtherFonts(): Promise<void> {
  await add(appFonts);
  const link = document.createElement('link');
  link.rel = 'stylesheet';
  link.href = otherFonts;
  document.head.append(link);
}

const load = (faces: FontFace[]) => Promise.allSettled(faces.map((face) => face.load()));

/** Adds the fonts together after loading them, so that text is never hidden and the page is laid out only once. */
async function add(faces: FontFace[]): Promise<void> {
  await load(faces);
  for (const face of faces) if (face.status === 'loaded') document.fonts.add(face);
}
