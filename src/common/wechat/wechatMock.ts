import type { Wechat, WechatAuthorisation } from '#native/wechat.ts';

/**
 * Plays WeChat in development. Its answers come from the browser's console or from a test; the local platform
 * gives a code for each WeChat user that one thinks of:
 *
 *     const code = await (await fetch('/platform/wechat/codes/anybody', { method: 'POST' })).text();
 *     dispatchEvent(new CustomEvent('wechat', { detail: { errorCode: 0, code } }));
 */
export const wechatMock: Wechat = {
  async registerApp() {},
  async addListener(_event, listener) {
    const listening = new AbortController();
    const notify = (event: Event) => {
      // Shows the sender that somebody has listened.
      event.preventDefault();
      listener((event as CustomEvent<WechatAuthorisation>).detail);
    };
    addEventListener('wechat', notify, listening);
    return { remove: async () => listening.abort() };
  },
};
