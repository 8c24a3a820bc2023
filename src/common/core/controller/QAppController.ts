import { makeAutoObservable } from 'mobx';
import { isLoggedIn } from '#common/session/loginState.ts';
import { watchAppState } from '#native/appState.ts';

/** What concerns the whole app for as long as it runs. */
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

/** Its code comes with the main page: the first pages don't need it. */
async function checkForUpdate(): Promise<void> {
  const { appUpdate } = await import('#common/update/AppUpdateController.tsx');
  await appUpdate.checkForUpdate();
}
