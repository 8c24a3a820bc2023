import { DomainName } from '#common/environment.ts';
import { postRequest } from '#common/request/request.ts';
import { settings } from '#common/settings.ts';
import type { SmsType } from './sendSmsCode.ts';

/** Asks whether this is the code that the phone got for that purpose; the answer's message says why not. */
export const checkSmsCode = (telephone: string, code: string, businessType: SmsType) =>
  postRequest(
    '/v1/sms/checkCode',
    { telephone, appId: settings.businessAppId, code, businessType },
    { service: DomainName.businessCenter, success: 0, isPartOfChange: true },
  );
