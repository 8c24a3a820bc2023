import { findPlugin } from './platform.ts';

/** The WeChat app on the same phone. */
export interface Wechat {
  registerApp(options: { appId: string; universalLink: string }): Promise<void>;
  /** Tells how the user has answered when asked to let this app know who they are. */
  addListener(
    event: 'authorisation',
    listener: (result: WechatAuthorisation) => void,
  ): Promise<{ remove(): Promise<void> }>;
}

export interface WechatAuthorisation {
  /** 0 allowed, -4 refused, -2 cancelled. */
  errorCode: number;
  /** Who knows it can ask WeChat for the user's id; only when allowed. */
  code?: string;
}

/** Undefined where the app comes without WeChat's SDK. */
export const findWechat = () => findPlugin<Wechat>('Wechat');
