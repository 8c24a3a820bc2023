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
  /** Called if the user presses back instead of waiting. */
  onBack?: () => void;
}

const holders = observable.set<Holder>([], { deep: false });
let hideBox = () => {};

/**
 * Shows the loading box and returns a function that ends this. All callers share one box, which disappears
 * when the last one has ended.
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
  // Pressing back removes the box. The page below stays open.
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

/** Returns a function that shows why the newest running action takes longer. */
export function explainLoading(): (reason: string) => void {
  const holder = [...holders].at(-1);
  return (reason) => {
    if (holder) holder.text = reason;
  };
}

/** Results that arrived after the user had stopped waiting. */
const lateResults = new WeakSet<object>();

/** Runs the action while the loading box is shown. The action continues if the user presses back. */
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

/** Whether the user pressed back before this result arrived. They may be busy with something else by now. */
export const userStoppedWaiting = (result: object): boolean => lateResults.has(result);

/**
 * Fetches data that the page needs to continue, while the loading box is shown. Resolves with null if the
 * user pressed back or left the page meanwhile.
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
