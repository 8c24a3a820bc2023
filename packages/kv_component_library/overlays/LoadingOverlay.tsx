import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import logo from '#assets/images/logo.svg';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import styles from './LoadingOverlay.module.css';
import { overlays } from './overlays.tsx';

interface Holder {
  text: string;
  /** The user has pressed back rather than wait. */
  onBack?: () => void;
}

const holders = observable.set<Holder>([], { deep: false });
let takeAway = () => {};

/**
 * Covers the screen while something runs; answers how to end that. There is one box for the whole app: it goes
 * with the last of its holders.
 */
export function showLoading(text = '', onBack?: () => void): () => void {
  return hold(observable({ text, onBack }, {}, { deep: false }));
}

function hold(holder: Holder): () => void {
  if (!holders.size) takeAway = showBox();
  holders.add(holder);
  return () => {
    if (holders.delete(holder) && !holders.size) takeAway();
  };
}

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
  const text = [...holders].findLast((holder) => holder.text)?.text;
  return (
    <div className={styles.box} role="status" aria-label={text || '加载中'}>
      <LocalImage src={logo} width={88} height={88} />
      {text && <p className={styles.text}>{text}</p>}
    </div>
  );
});

/** That of the action which `runWithLoading` is beginning at this moment. */
let current: Holder | undefined;

/** What is asked at this moment is the first step of such an action. */
export const isBeginningAction = (): boolean => !!current;

/** Answers how an action can say on its own box, if it has one, why it takes longer. */
export function explainLoading(): (reason: string) => void {
  // A later step of an action finds its box by being the only one.
  const holder = current ?? (holders.size === 1 ? [...holders][0] : undefined);
  return (reason) => {
    if (holder) holder.text = reason;
  };
}

/** Runs the action under the loading box. It runs on when the user presses back. */
export async function runWithLoading<T>(action: () => Promise<T>, text = ''): Promise<T> {
  const holder = observable({ text });
  const end = hold(holder);
  current = holder;
  const running = action();
  current = undefined;
  return running.finally(end);
}

/**
 * Asks what a page has to know before it can go on, under the loading box. Null when the user doesn't wait for
 * it any more: they have pressed back, or are elsewhere.
 */
export function askFirst<T>(
  route: Pick<Route, 'isInSight'>,
  ask: () => Promise<T>,
  text?: string,
): Promise<T | null> {
  return new Promise((resolve, reject) => {
    const end = showLoading(text, () => resolve(null));
    ask()
      .then((answer) => resolve(route.isInSight ? answer : null), reject)
      .finally(end);
  });
}
