import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import logo from '#assets/images/logo.svg';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import styles from './LoadingOverlay.module.css';
import { overlays } from './overlays.tsx';
import { clearSuccess } from './toast.tsx';

interface Holder {
  text: string;
  /** The user has pressed back rather than wait. */
  onBack?: () => void;
}

const holders = observable.set<Holder>([], { deep: false });
let hideBox = () => {};

/**
 * Covers the screen while something runs; answers how to end that. There is one box for the whole app: it goes
 * with the last of its holders.
 */
export function showLoading(text = '', onBack?: () => void): () => void {
  const holder: Holder = observable({ text, onBack }, {}, { deep: false });
  if (!holders.size) hideBox = showBox();
  holders.add(holder);
  return () => {
    if (holders.delete(holder) && !holders.size) hideBox();
  };
}

function showBox(): () => void {
  const remove = overlays.insert({ view: <LoadingBox /> });
  // A back press takes the box away and leaves the page below where it is.
  const release = appNavigator.interceptBack(() => {
    const waiting = [...holders];
    holders.clear();
    hideBox();
    for (const { onBack } of waiting) onBack?.();
  });
  return () => {
    remove();
    release();
  };
}

const LoadingBox = observer(function LoadingBox() {
  const text = [...holders].findLast((holder) => holder.text)?.text;
  return (
    <div className={styles.box} role="status" aria-label={text || '加载中'}>
      <LocalImage src={logo} width={88} height={88} />
      {text && <p className={styles.text}>{text}</p>}
    </div>
  );
});

/** Answers how whoever makes the user wait last can say why that takes longer. */
export function explainLoading(): (reason: string) => void {
  const holder = [...holders].at(-1);
  return (reason) => {
    if (holder) holder.text = reason;
  };
}

/** What has come when the user no longer waited for it. */
const lateResults = new WeakSet<object>();

/** Runs the action under the loading box. It runs on when the user presses back. */
export async function runWithLoading<T>(action: () => Promise<T>, text?: string): Promise<T> {
  clearSuccess();
  let isUserWaiting = true;
  const end = showLoading(text, () => {
    isUserWaiting = false;
  });
  const result = await action().finally(end);
  if (result instanceof Object) {
    if (isUserWaiting) lateResults.delete(result);
    else lateResults.add(result);
  }
  return result;
}

/** The user has pressed back rather than wait for this answer, and may be busy with something else by now. */
export const userStoppedWaiting = (result: object): boolean => lateResults.has(result);

/**
 * Asks what a page has to know before it can go on, under the loading box. Null when the user doesn't wait for
 * it any more: they have pressed back, or are elsewhere.
 */
export function fetchWithLoading<T>(
  route: Pick<Route, 'isOnTop'>,
  fetcher: () => Promise<T>,
  text?: string,
): Promise<T | null> {
  clearSuccess();
  return new Promise((resolve, reject) => {
    const end = showLoading(text, () => resolve(null));
    fetcher()
      .then((result) => resolve(route.isOnTop ? result : null), reject)
      .finally(end);
  });
}
