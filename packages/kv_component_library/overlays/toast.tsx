import type { ReactNode } from 'react';
import successIcon from '#assets/images/other/success_icon.svg';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { overlays } from './overlays.tsx';
import styles from './toast.module.css';

/** Ends the toast that is up. */
let endToast = () => {};
let outcomeIsUp = false;
/** What came while an outcome was up. */
let showNext = () => {};

/**
 * The newest message takes the place of the one before; only an outcome, which users act on, keeps its time. The page
 * below stays usable. What shall follow a message runs whatever becomes of it.
 */
function show(view: ReactNode, seconds: number, isOutcome = false): void {
  if (outcomeIsUp && !isOutcome) {
    showNext = () => show(view, seconds);
    return;
  }
  endToast();
  outcomeIsUp = isOutcome;
  const remove = overlays.insert({ view, letsTouchesThrough: true });
  const timer = setTimeout(() => {
    endToast();
    const next = showNext;
    showNext = () => {};
    next();
  }, seconds * 1000);
  endToast = () => {
    clearTimeout(timer);
    remove();
    outcomeIsUp = false;
    endToast = () => {};
  };
}

/** A short message in the middle of the screen. */
export const showToast = (text: string, seconds = 2): void => show(<Message text={text} />, seconds);

/** How something has ended that the user wanted done. */
export const showOutcome = (text: string): void => show(<Message text={text} />, 2.5, true);

const Message = ({ text }: { text: string }) => (
  <p className={styles.toast} role="status">
    {text}
  </p>
);

export function showErrorToast(text: string): void {
  showToast(text.trim() ? text : '网络错误');
}

/** Its name notwithstanding, the sign is a cross: for refusals. What shall follow runs 2.5 s after its start. */
export function showSuccessIconToast(text: string, then?: () => void): void {
  show(
    <div className={styles.toast} role="status">
      <svg viewBox="0 0 24 24" className={styles.icon} aria-hidden="true">
        <circle cx="12" cy="12" r="9.5" />
        <path d="m8.7 8.7 6.6 6.6m0-6.6-6.6 6.6" />
      </svg>
      {text}
    </div>,
    2,
  );
  if (then) setTimeout(then, 2500);
}

/** A dark square with a check mark. */
export function showSuccessToast(text: string, seconds = 3, then?: () => void): void {
  show(
    <div className={styles.success} role="status">
      <LocalImage src={successIcon} width={100} height={100} />
      <p>{text}</p>
    </div>,
    seconds,
    true,
  );
  if (then) setTimeout(then, seconds * 1000);
}
