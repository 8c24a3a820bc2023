import type { ReactNode } from 'react';
import successIcon from '#assets/images/other/success_icon.svg';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { overlays } from './overlays.tsx';
import styles from './toast.module.css';

/** Ends the toast that is up; the newest message always takes its place. */
let endToast = () => {};

function show(view: ReactNode, seconds: number, letsTouchesThrough = false): void {
  endToast();
  const remove = overlays.insert({ view, letsTouchesThrough });
  const timer = setTimeout(() => endToast(), seconds * 1000);
  endToast = () => {
    clearTimeout(timer);
    remove();
    endToast = () => {};
  };
}

/** A short message in the middle of the screen; the page below stays usable. */
export function showToast(text: string, seconds = 2): void {
  const view = (
    <p className={styles.toast} role="status">
      {text}
    </p>
  );
  show(view, seconds, true);
}

export function showErrorToast(text: string): void {
  showToast(text.trim() ? text : '网络错误');
}

/** A message with an icon that takes all touches for 2 s; what shall follow it runs 2.5 s after its start. */
export function showSuccessIconToast(text: string, then?: () => void): void {
  const view = (
    <div className={styles.toast} role="status">
      <svg viewBox="0 0 24 24" className={styles.icon} aria-hidden="true">
        <circle cx="12" cy="12" r="9.5" />
        <path d="m8.7 8.7 6.6 6.6m0-6.6-6.6 6.6" />
      </svg>
      {text}
    </div>
  );
  show(view, 2);
  if (then) setTimeout(then, 2500);
}

let successIsUp = false;

/** A dark square with a check mark. While one is up, the text of another is dropped, but not what follows it. */
export function showSuccessToast(text: string, seconds = 3, then?: () => void): void {
  if (then) setTimeout(then, seconds * 1000);
  if (successIsUp) return;
  successIsUp = true;
  const remove = overlays.insert({
    view: (
      <div className={styles.success} role="status">
        <LocalImage src={successIcon} width={100} height={100} />
        <p>{text}</p>
      </div>
    ),
  });
  setTimeout(() => {
    remove();
    successIsUp = false;
  }, seconds * 1000);
}
