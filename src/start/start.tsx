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

/** Starts the app up to its first page. The order of the steps matters. */
export async function start(): Promise<void> {
  reportUncaughtErrors();
  if (!('inert' in document.body && 'timeout' in AbortSignal)) await import('./olderBrowsers.ts');
  // Turns off MobX's warning about changes outside of actions, because controllers also assign fields after
  // an `await`. Rendering is batched anyway.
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
  // Wait for the fonts (or their failure) before the first rendering, so that no page appears in another
  // font. The service may already have reported a maintenance by then, and its page is open.
  await fonts;
  createRoot(document.getElementById('root') as HTMLElement).render(<App />);

  const setDepth = await receiveBackPresses(appNavigator.back);
  reaction(() => appNavigator.stack.length, setDepth, { fireImmediately: true });

  let last: Connection | undefined;
  // Called now and after each change.
  watchConnectivity((connection) => {
    if (connection !== 'none') failures.retryNetworkErrors();
    // Retry once more after a delay, because a new connection may not work at once, and requests sent over
    // the old one fail only now.
    if (connection !== 'none' && last && connection !== last) setTimeout(failures.retryNetworkErrors, 2000);
    last = connection;
  });
  startAutoRefetch();
  watchAppState(setInBackground);
  watchAppState((inBackground) => inBackground || failures.retryNetworkErrors());
  // If another browser tab logs in or out, reload this one, so that it doesn't continue with the old account.
  watchOtherTabs('_mainAccount', () => location.reload());

  void preloadPages();
  void startMessaging();
  void clearTemporaryFiles();
}

/**
 * Loads the home page's code and data while the app starts, so that users see today's figures sooner each
 * morning.
 */
async function prepareHome(): Promise<void> {
  void fetchStartPage.prefetch();
  try {
    const { prefetchHome } = await import('#pages/home/api.ts');
    prefetchHome();
    await routeTable['/main']();
  } catch {
    // Ignore the error here: if the page can't be loaded, the user sees a message when they open it.
  }
}

/** Loads the code for messaging when the user is logged in and the first pages have loaded their data. */
async function startMessaging(): Promise<void> {
  await when(() => acceptedPrivacy.read() && isLoggedIn());
  await HttpClient.whenIdle();
  const { syncMessagingLogin } = await import('#common/messaging/syncMessagingLogin.ts');
  await syncMessagingLogin();
}

/** Offers to restart the app after a page's code failed to load, because browsers never retry that. */
async function offerRestart(page: string, error?: unknown): Promise<void> {
  appLog(`no page ${page} ${error ?? ''}`);
  if (!error) return;
  // Without a restart, the user can continue on any page except the splash page.
  const showClose = appNavigator.currentPage?.name !== '/splash';
  const options = { message: '网络错误', confirmText: '重新加载', showClose };
  while ((await showActionDialog(appNavigator, options)) === 'confirmed') {
    if (ensureReloadable()) return location.reload();
  }
}

/** In development, the URL can name the first page: /#/samples */
function pageInAddress(): PageName | undefined {
  return settings.environment === 3 ? (location.hash.slice(1) as PageName) : undefined;
}
