import { reaction, when } from 'mobx';
import { DomainName, environment } from '#common/environment.ts';
import { logException } from '#common/logging/logException.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { isLoggedIn } from '#common/session/loginState.ts';
import { settings } from '#common/settings.ts';
import { showChoiceDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { untilRetry } from '#kv_component_library/state/untilRetry.ts';
import { findMessagingService } from '#kv_tencent_im_sdk/findMessagingService.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { isRefusal, type MessagingService, RefusalCode } from '#kv_tencent_im_sdk/MessagingService.ts';
import { watchAppState } from '#native/appState.ts';
import { countNotices } from './countNotices.ts';
import { imUserTag } from './imUserTag.ts';
import { dropSignature, requestSignature, storedSignature } from './signatures.ts';

/**
 * From now on messaging begins and ends with the app's login, whichever way that does. Nobody waits for it: without
 * it, the app does all else.
 */
export async function followLogin(): Promise<void> {
  const service = await findMessagingService(environment.baseUrls[DomainName.im]);
  if (!service) return;
  countNotices();
  void watchAppState((inBackground) => {
    if (!inBackground) void service.clearNotifications();
  });

  let login = new AbortController();
  /** One user after the other: the service knows one at a time. */
  let turn = Promise.resolve();
  reaction(
    () => isLoggedIn() && currentAccount().bizAccountId,
    (user) => {
      login.abort();
      login = new AbortController();
      const { signal } = login;
      const left = messaging.signOut().catch(logException);
      turn = turn.then(() => left).then(() => (user ? staySignedIn(service, signal) : undefined));
    },
    { fireImmediately: true },
  );
}

/** Tries until it succeeds or the login is over, and again when the service doesn't take the signature any more. */
async function staySignedIn(service: MessagingService, login: AbortSignal): Promise<void> {
  let pause = 1000;
  while (!login.aborted) {
    try {
      if (!(await signIn(service, login))) return;
      pause = 1000;
      await when(() => !messaging.userId, { signal: login });
    } catch (error) {
      if (login.aborted) break;
      logException(error);
      await untilRetry(pause, login);
      pause = Math.min(2 * pause, 60_000);
    }
  }
  // What was on its way may have arrived after the logout.
  await messaging.signOut().catch(logException);
}

/** Answers false when the user has given up. Fails when the service can't be reached. */
async function signIn(service: MessagingService, login: AbortSignal): Promise<boolean> {
  const isNew = !storedSignature();
  // The next user needn't wait for the answer to this one.
  if (isNew) await Promise.race([requestSignature(), endOf(login)]);
  try {
    await messaging.signIn(service, {
      appId: settings.imAppId,
      userId: imUserTag(),
      signature: storedSignature(),
    });
    return true;
  } catch (error) {
    login.throwIfAborted();
    if (!isRefusal(error, RefusalCode.signature)) throw error;
    await dropSignature();
    // That of an earlier start may only have been too old.
    return (!isNew || (await askToRetry(login))) && signIn(service, login);
  }
}

async function askToRetry(login: AbortSignal): Promise<boolean> {
  let answer: number | undefined;
  do {
    answer = await showChoiceDialog(appNavigator, {
      title: '超时了',
      message: '连接IM服务器超时，可能是网络或服务器故障，是否重试？',
      labels: ['取消', '重试'],
    });
    // A page that gives way to the next one, as after signing in, takes the question along.
  } while (answer === undefined && !login.aborted);
  return answer === 1;
}

const endOf = (login: AbortSignal) =>
  new Promise<never>((_, reject) => login.addEventListener('abort', reject));
