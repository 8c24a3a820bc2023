import { autorun } from 'mobx';
import { observer } from 'mobx-react-lite';
import type { ReactElement, ReactNode } from 'react';
import successIcon from '#assets/images/other/success_icon.svg';
import { appState } from '#kv_component_library/state/appState.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { overlays } from './overlays.tsx';
import styles from './toast.module.css';

interface Toast {
  text: string;
  view: ReactNode;
  seconds: number;
  /** True for the result of a user's action. Later messages wait until the user had time to read it. */
  isResult?: boolean;
}

/** Minimum time in ms for which a result is shown. */
const readingTime = 1500;

/** Runs the action when the app has been in the foreground for `readingTime` without interruption. */
function afterReading(action: () => void): void {
  let timer: ReturnType<typeof setTimeout>;
  const end = autorun(() => {
    clearTimeout(timer);
    if (appState.inBackground) return;
    timer = setTimeout(() => {
      end();
      action();
    }, readingTime);
  });
}

/**
 * Creates a queue in which each toast replaces the previous one, except for results that the user hasn't had
 * time to read.
 */
function createToastQueue() {
  /** Toasts to show after the current result: all further results, and the latest other message. */
  let waiting: Toast[] = [];
  /** Whether the current toast is a result that hasn't been shown for `readingTime` yet. */
  let isResultUnread = false;
  let shown: Toast | undefined;
  /** Whether the current toast disappears as soon as it has been read. */
  let isExpired = false;
  let endToast = () => {};
  const waitingResults = () => waiting.filter(({ isResult }) => isResult);
  // Other messages are out of date by the time the user returns to the app.
  autorun(() => {
    if (!appState.inBackground) waiting = waitingResults();
  });

  function show(toast: Toast): void {
    if (isResultUnread) {
      // If several requests fail for the same reason, show the message once.
      const results = waitingResults();
      const isRepeated = toast.text === (results.at(-1) ?? shown)?.text;
      waiting = isRepeated ? results : [...results, toast];
      return;
    }
    endToast();
    shown = toast;
    const remove = overlays.insert({ view: toast.view, letsTouchesThrough: true });
    const timer = setTimeout(expire, toast.seconds * 1000);
    endToast = () => {
      clearTimeout(timer);
      remove();
      endToast = () => {};
    };
    if (!toast.isResult) return;
    isResultUnread = true;
    isExpired = false;
    afterReading(() => {
      isResultUnread = false;
      const next = waiting.shift();
      if (next) show(next);
      else if (isExpired) endToast();
    });
  }

  function expire(): void {
    isExpired = isResultUnread;
    if (!isResultUnread) endToast();
  }

  function clear(): void {
    // The same text can now be the outcome of the user's next action, so it has to be shown again.
    shown = undefined;
    expire();
  }

  return { show, clear };
}

const textToasts = createToastQueue();
const successToasts = createToastQueue();

/** Removes the last success message, so that it doesn't seem to belong to the user's next action. */
export const clearSuccess = successToasts.clear;

const signPaths = { check: 'm5 12.5 4.5 4.5L19 7.5', cross: 'm6 6 12 12m0-12L6 18' };

/** Shows a short message in the middle of the screen. */
export const showToast = (text: string, seconds = 2): void =>
  textToasts.show({ text, view: <Message text={text} />, seconds });

/**
 * Shows the result of a user's action. Later messages don't replace it before the user had time to read it.
 */
export const showResultToast = (text: string, sign?: keyof typeof signPaths): void =>
  textToasts.show({ text, view: <Message text={text} sign={sign} />, seconds: 2.5, isResult: true });

interface MessageProps {
  text: string;
  sign?: keyof typeof signPaths;
}

const Message = observer(function Message({ text, sign }: MessageProps) {
  const isSquareUp = overlays.entries.some(({ view }) => (view as ReactElement | null)?.type === Square);
  return (
    <div className={`${styles.toast} ${isSquareUp ? styles.aside : ''}`} role="status">
      {sign && (
        <svg viewBox="0 0 24 24" className={styles.sign} aria-hidden="true">
          <path d={signPaths[sign]} />
        </svg>
      )}
      {shortened(text)}
    </div>
  );
});

export function showErrorToast(text: string): void {
  showToast(text.trim() ? text : '网络错误');
}

/** Shows an error with a cross, despite its name. */
export const showSuccessIconToast = (text: string): void =>
  textToasts.show({ text, view: <Message text={text} sign="cross" />, seconds: 2 });

const Square = ({ text }: { text: string }) => (
  <div className={styles.success} role="status">
    <LocalImage src={successIcon} width={100} height={100} />
    <p>{shortened(text)}</p>
  </div>
);

/** Shows a success message with a check mark in a dark square. */
export const showSuccessToast = (text: string, seconds = 3): void =>
  successToasts.show({ text, view: <Square text={text} />, seconds, isResult: true });
