import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import { fields } from '../services.ts';

/** SMS codes. A code is valid for one phone number and one purpose (`businessType`), and is always 123456. */
export function sms({ api }: Platform) {
  const sent = new Set<string>();
  const confirmed = new Set<string>();

  /** Throws if this code wasn't sent to this phone for this purpose. `smsInfo` is sent by the app. */
  function checkCode(smsInfo: unknown, telephone: unknown, businessType: unknown) {
    const info = fields(smsInfo);
    const fits = info.telephone === telephone && info.businessType === businessType;
    if (!fits || !sent.has(`${telephone} ${businessType}`) || info.code !== '123456') {
      throw new ApiError('验证码错误或已失效');
    }
  }

  api.withoutLogin.post('/v1/sms/sendVerificationCode', ({ body }) => {
    if (!isPhoneNumber(body.telephone)) throw new ApiError('请输入正确的手机号码');
    sent.add(`${body.telephone} ${body.businessType}`);
  });

  api.withoutLogin.post('/v1/sms/checkCode', ({ body }) => {
    checkCode(body, body.telephone, body.businessType);
    confirmed.add(`${body.telephone} ${body.businessType}`);
  });

  return {
    checkCode,
    /** For requests without a code: throws unless the phone's code for this purpose was checked just before. */
    requireCheck(telephone: string, businessType: string) {
      if (!confirmed.delete(`${telephone} ${businessType}`)) throw new ApiError('请先验证手机号');
    },
  };
}

export function isPhoneNumber(value: unknown): value is string {
  return typeof value === 'string' && /^1\d{10}$/.test(value);
}
