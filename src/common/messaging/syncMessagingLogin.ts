import { reaction, when } from 'mobx';
import { DomainName, environment } from '#common/environment.ts';
import { logException } from '#common/logging/logException.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { isLoggedIn } from '#common/session/loginState.ts';
import { settings } from '#common/settings.ts';
import { sleep } from '#common/sleep.ts';
import { showChoiceDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { waitForRetry } from '#kv_component_library/state/waitForRetry.ts';
import { findMessagingService } from '#kv_tencent_im_sdk/findMessagingService.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { isMessagingError, MessagingErrorCode } from '#kv_tencent_im_sdk/MessagingService.ts';
import { watchAppState } from '#native/appState.ts';
import { outbox } from '#vesmo_tencent_im_ui/outbox/Outbox.ts';
import { decodeResponses } from './decodeResponses.ts';
import { imUserTag } from './imUserTag.ts';
import { dropSignature, requestSignature, storedSignature } from './signatures.ts';
import { storeFile } from './storeFile.ts';
import { syncNoticeCount } from './syncNoticeCount.ts';

/**
 * Maximum time in ms for which the loading box is shown after the user has tapped "重试". The app can be used
 * without messaging.
 */
const loadingBoxMs = 5000;

/**
 * Logs in to the messaging service and out of it together with the app, from now on. The app doesn't wait for
 * this, because everything else works without messaging.
 */
export async function syncMessagingLogin(): Promise<void> {
  const service = await findMessagingService(environment.baseUrls[DomainName.im]);
  if (!service) return;
  await messaging.use(decodeResponses(service), storeFile);
  outbox.start();
  syncNoticeCount();
  watchAppState((inBackground) => {
    if (!inBackground) void service.clearNotifications();
  });

  let login = new AbortController();
  /** Logins run one after the other, because the service supports one user at a time. */
  let lastLogin = Promise.resolve();
  reaction(
    () => isLoggedIn() && currentAccount().bizAccountId,
    (user) => {
      login.abort();
      login = new AbortController();
      const { signal } = login;
      const signedOut = messaging.signOut().catch(logException);
      // Messages written before the login are kept for this user and sent afterwards.
      if (user) messaging.userId = imUserTag();
      lastLogin = lastLogin.then(() => signedOut).then(() => (user ? maintainLogin(signal) : undefined));
    },
    { fireImmediately: true },
  );
}

/**
 * Retries until the login succeeds or the user logs out of the app. Logs in again if the service no longer
 * accepts the signature.
 */
async function maintainLogin(login: AbortSignal): Promise<void> {
  let delayMs = 1000;
  /**
   * Set to false if the user refuses to retry. They aren't asked again, but the app continues to retry in the
   * background.
   */
  let mayAskUser = true;
  /**
   * After the user has tapped "重试", the loading box is shown until this time. Uses `performance.now()`,
   * because the phone's clock can be changed.
   */
  let showLoadingUntil = 0;
  if (!login.aborted) messaging.userId = imUserTag();
  while (!login.aborted) {
    try {
      await signIn(login, showLoadingUntil);
      delayMs = 1000;
      await when(() => messaging.needsLogin, { signal: login });
    } catch (error) {
      if (login.aborted) break;
      logException(error);
      const isSignatureRejected = isMessagingError(error, MessagingErrorCode.signature);
      if (isSignatureRejected && mayAskUser) mayAskUser = await confirmRetry(login);
      if (isSignatureRejected && mayAskUser) {
        showLoadingUntil = performance.now() + loadingBoxMs;
        continue;
      }
      await waitForRetry(delayMs, login);
      delayMs = Math.min(2 * delayMs, 60_000);
    }
  }
  // A login that was in flight may have succeeded after the logout.
  await messaging.signOut().catch(logException);
}

/** Throws if the service can't be reached or rejects a signature that it has just issued. */
async function signIn(login: AbortSignal, showLoadingUntil: number): Promise<void> {
  const isNew = !storedSignature();
  // If the user logs out, the next one needn't wait for this response.
  if (isNew) await Promise.race([requestSignature(), endOf(login)]);
  try {
    const signingIn = messaging.signIn({
      appId: settings.imAppId,
      userId: imUserTag(),
      signature: storedSignature(),
    });
    const remainingMs = showLoadingUntil - performance.now();
    if (remainingMs > 0)
      void runWithLoading(() => Promise.race([signingIn.catch(() => {}), sleep(remainingMs)]));
    await signingIn;
  } catch (error) {
    login.throwIfAborted();
    if (!isMessagingError(error, MessagingErrorCode.signature)) throw error;
    await dropSignature();
    if (isNew) throw error;
    // A signature from an earlier start may just have expired. Try again with a new one.
    await signIn(login, showLoadingUntil);
  }
}

async function confirmRetry(login: AbortSignal): Promise<boolean> {
  let choice: number | undefined;
  do {
    choice = await showChoiceDialog(appNavigator, {
      title: '超时了',
      message: '连接IM服务器超时，可能是网络或服务器故障，是否重试？',
      labels: ['取消', '重试'],
    });
    // If the page below closes, for example after signing in, the dialog closes without a choice. Show it
    // again on the next page.
  } while (choice === undefined && !login.aborted);
  return choice === 1;
}

const endOf = (login: AbortSignal) =>
  new Promise<never>((_, reject) => login.addEventListener('abort', reject));
