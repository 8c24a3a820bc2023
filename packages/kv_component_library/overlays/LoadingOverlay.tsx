import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import logo from '#assets/images/logo.svg';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import styles from './LoadingOverlay.module.css';
import { overlays } from './overlays.tsx';

interface Holder {
  /** The user has pressed back rather than wait. */
  onBack?: () => void;
}

const holders = new Set<Holder>();
const text = observable.box('');
let takeAway = () => {};

/**
 * Covers the screen while something runs; answers how to end that. There is one box for the whole app: it goes
 * with the last of its holders, and shows the text of the first.
 */
export function showLoading(firstText = '', onBack?: () => void): () => void {
  const holder = { onBack };
  if (!holders.size) {
    text.set(firstText);
    takeAway = showBox();
  }
  holders.add(holder);
  return () => {
    if (holders.delete(holder) && !holders.size) takeAway();
  };
}

/** Changes what the box says, if it is up: something takes longer than usual. */
export const explainLoading = (reason: string): void => text.set(reason);

function showBox(): () => void {
  const remove = overlays.insert({ view: <LoadingBox /> });
  // A back press takes the box away and leaves the page below where it is.
  const release = appNavigator.interceptBack(() => {
    const waiting = [...holders];
    holders.clear();
    takeAway();
    for (const { onBack } of waiting) onBack?.();
  });
  return () => {
    remove();
    release();
  };
}

const LoadingBox = observer(function LoadingBox() {
  return (
    <div className={styles.box} role="status" aria-label={text.get() || '加载中'}>
      <LocalImage src={logo} width={88} height={88} />
      {text.get() && <p className={styles.text}>{text.get()}</p>}
    </div>
  );
});

/** Runs the action under the loading box. It runs on when the user presses back. */
export async function runWithLoading<T>(action: () => Promise<T>, text?: string): Promise<T> {
  const end = showLoading(text);
  try {
    return await action();
  } finally {
    end();
  }
}

/**
 * Asks what a page has to know before it can go on, under the loading box. Null when the user doesn't wait for
 * it any more: they have pressed back, or are elsewhere.
 */
export function askFirst<T>(route: Route, ask: () => Promise<T>, text?: string): Promise<T | null> {
  return new Promise((resolve, reject) => {
    const end = showLoading(text, () => resolve(null));
    ask()
      .then((answer) => resolve(route.isInSight ? answer : null), reject)
      .finally(end);
  });
}
