import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';

/** Simulates the carrier of the phone's SIM card. Its number is always 13800000001. */
export function carrier({ api, app }: Platform) {
  const tokens = new Map<unknown, string>();
  const confirmed = new Set<unknown>();

  app.post('/platform/carrier/tokens', (c) => {
    const token = crypto.randomUUID();
    tokens.set(token, '13800000001');
    return c.text(token);
  });

  api.withoutLogin.post('/getTeleNumber', ({ body }) => {
    const phone = tokens.get(body.loginToken);
    if (!phone) throw new ApiError('本机号码获取失败');
    tokens.delete(body.loginToken);
    confirmed.add(phone);
    return phone;
  });

  return {
    /** Throws if the number wasn't just confirmed by its own SIM card. */
    checkNumber(phone: unknown) {
      if (!confirmed.delete(phone)) throw new ApiError('本机号码验证已失效');
    },
  };
}
