import { configure, reaction, when } from 'mobx';
import { createRoot } from 'react-dom/client';
import { QAppController } from '#common/core/controller/QAppController.ts';
import { ensureReloadable } from '#common/ensureReloadable.ts';
import { DomainName, environment } from '#common/environment.ts';
import { appLog } from '#common/logging/appLog.ts';
import { reportError, reportUncaughtErrors } from '#common/logging/reportError.ts';
import { openPreferences } from '#common/preferences.ts';
import { HttpClient } from '#common/request/HttpClient.ts';
import { acceptedPrivacy, isLoggedIn } from '#common/session/loginState.ts';
import { settings } from '#common/settings.ts';
import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { startAutoRefetch } from '#kv_component_library/navigation/invalidation.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { PageName } from '#kv_component_library/navigation/Pages.ts';
import { showLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { setInBackground } from '#kv_component_library/state/appState.ts';
import { failures } from '#kv_component_library/state/failures.ts';
import { watchAppState } from '#native/appState.ts';
import { receiveBackPresses } from '#native/backPresses.ts';
import { type Connection, watchConnectivity } from '#native/network.ts';
import { clearTemporaryFiles } from '#native/phoneFile.ts';
import { prepareScreen } from '#native/screen.ts';
import { watchOtherTabs } from '#native/storage.ts';
import { App } from './App.tsx';
import { loadFirstFonts } from './fonts.ts';
import { preloadPages } from './preloadPages.ts';
import { routeTable } from './routes.ts';
import { fetchStartPage, openFirstPage } from './splash/SplashController.ts';

/** From the first script to the splash page, in the order in which things need each other. */
export async function start(): Promise<void> {
  reportUncaughtErrors();
  if (!('inert' in document.body && 'timeout' in AbortSignal)) await import('./olderBrowsers.ts');
  // Controllers assign to their fields after an `await` too; the renders are gathered.
  configure({ enforceActions: 'never' });
  appLog(`ENV = ${settings.environment}`);
  appLog(`baseUrl => ${environment.baseUrls[DomainName.base]}`);

  const fonts = loadFirstFonts();
  prepareScreen();
  await openPreferences();
  if (isLoggedIn()) void prepareHome();

  appNavigator.registerController(new QAppController());
  appNavigator.onMissingPage = offerRestart;
  appNavigator.onError = reportError;
  appNavigator.showLoading = showLoading;
  appNavigator.register(routeTable);
  const page = pageInAddress();
  await (page ? appNavigator.replaceAll(page) : openFirstPage());
  // Nothing shows before the fonts are there (or have failed): no page in another font. An early answer can already
  // open a page of its own, the notice of maintenance.
  await fonts;
  createRoot(document.getElementById('root') as HTMLElement).render(<App />);

  const setDepth = await receiveBackPresses(appNavigator.back);
  reaction(() => appNavigator.stack.length, setDepth, { fireImmediately: true });

  let last: Connection | undefined;
  // It tells the connection now and after each change.
  watchConnectivity((connection) => {
    if (connection !== 'none') failures.retryNetworkErrors();
    // One that has just come may not carry yet, and what was asked over the last one fails only now.
    if (connection !== 'none' && last && connection !== last) setTimeout(failures.retryNetworkErrors, 2000);
    last = connection;
  });
  startAutoRefetch();
  watchAppState(setInBackground);
  watchAppState((inBackground) => inBackground || failures.retryNetworkErrors());
  // Another tab has signed in or out: this one must not go on in the old name.
  watchOtherTabs('_mainAccount', () => location.reload());

  void preloadPages();
  void startMessaging();
  void clearTemporaryFiles();
}

/** Who opens the app each morning wants today's figures: what they need comes while the app begins. */
async function prepareHome(): Promise<void> {
  void fetchStartPage.prefetch();
  try {
    const { prefetchHome } = await import('#pages/home/api.ts');
    prefetchHome();
    await routeTable['/main']();
  } catch {
    // Who comes to the page is told.
  }
}

/** Its code comes when somebody is signed in and the first pages have what they asked for. */
async function startMessaging(): Promise<void> {
  await when(() => acceptedPrivacy.read() && isLoggedIn());
  await HttpClient.whenIdle();
  const { syncMessagingLogin } = await import('#common/messaging/syncMessagingLogin.ts');
  await syncMessagingLogin();
}

/** Browsers never ask again for code that failed to load once: only a new start helps. */
async function offerRestart(page: string, error?: unknown): Promise<void> {
  appLog(`no page ${page} ${error ?? ''}`);
  if (!error) return;
  // From any page but the splash the user can also go on where they are.
  const showClose = appNavigator.currentPage?.name !== '/splash';
  const options = { message: '网络错误', confirmText: '重新加载', showClose };
  while ((await showActionDialog(appNavigator, options)) === 'confirmed') {
    if (ensureReloadable()) return location.reload();
  }
}

/** In development the address can name any page: /#/samples. */
function pageInAddress(): PageName | undefined {
  return settings.environment === 3 ? (location.hash.slice(1) as PageName) : undefined;
}
