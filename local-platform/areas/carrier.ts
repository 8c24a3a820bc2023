import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';

/** Plays the carrier of the phone's SIM card, whose number is always 13800000001. */
export function carrier({ api, app }: Platform) {
  const tokens = new Map<unknown, string>();
  const confirmed = new Set<unknown>();

  app.post('/platform/carrier/tokens', (c) => {
    const token = crypto.randomUUID();
    tokens.set(token, '13800000001');
    return c.text(token);
  });

  api.withoutLogin.post('/getTeleNumber', 0, ({ body }) => {
    const phone = tokens.get(body.loginToken);
    if (!phone) throw new ApiError('本机号码获取失败');
    tokens.delete(body.loginToken);
    confirmed.add(phone);
    return phone;
  });

  return {
    /** Refuses a number that didn't come from its own SIM card just now. */
    checkNumber(phone: unknown) {
      if (!confirmed.delete(phone)) throw new ApiError('本机号码验证已失效');
    },
  };
}
