import { onIos, onPhone } from './platform.ts';

/** Returns whether there was something to close. If not, the app goes to the background. */
type BackHandler = () => boolean;

/**
 * Reports all ways to go back: Android's back key, the browser's back button, and the swipe from the left
 * edge on iPhones. Returns a function to which the caller must pass the number of open pages and dialogs
 * after each change.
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
 * Keeps as many entries in the browser's history as pages and dialogs are open. The state of each entry is
 * its number. Entries are added when a page opens, not when the user goes back, because browsers skip entries
 * that were added without a touch. Going back takes time, so changes during that time are applied afterwards.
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

/**
 * Goes back by this number of the app's history entries. Resolves when the browser has arrived, which can
 * take seconds.
 */
async function goBack(count: number): Promise<void> {
  // Older versions of Safari have no Navigation API.
  const entry = 'navigation' in window && navigation.entries()[(navigation.currentEntry?.index ?? 0) - count];
  if (entry) {
    // If another navigation interrupts this one or the browser has dropped the entry, the caller tries again
    // after a short delay.
    const arrived = navigation.traverseTo(entry.key).finished?.catch(() => delay(300)) ?? delay(300);
    await Promise.race([arrived, delay(5000)]);
    return;
  }
  const arrived = new Promise((resolve) => addEventListener('popstate', resolve, { once: true }));
  history.go(-count);
  // There is no `popstate` event if only a web page inside a frame went back. The caller then goes back once more.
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

/**
 * Whether the element handles horizontal swipes itself: maps, pictures, floating buttons, and rows that are
 * scrolled to the right.
 */
const scrollsSideways = (target: EventTarget): boolean =>
  target instanceof Element &&
  (target.scrollLeft > 0 || /none|pan-y/.test(getComputedStyle(target).touchAction));
