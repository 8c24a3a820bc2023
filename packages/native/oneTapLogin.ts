import { findPlugin } from './findPlugin.ts';

/**
 * The carrier's one-tap login: it knows the number of the phone's own SIM card, and shows a page of its own on
 * which the user lets the app have it. All times in ms.
 */
export interface OneTapLogin {
  setUp(options: { appKey: string; channel: string; timeout: number }): Promise<OneTapEvent>;
  /** Whether this phone can do it on the present network. */
  isAvailable(): Promise<{ result: boolean }>;
  /** Lets the page come at once later. */
  fetchNumber(options: { timeout: number }): Promise<OneTapEvent>;
  forgetNumber(): Promise<void>;
  /** Shows the page over the app and answers when it has closed. */
  openPage(page: OneTapPage): Promise<OneTapEvent>;
  closePage(): Promise<void>;
}

/** Above these stand the app's logo and the masked number. */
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
