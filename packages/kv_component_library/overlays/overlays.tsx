import { makeAutoObservable, observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import styles from './overlays.module.css';

interface Overlay {
  view: ReactNode;
  /** Whether the app below stays usable. */
  letsTouchesThrough?: boolean;
}

/** Everything that is shown above all pages and dialogs: toasts, the loading box, the update dialog. */
class Overlays {
  readonly entries = observable.array<Overlay & { key: number }>([], { deep: false });
  #count = 0;

  constructor() {
    makeAutoObservable(this);
  }

  /** Shows the content in the middle of the screen. Returns a function that removes it. */
  insert(overlay: Overlay): () => void {
    const entry = { ...overlay, key: ++this.#count };
    this.entries.push(entry);
    return () => {
      this.entries.remove(entry);
    };
  }
}

export const overlays = new Overlays();

export const OverlaysView = observer(function OverlaysView() {
  return overlays.entries.map(({ key, view, letsTouchesThrough }) => (
    <div
      key={key}
      className={styles.layer}
      style={{ pointerEvents: letsTouchesThrough ? 'none' : undefined }}
    >
      {view}
    </div>
  ));
});
