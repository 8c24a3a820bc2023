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

/** ms for which a user who wants to try again sees at most that it runs: messaging holds nobody up. */
const loadingBoxMs = 5000;

/**
 * From now on messaging begins and ends with the app's login, whichever way that does. Nobody waits for it: without
 * it, the app does all else.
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
  /** One user after the other: the service knows one at a time. */
  let lastLogin = Promise.resolve();
  reaction(
    () => isLoggedIn() && currentAccount().bizAccountId,
    (user) => {
      login.abort();
      login = new AbortController();
      const { signal } = login;
      const signedOut = messaging.signOut().catch(logException);
      // What they write meanwhile is theirs, and goes out as soon as the service lets them in.
      if (user) messaging.userId = imUserTag();
      lastLogin = lastLogin.then(() => signedOut).then(() => (user ? maintainLogin(signal) : undefined));
    },
    { fireImmediately: true },
  );
}

/** Tries until it succeeds or the login is over, and again when the service doesn't take the signature any more. */
async function maintainLogin(login: AbortSignal): Promise<void> {
  let delayMs = 1000;
  /** Who has said no once isn't asked again; it comes back all the same as soon as it can. */
  let mayAskUser = true;
  /** Until then the user, who has just asked for it, sees that it runs. Not by the phone's clock, which can be set. */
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
  // What was on its way may have arrived after the logout.
  await messaging.signOut().catch(logException);
}

/** Fails when the service can't be reached, or refuses a signature that it has just given. */
async function signIn(login: AbortSignal, showLoadingUntil: number): Promise<void> {
  const isNew = !storedSignature();
  // The next user needn't wait for the answer to this one.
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
    // That of an earlier start may only have been too old.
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
    // A page that gives way to the next one, as after signing in, takes the question along.
  } while (choice === undefined && !login.aborted);
  return choice === 1;
}

const endOf = (login: AbortSignal) =>
  new Promise<never>((_, reject) => login.addEventListener('abort', reject));
