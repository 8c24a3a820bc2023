import { findPlugin } from './platform.ts';

/**
 * Plugin for the carrier's one-tap login. The carrier knows the number of the phone's SIM card, and shows its
 * own page on which the user allows the app to get this number. All times are in ms. Settings that are the
 * same for every call are described in the comments, and the plugin has to apply them.
 */
export interface OneTapLogin {
  /**
   * The plugin turns the SDK's debug mode off, and its data collection and its Wi-Fi switch on. With the
   * latter, it contacts the carrier over the mobile network even if the phone uses Wi-Fi.
   */
  setUp(options: { appKey: string; channel: string; timeout: number }): Promise<OneTapEvent>;
  /** Whether one-tap login works on this phone with the current network. */
  isAvailable(): Promise<{ result: boolean }>;
  /**
   * Prefetches the number, so that the page opens faster. The SDK's fallback to an SMS code must be off,
   * because the app has its own.
   */
  fetchNumber(options: { timeout: number }): Promise<OneTapEvent>;
  forgetNumber(): Promise<void>;
  /** Shows the page on top of the app. Resolves when the page has closed, which it does by itself after a result. */
  openPage(page: OneTapPage): Promise<OneTapEvent>;
  closePage(): Promise<void>;
}

/**
 * Content of the carrier's page. The page rotates with the phone. Sizes are units of a 750 × 1624 screen, except
 * where px is given:
 *
 * | element | top | size | style |
 * | --- | --- | --- | --- |
 * | navigation bar | | | white, without a title; dark status bar icons |
 * | logo `login_slogan` | 130 | 430 × 70 | on the picture `login_bg` |
 * | masked number | 250 | text 50 | bold, #111A34 |
 * | the carrier's name | 300 + 40 px | text 12 | #6E6E6E |
 * | button | 450 + 40 px | screen − 138 × 96 | text 38, bold, white, on `login_btn_bg` in each state |
 * | two links | 610 + 30 px | text 26 | #606972, 48 from the left and right edges |
 * | a single link | 610 + 30 px | text 38 | #0486FE, centred |
 * | consent | the SDK's default | text 30 | centred, agreements as 《…》 in #177FF3; its checkbox is ticked and hidden |
 *
 * Agreements open in a page of the SDK with a white bar; its title has the size 38 and the colour #1D2023. With a
 * consent, the page moves in from the bottom on Android and fades in on iOS. Without one, it uses the SDK's default.
 */
export interface OneTapPage {
  button: string;
  /** Buttons for other ways to log in. A tap closes the page. */
  links: readonly string[];
  /** The agreements that the user accepts by tapping the button. */
  consent?: { before: string; after: string; agreements: readonly { title: string; url: string }[] };
  timeout: number;
}

export interface OneTapEvent {
  code: number;
  /** If `code` is `allowed`, a token with which the phone number can be requested once. */
  message?: string;
  /** The link that was tapped. */
  link?: string;
}

export const OneTapCode = {
  setUp: 8000,
  numberFetched: 7000,
  allowed: 6000,
  cancelled: 6002,
  numberOutdated: 6006,
  notACustomer: 4033,
  tryAgain: 2002,
} as const;

/** Returns undefined if the app was built without the carrier's SDK. */
export const findOneTapLogin = () => findPlugin<OneTapLogin>('OneTapLogin');
