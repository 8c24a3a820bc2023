import { findPlugin } from './platform.ts';

/** Plugin that connects to the Alipay app on the same phone. */
export interface Alipay {
  /**
   * Opens Alipay and asks the user to share their identity with the platform. `authInfo` is a request signed
   * by the platform.
   */
  auth(options: { authInfo: string }): Promise<AlipayResult>;
}

/** Result of Alipay's SDK. All fields are missing if there was no result. */
interface AlipayResult {
  /** "9000" means success, "6001" cancelled by the user. Everything else is an error. */
  resultStatus?: string;
  /** Alipay's error message for the user. */
  memo?: string;
  /** Formatted like URL parameters. Its `auth_code` allows to request the user's id from Alipay. */
  result?: string;
}

/** Returns undefined if the app was built without Alipay's SDK. */
export const findAlipay = () => findPlugin<Alipay>('Alipay');
