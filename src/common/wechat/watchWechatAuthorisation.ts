import { environment } from '#common/environment.ts';
import { settings } from '#common/settings.ts';
import type { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { showResultToast } from '#kv_component_library/overlays/toast.tsx';
import { findWechat } from '#native/wechat.ts';

/** Calls `onCode` with WeChat's code when the user has shared their identity with the app. */
export async function watchWechatAuthorisation(
  lifetime: Lifetime,
  onCode: (code: string) => void,
): Promise<void> {
  const wechat = await connect();
  const listener = await wechat?.addListener('authorisation', ({ errorCode, code }) => {
    if (errorCode === 0 && code) onCode(code);
    if (errorCode === -4) showResultToast('用户拒绝授权');
    if (errorCode === -2) showResultToast('用户取消授权');
  });
  if (listener) lifetime.onDispose(() => void listener.remove());
}

async function connect() {
  const wechat = await findWechat();
  // WeChat returns to the app through this URL.
  await wechat?.registerApp({
    appId: settings.wechatId,
    universalLink: `${environment.webHost}/app6path/`,
  });
  if (wechat || import.meta.env.VITE_ENVIRONMENT !== '3') return wechat;
  return (await import('./wechatMock.ts')).wechatMock;
}
