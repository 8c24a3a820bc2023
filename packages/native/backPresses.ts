import { onIos, onPhone } from './platform.ts';

/** Answers whether the press was used; an unused one leaves the app. */
type BackHandler = () => boolean;

/**
 * One place for every way back: the system key, the browser's button, a swipe from the left edge.
 * Answers a function that wants to know how many pages and dialogs lie on each other.
 */
export async function receiveBackPresses(onBack: BackHandler): Promise<(depth: number) => void> {
  if (!onPhone) return followBrowserHistory(onBack);
  if (onIos) {
    followEdgeSwipes(onBack);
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
function followBrowserHistory(onBack: BackHandler): (depth: number) => void {
  let wanted = 1;
  const position = () => Number(history.state ?? 0);
  let actual = position();
  let moving = false;
  let timer: ReturnType<typeof setTimeout>;

  const settle = () => {
    if (moving) return;
    while (actual < wanted) history.pushState(++actual, '');
    if (actual > wanted) {
      moving = true;
      goBack(actual - wanted);
      timer = setTimeout(() => {
        moving = false;
        actual = position();
        settle();
      }, 1000);
    }
  };
  addEventListener('popstate', () => {
    const before = actual;
    actual = position();
    clearTimeout(timer);
    if (moving) moving = false;
    else if (actual < before && !onBack()) return history.back();
    settle();
  });
  return (depth) => {
    wanted = depth;
    settle();
  };
}

/**
 * Leaves so many of the app's steps. A slow browser is asked again before it has arrived: where places in the history
 * have names, it doesn't go further then.
 */
function goBack(steps: number): void {
  const { navigation } = window as Partial<typeof window>;
  const place = navigation?.entries()[(navigation.currentEntry?.index ?? 0) - steps];
  if (place) navigation?.traverseTo(place.key);
  else history.go(-steps);
}

function followEdgeSwipes(onBack: BackHandler): void {
  const edge = 24;
  const distance = 80;
  let start: Touch | undefined;
  addEventListener('touchstart', ({ touches }) => {
    const touch = touches.length === 1 ? touches[0] : undefined;
    start = touch && touch.clientX < edge ? touch : undefined;
  });
  addEventListener('touchend', ({ changedTouches }) => {
    const end = changedTouches[0];
    if (!start || !end) return;
    const across = end.clientX - start.clientX;
    if (across > distance && across > 2 * Math.abs(end.clientY - start.clientY)) onBack();
    start = undefined;
  });
}
