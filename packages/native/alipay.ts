import { findPlugin } from './platform.ts';

/** The Alipay app on the same phone. */
export interface Alipay {
  /** Asks its user to let the platform know who they are there; `authInfo` is the platform's signed question. */
  auth(options: { authInfo: string }): Promise<AlipayResult>;
}

/** As Alipay's SDK gives it, without any of it where there was none. */
interface AlipayResult {
  /** "9000" answered, "6001" cancelled; anything else is a failure. */
  resultStatus?: string;
  /** Alipay's words on a failure, for the user. */
  memo?: string;
  /** Written like the query of an address. Who knows its `auth_code` can ask Alipay for the user's id. */
  result?: string;
}

/** Undefined where the app comes without Alipay's SDK. */
export const findAlipay = () => findPlugin<Alipay>('Alipay');
