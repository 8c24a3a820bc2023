import { findPlugin } from './platform.ts';

/**
 * The carrier's one-tap login: it knows the number of the phone's own SIM card, and shows a page of its own on
 * which the user lets the app have it. All times in ms. What stands in the comments is the same for every call, and
 * the plugin's to set.
 */
export interface OneTapLogin {
  /**
   * With the SDK's debug mode off, its data collection allowed, and its Wi-Fi switch on: on Wi-Fi, it asks the
   * carrier by way of the mobile network.
   */
  setUp(options: { appKey: string; channel: string; timeout: number }): Promise<OneTapEvent>;
  /** Whether this phone can do it on the present network. */
  isAvailable(): Promise<{ result: boolean }>;
  /** Lets the page come at once later. Without the SDK's fallback to an SMS: that is the app's own way. */
  fetchNumber(options: { timeout: number }): Promise<OneTapEvent>;
  forgetNumber(): Promise<void>;
  /** Shows the page over the app and answers when it has closed, which it does by itself after a result. */
  openPage(page: OneTapPage): Promise<OneTapEvent>;
  closePage(): Promise<void>;
}

/**
 * The page turns with the phone. Measures are units of a 750 × 1624 screen, or px of the phone where that is said:
 *
 * | what | top | size | look |
 * | --- | --- | --- | --- |
 * | navigation bar | | | white, without a title; dark signs in the status bar |
 * | logo `login_slogan` | 130 | 430 × 70 | on the picture `login_bg` |
 * | masked number | 250 | text 50 | bold, #111A34 |
 * | the carrier's name | 300 + 40 px | text 12 | #6E6E6E |
 * | button | 450 + 40 px | screen − 138 × 96 | text 38, bold, white, on `login_btn_bg` in each state |
 * | two links | 610 + 30 px | text 26 | #606972, 48 from the left and from the right edge |
 * | a single link | 610 + 30 px | text 38 | #0486FE, centred |
 * | consent | the SDK's place | text 30 | centred, agreements as 《…》 in #177FF3; its box is ticked and hidden |
 *
 * An agreement opens in a page of the SDK with a white bar, its title 38 in #1D2023. With a consent, the page comes
 * up from the bottom on Android and fades in on iOS; without, it comes as the SDK likes.
 */
export interface OneTapPage {
  button: string;
  /** Lead to other ways; a tap closes the page. */
  links: readonly string[];
  /** To what the button agrees, and what the user can read of it. */
  consent?: { before: string; after: string; agreements: readonly { title: string; url: string }[] };
  timeout: number;
}

export interface OneTapEvent {
  code: number;
  /** After `allowed` the token, good for asking once for the number. */
  message?: string;
  /** The tapped link. */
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

/** Undefined where the app comes without the carrier's SDK. */
export const findOneTapLogin = () => findPlugin<OneTapLogin>('OneTapLogin');
