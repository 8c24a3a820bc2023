import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';

/** Simulates WeChat, which tells the platform who has shared their identity with the app. */
export function wechat({ app }: Platform) {
  const openIds = new Map<unknown, string>();

  app.post('/platform/wechat/codes/:user', (c) => {
    const code = crypto.randomUUID();
    openIds.set(code, `openid-${c.req.param('user')}`);
    return c.text(code);
  });

  return {
    /** Returns the WeChat account for a code. */
    openIdOf(jsCode: unknown) {
      const openId = openIds.get(jsCode);
      if (!openId) throw new ApiError('微信授权已失效');
      return openId;
    },
    isOpenId: (value: unknown): value is string => [...openIds.values()].includes(value as string),
  };
}
