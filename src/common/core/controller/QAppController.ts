import { makeAutoObservable } from 'mobx';
import { isLoggedIn } from '#common/session/loginState.ts';
import { watchAppState } from '#native/appState.ts';

/** App-wide state that exists as long as the app runs. */
export class QAppController {
  inBackground = false;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
    watchAppState(this.onAppLifecycle);
  }

  onAppLifecycle(inBackground: boolean): void {
    this.inBackground = inBackground;
    if (!inBackground && isLoggedIn()) void checkForUpdate();
  }
}

/** Imported here, because the first pages don't need this code. It is loaded with the main page. */
async function checkForUpdate(): Promise<void> {
  const { appUpdate } = await import('#common/update/AppUpdateController.tsx');
  await appUpdate.checkForUpdate();
}
