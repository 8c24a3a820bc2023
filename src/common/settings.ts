/** Settings that are fixed when the app is built. The values come from .env. */
export interface Settings {
  /** 1 = production, 2 = test, 3 = development, 4 = pre-release. */
  readonly environment: 1 | 2 | 3 | 4;
  readonly version: string;
  readonly hosts: Readonly<Record<Host, string>>;
  /** URL of a map tile with {x}, {y} and {z}. */
  readonly mapTiles: string;
  readonly businessAppId: string;
  readonly userAppId: string;
  readonly scenesId: string;
  readonly bizRoleId: string;
  readonly tenantId: number;
  readonly scope: number;
  readonly crashReportId: string;
  readonly hotline: string;
  readonly icpNumber: string;
  readonly icpQueryUrl: string;
  readonly oneTapKey: string;
  readonly wechatId: string;
  readonly imAppId: number;
  /** The messaging ids of this app's users end with this text. */
  readonly imUserSuffix: string;
  readonly customerServiceImAccountId: string;
  readonly reviewAccount: string;
  readonly webFolder: string;
}

/** The servers behind the services. Several services can share one. */
export type Host =
  | 'freight'
  | 'api'
  | 'integration'
  | 'user'
  | 'config'
  | 'bff'
  | 'data'
  | 'settlement'
  | 'mall'
  | 'saasUser'
  | 'im'
  | 'web'
  | 'map';

declare const __SETTINGS__: Settings;

export const settings: Settings = __SETTINGS__;
