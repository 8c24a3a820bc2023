import { textStyle } from '#kv_ui/textStyle.ts';
import { overlays } from './overlays.tsx';
import styles from './snackBar.module.css';

let endSnackBar = () => {};

/** Shows a message in a dark bar at the bottom. It replaces the previous one. */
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

/**
 * Explains at the top of the screen why the app needs a permission, while the system asks for it. If a banner
 * is already shown, that one stays.
 */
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
    // Reverse from the current position, because the user may have answered before the banner was fully
    // visible.
    slide.onfinish = remove;
    slide.reverse();
  };
}

export function hidePermissionBanner(): void {
  endBanner?.();
  endBanner = undefined;
}
