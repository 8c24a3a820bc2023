import { DomainName } from '#common/environment.ts';
import { postRequest } from '#common/request/request.ts';
import { settings } from '#common/settings.ts';
import type { SmsType } from './sendSmsCode.ts';

/**
 * Checks whether this code was sent to the phone for this purpose. If not, the response's message gives the
 * reason.
 */
export const checkSmsCode = (telephone: string, code: string, businessType: SmsType) =>
  postRequest(
    '/v1/sms/checkCode',
    { telephone, appId: settings.businessAppId, code, businessType },
    { service: DomainName.businessCenter, success: 0, isPartOfChange: true },
  );
