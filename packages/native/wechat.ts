import { findPlugin } from './platform.ts';

/** Plugin that connects to the WeChat app on the same phone. */
export interface Wechat {
  registerApp(options: { appId: string; universalLink: string }): Promise<void>;
  /**
   * Reports the result when WeChat has asked the user to share their identity with this app. The plugin must send a
   * random `state` with its request to WeChat, and ignore results without it. Otherwise, another app could send the
   * code of a stranger's WeChat account. The user would then be logged in to the stranger's account, or that WeChat
   * account would be bound to the user's.
   */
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
