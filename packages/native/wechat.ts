import { findPlugin } from './platform.ts';

/** Plugin that connects to the WeChat app on the same phone. */
export interface Wechat {
  registerApp(options: { appId: string; universalLink: string }): Promise<void>;
  /** Reports the result when WeChat has asked the user to share their identity with this app. */
  addListener(
    event: 'authorisation',
    listener: (result: WechatAuthorisation) => void,
  ): Promise<{ remove(): Promise<void> }>;
}

export interface WechatAuthorisation {
  /** 0 means allowed, -4 refused and -2 cancelled. */
  errorCode: number;
  /** Allows to request the user's id from WeChat. Only set if the user has allowed it. */
  code?: string;
}

/** Returns undefined if the app was built without WeChat's SDK. */
export const findWechat = () => findPlugin<Wechat>('Wechat');
