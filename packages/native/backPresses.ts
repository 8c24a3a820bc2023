import { onIos, onPhone } from './platform.ts';

/** Answers whether the press was used; an unused one leaves the app. */
type BackHandler = () => boolean;

/**
 * One place for every way back: the system key, the browser's button, a swipe from the left edge.
 * Answers a function that wants to know how many pages and dialogs lie on each other.
 */
export async function receiveBackPresses(onBack: BackHandler): Promise<(depth: number) => void> {
  if (!onPhone) return watchBrowserHistory(onBack);
  if (onIos) {
    watchEdgeSwipes(onBack);
  } else {
    const { App } = await import('@capacitor/app');
    await App.addListener('backButton', () => {
      if (!onBack()) void App.minimizeApp();
    });
  }
  return () => {};
}

/**
 * Keeps as many steps in the browser's history as the app has pages open; each step carries its number.
 * Browsers skip steps that were added without a touch, so they are added when a page opens, not when the
 * user comes back. Moving in the history takes time: changes meanwhile are caught up afterwards.
 */
function watchBrowserHistory(onBack: BackHandler): (depth: number) => void {
  let targetDepth = 1;
  const readDepth = () => Number(history.state ?? 0);
  let currentDepth = readDepth();
  let isLeaving = false;

  const syncHistory = async () => {
    if (isLeaving) return;
    while (currentDepth < targetDepth) history.pushState(++currentDepth, '');
    if (currentDepth === targetDepth) return;
    isLeaving = true;
    await goBack(currentDepth - targetDepth);
    isLeaving = false;
    currentDepth = readDepth();
    void syncHistory();
  };
  addEventListener('popstate', () => {
    if (isLeaving) return;
    const before = currentDepth;
    currentDepth = readDepth();
    if (currentDepth < before && !onBack()) return history.back();
    void syncHistory();
  });
  return (depth) => {
    targetDepth = depth;
    void syncHistory();
  };
}

/** Goes back so many of the app's steps; ends when the browser has arrived, which can take seconds. */
async function goBack(count: number): Promise<void> {
  // Older Safaris know no names for places in the history.
  const entry = 'navigation' in window && navigation.entries()[(navigation.currentEntry?.index ?? 0) - count];
  if (entry) {
    // Something else can come between, or the browser forget it: then another step is needed, a little later.
    const arrived = navigation.traverseTo(entry.key).finished?.catch(() => delay(300)) ?? delay(300);
    await Promise.race([arrived, delay(5000)]);
    return;
  }
  const arrived = new Promise((resolve) => addEventListener('popstate', resolve, { once: true }));
  history.go(-count);
  // None comes when the step has only moved a web page inside a frame: then another one is needed, too.
  await Promise.race([arrived, delay(1000)]);
}

const delay = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

function watchEdgeSwipes(onBack: BackHandler): void {
  const edge = 24;
  const distance = 80;
  let start: Touch | undefined;
  addEventListener('touchstart', (event) => {
    const touch = event.touches.length === 1 ? event.touches[0] : undefined;
    start = touch && touch.clientX < edge && !event.composedPath().some(scrollsSideways) ? touch : undefined;
  });
  addEventListener('touchend', ({ changedTouches }) => {
    const end = changedTouches[0];
    if (!start || !end) return;
    const across = end.clientX - start.clientX;
    if (across > distance && across > 2 * Math.abs(end.clientY - start.clientY)) onBack();
    start = undefined;
  });
}

/** Maps, pictures and floating buttons follow a finger themselves, as do rows that aren't at their beginning. */
const scrollsSideways = (target: EventTarget): boolean =>
  target instanceof Element &&
  (target.scrollLeft > 0 || /none|pan-y/.test(getComputedStyle(target).touchAction));
