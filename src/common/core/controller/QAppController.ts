import { makeAutoObservable } from 'mobx';
import { watchAppState } from '#native/appState.ts';

/** What concerns the whole app for as long as it runs. */
export class QAppController {
  inBackground = false;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
    void watchAppState(this.onAppLifecycle);
  }

  onAppLifecycle(inBackground: boolean): void {
    this.inBackground = inBackground;
  }
}
