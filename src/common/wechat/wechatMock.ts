import type { Wechat, WechatAuthorisation } from '#native/wechat.ts';

/**
 * Replaces WeChat in development. Its responses come from the browser's console or from a test. The mock
 * backend creates a code for any name of a WeChat user:
 *
 *     const code = await (await fetch('/platform/wechat/codes/anybody', { method: 'POST' })).text();
 *     dispatchEvent(new CustomEvent('wechat', { detail: { errorCode: 0, code } }));
 */
export const wechatMock: Wechat = {
  async registerApp() {},
  async addListener(_event, listener) {
    const listening = new AbortController();
    const notify = (event: Event) => {
      // Tells the sender that a listener exists.
      event.preventDefault();
      listener((event as CustomEvent<WechatAuthorisation>).detail);
    };
    addEventListener('wechat', notify, listening);
    return { remove: async () => listening.abort() };
  },
};
