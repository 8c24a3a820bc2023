import { configure, reaction } from 'mobx';
import { createRoot } from 'react-dom/client';
import { QAppController } from '#common/core/controller/QAppController.ts';
import { environment } from '#common/environment.ts';
import { appLog } from '#common/logging/appLog.ts';
import { openPreferences } from '#common/preferences.ts';
import { settings } from '#common/settings.ts';
import { appNavigator } from '#kv_component_library/Navigator.ts';
import { showErrorToast } from '#kv_component_library/toast.tsx';
import { receiveBackPresses } from '#native/backPresses.ts';
import { prepareScreen } from '#native/screen.ts';
import { App } from './App.tsx';
import { loadFirstFonts, loadOtherFonts } from './fonts.ts';
import { reportUncaughtErrors } from './reportUncaughtErrors.ts';
import { routeTable } from './routes.ts';

/** From the first script to the splash page, in the order in which things need each other. */
export async function start(): Promise<void> {
  reportUncaughtErrors();
  // Controllers assign to their fields after an `await` too; React gathers the renders.
  configure({ enforceActions: 'never' });
  appLog(`ENV = ${settings.environment}`);
  appLog(`baseUrl => ${environment.baseUrls['DomainName.base']}`);

  // Nothing shows before the fonts are there (or have failed): no page in another font.
  await Promise.all([openPreferences(), loadFirstFonts()]);

  appNavigator.keep(new QAppController());
  appNavigator.onMissingPage = (name, error) => {
    appLog(`no page ${name} ${error ?? ''}`);
    if (error) showErrorToast('');
  };
  appNavigator.register(routeTable);
  await appNavigator.replaceAll(firstPage());
  createRoot(document.getElementById('root') as HTMLElement).render(<App />);
  void prepareScreen();

  const setDepth = await receiveBackPresses(appNavigator.back);
  reaction(() => appNavigator.stack.length, setDepth, { fireImmediately: true });

  // What the first pages don't need comes when they stand.
  setTimeout(() => {
    loadOtherFonts();
    void appNavigator.fetchAhead();
  }, 1000);
}

/** In development the address can name any page: /#/samples. */
const firstPage = () => (settings.environment === 3 && location.hash.slice(1)) || '/splash';
