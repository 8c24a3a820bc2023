import logo from '#assets/images/logo.svg';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import styles from './LoadingOverlay.module.css';
import { overlays } from './overlays.tsx';

/** The box that covers the screen while something runs. There is one for the whole app. */
class LoadingOverlay {
  #end: (() => void) | undefined;

  /** Does nothing while it is up: the first text stays. */
  show(text = ''): void {
    if (this.#end) return;
    const remove = overlays.insert({
      view: (
        <div className={styles.box} role="status" aria-label={text || '加载中'}>
          <LocalImage src={logo} width={88} height={88} />
          {text && <p className={styles.text}>{text}</p>}
        </div>
      ),
    });
    // A back press takes the box away and leaves the page below where it is.
    const release = appNavigator.interceptBack(() => this.hide());
    this.#end = () => {
      remove();
      release();
    };
  }

  hide(): void {
    this.#end?.();
    this.#end = undefined;
  }
}

export const loadingOverlay = new LoadingOverlay();

/** Runs the action under the loading box, which goes whether the action succeeds or fails. */
export async function runWithLoading<T>(action: () => Promise<T>, text?: string): Promise<T> {
  loadingOverlay.show(text);
  try {
    return await action();
  } finally {
    loadingOverlay.hide();
  }
}
