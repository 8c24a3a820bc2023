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
  /** How something has ended that the user wanted done: nothing may wipe it away unread. */
  isResult?: boolean;
}

/** ms for which an outcome stands at least. */
const readingTime = 1500;

/** Runs it once the app was in sight for that time without a break. */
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

/** Where the newest message takes the place of the one before. The page below stays usable. */
function createToastQueue() {
  /** What waits until an outcome has been read: all further ones, and the newest other message. */
  let waiting: Toast[] = [];
  /** The outcome that is up hasn't been read yet. */
  let isResultUnread = false;
  let shown: Toast | undefined;
  /** It goes as soon as it has been read. */
  let isExpired = false;
  let endToast = () => {};
  const waitingResults = () => waiting.filter(({ isResult }) => isResult);
  // Other messages are out of date by the time the user returns to the app.
  autorun(() => {
    if (!appState.inBackground) waiting = waitingResults();
  });

  function show(toast: Toast): void {
    if (isResultUnread) {
      // Several requests are refused for the same reason: it is read once.
      if (toast.text !== (waiting.at(-1) ?? shown)?.text) waiting = [...waitingResults(), toast];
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

/** A success must not seem to be that of what the user does next. */
export const clearSuccess = successToasts.clear;

const signPaths = { check: 'm5 12.5 4.5 4.5L19 7.5', cross: 'm6 6 12 12m0-12L6 18' };

/** A short message in the middle of the screen. */
export const showToast = (text: string, seconds = 2): void =>
  textToasts.show({ text, view: <Message text={text} />, seconds });

/** How something has ended that the user wanted done. */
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

/** Shows a cross, whatever its name says: for refusals. */
export const showSuccessIconToast = (text: string): void =>
  textToasts.show({ text, view: <Message text={text} sign="cross" />, seconds: 2 });

const Square = ({ text }: { text: string }) => (
  <div className={styles.success} role="status">
    <LocalImage src={successIcon} width={100} height={100} />
    <p>{shortened(text)}</p>
  </div>
);

/** A dark square with a check mark. */
export const showSuccessToast = (text: string, seconds = 3): void =>
  successToasts.show({ text, view: <Square text={text} />, seconds, isResult: true });
