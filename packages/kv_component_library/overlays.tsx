import { makeAutoObservable, observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { Fragment, type ReactNode } from 'react';

/** What lies above all pages and dialogs: toasts, the loading box, the update dialog. */
class Overlays {
  readonly entries = observable.array<{ key: number; view: ReactNode }>([], { deep: false });
  #count = 0;

  constructor() {
    makeAutoObservable(this, { entries: false });
  }

  /** Answers how to take the view away again. */
  insert(view: ReactNode): () => void {
    const entry = { key: ++this.#count, view };
    this.entries.push(entry);
    return () => {
      this.entries.remove(entry);
    };
  }
}

export const overlays = new Overlays();

export const OverlaysView = observer(function OverlaysView() {
  return overlays.entries.map(({ key, view }) => <Fragment key={key}>{view}</Fragment>);
});
