import { textStyle } from '#kv_ui/textStyle.ts';
import { overlays } from './overlays.tsx';
import styles from './snackBar.module.css';

let endSnackBar = () => {};

/** A dark bar with a message at the bottom; a newer one takes its place. */
export function showSnackBar(text: string, seconds = 4): void {
  endSnackBar();
  const remove = overlays.insert({
    view: (
      <p className={styles.bar} role="status">
        {text}
      </p>
    ),
    letsTouchesThrough: true,
  });
  const timer = setTimeout(remove, seconds * 1000);
  endSnackBar = () => {
    clearTimeout(timer);
    remove();
  };
}

let endBanner: (() => void) | undefined;

/** Explains at the top why the app needs what the system asks for at this moment. While one is up it stays. */
export function showPermissionBanner(text: string, title: string): void {
  if (endBanner) return;
  let slide: Animation | undefined;
  const remove = overlays.insert({
    view: (
      <div
        ref={(element) => {
          slide = element?.animate([{ transform: 'translateY(-150%)' }, { transform: 'none' }], {
            duration: 1000,
            easing: 'ease-out',
            fill: 'both',
          });
        }}
        className={styles.banner}
        role="status"
      >
        <h2 style={textStyle('white32Semibold')}>{title}</h2>
        <p style={textStyle('white28Medium')}>{text}</p>
      </div>
    ),
    letsTouchesThrough: true,
  });
  const timer = setTimeout(hidePermissionBanner, 600_000);
  endBanner = () => {
    clearTimeout(timer);
    if (!slide?.currentTime) return remove();
    // From wherever it is: the system may have answered at once.
    slide.onfinish = remove;
    slide.reverse();
  };
}

export function hidePermissionBanner(): void {
  endBanner?.();
  endBanner = undefined;
}
