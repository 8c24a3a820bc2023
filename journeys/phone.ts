import { readFileSync } from 'node:fs';
import type { Page, Route } from '@playwright/test';
import { test as base, expect } from './app.ts';
import { showKeyboard } from './phoneKeyboard.ts';
import { fetchFor, phoneResponses } from './phoneResponses.ts';

export { expect };

export type System = 'android' | 'ios';

interface Call {
  pluginId: string;
  methodName: string;
  callbackId: string;
  // biome-ignore lint/suspicious/noExplicitAny: each method has options of its own.
  options: any;
}

const nameOf = ({ pluginId, methodName }: Call) => `${pluginId}.${methodName}`;

/** How the page's calls leave it, and how the answers come back. */
const wires = {
  android: `
    window.CapacitorHttpAndroidInterface = { isEnabled: () => true };
    window.androidBridge = { postMessage: (text) => forward(JSON.parse(text)) };
    const respond = (result) => androidBridge.onmessage({ data: JSON.stringify(result) });
    // Its web views ask nobody, and refuse.
    navigator.clipboard.writeText = async () => {
      throw new DOMException('Write permission denied.', 'NotAllowedError');
    };
    // What would fill more than 128 MB they only draw.
    const { decode } = HTMLImageElement.prototype;
    HTMLImageElement.prototype.decode = async function () {
      await decode.call(this);
      if (4 * this.naturalWidth * this.naturalHeight > 128 << 20)
        throw new DOMException('The source image cannot be decoded.', 'EncodingError');
    };`,
  ios: `
    window.CapacitorNativeConfig = { httpEnabled: true };
    window.webkit = { messageHandlers: { bridge: {
      postMessage: (call) => (call.pluginId === 'CapacitorHttp' ? send(call) : forward(call)),
    } } };
    const respond = (result) => Capacitor.fromNative(result);
    // Out of sight, the app loses its connections: a POST that meets such a one isn't sent again over a new one, as a
    // GET is, which goes another way. Here, every address has one of its own.
    let returns = 0;
    document.addEventListener('visibilitychange', () => { returns += document.hidden ? 0 : 1; });
    const idleSince = {};
    const send = async (call) => {
      const { callbackId, options: { url } } = call;
      const isCut = idleSince[url] < returns;
      delete idleSince[url];
      const connectionLost = { callbackId, success: false, error: { message: 'The network connection was lost.' } };
      respond(isCut ? connectionLost : await callPhone(call));
      idleSince[url] = returns;
    };`,
};

const bridge = readFileSync('node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js');

interface StoredFile {
  content: Buffer;
  /** ms since 1970. */
  mtime: number;
}

/** What a phone brings along, and what the app does with it. */
export class Phone {
  readonly preferences = new Map([
    ['showPrivacy', 'true'],
    ['checkSplash', 'true'],
  ]);
  /** By folder and name: "CACHE/Vesmo后市场.apk". */
  readonly files = new Map<string, StoredFile>();
  /** What the camera sees, and what the user picks from the album. */
  picture: Buffer | undefined;
  video: Buffer | undefined;
  isPositioningOff = false;
  /** It ends the app behind the next camera, and starts it anew when the photo is taken. */
  isShortOfMemory = false;
  /** What Android has for the app that it ended, until that listens; iPhones have nothing. */
  #restored: object | undefined;
  clipboard = '';
  isFull = false;
  /** With which answer the user comes back from the settings, where apps are allowed to install others. */
  mayInstall = true;
  connection: 'wifi' | 'cellular' = 'wifi';
  /** px that the clock and the phone's keys cover. */
  readonly bars: { top: number; bottom: number };
  readonly #calls: Call[] = [];
  readonly #responses: ReturnType<typeof phoneResponses>;

  constructor(
    readonly page: Page,
    readonly system: System,
    /** Where the app's files are, and the platform. */
    readonly origin: string,
  ) {
    this.#responses = phoneResponses(this);
    this.bars = system === 'ios' ? { top: 47, bottom: 34 } : { top: 28, bottom: 48 };
  }

  async start(): Promise<void> {
    const { page, origin, system } = this;
    await page.exposeFunction('callPhone', (call: Call) => this.#respond(call));
    const methods = Object.keys(this.#responses).map((name) => name.split('.'));
    const headers = [...new Set(methods.map(([plugin]) => plugin))].map((name) => ({
      name,
      methods: [
        { name: 'addListener' },
        { name: 'removeListener' },
        ...methods
          .filter(([plugin]) => plugin === name)
          .map(([, method]) => ({ name: method, rtype: 'promise' })),
      ],
    }));
    await page.addInitScript(`if (top === self) {
      window.Capacitor = { DEBUG: false, isLoggingEnabled: false, Plugins: {}, PluginHeaders: ${JSON.stringify(headers)} };
      window.WEBVIEW_SERVER_URL = '${origin}';
      const forward = (call) => callPhone(call).then((result) => result && respond(result));
      ${wires[system]}
      ${bridge}
      window.emitToPage = respond;
      (${showKeyboard})(${system === 'android'});
    }`);
    await page.route(`${origin}/**`, (route) => this.#serve(route));
    if (system === 'ios') {
      const screen = await page.context().newCDPSession(page);
      const { top, bottom } = this.bars;
      await screen.send('Emulation.setSafeAreaInsetsOverride', {
        insets: { top, topMax: top, bottom, bottomMax: bottom },
      });
    }
  }

  /** Something happens on the phone: "App.backButton", "Network.networkStatusChange". */
  async emit(event: string, data: object = {}): Promise<void> {
    for (const call of this.#calls) {
      if (call.methodName !== 'addListener' || `${call.pluginId}.${call.options.eventName}` !== event)
        continue;
      const result = { callbackId: call.callbackId, success: true, save: true, data };
      await this.page.evaluate(`emitToPage(${JSON.stringify(result)})`);
    }
  }

  /** Types a word and presses the keyboard's own key ("search", "next"): Android's keyboards leave the word open. */
  async typeAndEnter(text: string): Promise<void> {
    const keyboard = await this.page.context().newCDPSession(this.page);
    const cursor = { selectionStart: text.length, selectionEnd: text.length };
    await keyboard.send('Input.imeSetComposition', { text, ...cursor });
    const enter = { key: 'Enter', code: 'Enter', windowsVirtualKeyCode: 13, text: '\r' };
    for (const type of ['keyDown', 'keyUp'] as const)
      await keyboard.send('Input.dispatchKeyEvent', { type, ...enter });
  }

  /** From now on nothing more can be written, by the phone or by the web view. */
  async fill(): Promise<void> {
    this.isFull = true;
    const storage = await this.page.context().newCDPSession(this.page);
    await storage.send('Storage.overrideQuotaForOrigin', { origin: this.origin, quotaSize: 1 });
  }

  /** How often, and with what, the app has asked for this: "App.minimizeApp". */
  calls(method: string): Call['options'][] {
    return this.#calls.filter((call) => method === nameOf(call)).map(({ options }) => options);
  }

  /** Buttons and fields under the phone's bars, where nobody can read or reach them. */
  covered(): Promise<string[]> {
    return this.page.evaluate(({ top, bottom }) => {
      const all = [...document.querySelectorAll<HTMLElement>('button, a, input, textarea, h1, nav *')];
      return all
        .filter((element) => {
          const box = element.getBoundingClientRect();
          const x = box.x + box.width / 2;
          // What is scrolled up to the clock is cut there.
          const isAt = (y: number) => element.contains(document.elementFromPoint(x, y));
          const end = innerHeight - bottom;
          return (
            (box.top < top && isAt(Math.min(box.bottom, top) - 1)) ||
            (box.bottom > end && isAt(Math.max(box.top, end) + 1))
          );
        })
        .map((element) => element.ariaLabel || element.textContent);
    }, this.bars);
  }

  async #respond(call: Call): Promise<object | undefined> {
    const { callbackId, options } = call;
    this.#calls.push(call);
    if (options.eventName === 'appRestoredResult' && this.#restored) {
      const data = this.#restored;
      this.#restored = undefined;
      return { callbackId, success: true, save: true, data };
    }
    const respond = this.#responses[nameOf(call)];
    if (!respond) return undefined;
    if (this.isShortOfMemory && nameOf(call) === 'Camera.getPhoto') {
      this.isShortOfMemory = false;
      const { pluginId, methodName } = call;
      if (this.system === 'android')
        this.#restored = { pluginId, methodName, success: true, data: await respond(options) };
      void this.page.reload();
      return undefined;
    }
    try {
      return { callbackId, success: true, data: (await respond(options)) ?? {} };
    } catch (error) {
      const { message, code, data } = error as { message: string; code?: string; data?: object };
      return { callbackId, success: false, error: { message, code, data } };
    }
  }

  /** The web view asks the phone for everything, also for what the page GETs from services. */
  async #serve(route: Route): Promise<void> {
    const { pathname, searchParams } = new URL(route.request().url());
    if (pathname.startsWith('/_capacitor_http_interceptor_')) {
      const response = await fetchFor({
        url: searchParams.get('u') ?? '',
        headers: route.request().headers(),
      });
      const body = Buffer.from(await response.arrayBuffer());
      return route.fulfill({
        status: response.status,
        contentType: response.headers.get('content-type') ?? '',
        body,
      });
    }
    if (pathname.startsWith('/_capacitor_file_/')) {
      const file = this.files.get(decodeURIComponent(pathname).replace('/_capacitor_file_/phone/', ''));
      return route.fulfill(file ? { body: file.content } : { status: 404 });
    }
    // A phone knows the services by their whole addresses; only those go through its own client.
    if (pathname.startsWith('/code/index-')) {
      const response = await route.fetch();
      const body = (await response.text()).replaceAll('`/platform/', `\`${this.origin}/platform/`);
      return route.fulfill({ response, body });
    }
    // What Capacitor's server on iPhones says of endings that it doesn't know.
    if (pathname.endsWith('.mjs'))
      return route.fulfill({ response: await route.fetch(), contentType: 'application/octet-stream' });
    return route.continue();
  }
}

/** The same journeys on a phone: `test.use({ system: 'ios' })` takes an iPhone. */
export const test = base.extend<{ system: System; phone: Phone }>({
  system: ['android', { option: true }],
  phone: [
    async ({ page, address, system }, use) => {
      const phone = new Phone(page, system, address);
      // What the app didn't expect, a plugin without an answer among it.
      const faults: string[] = [];
      page.on('console', (line) => {
        if (line.text().startsWith('postCatchedException')) faults.push(line.text());
      });
      await phone.start();
      await use(phone);
      expect(faults).toEqual([]);
    },
    { auto: true },
  ],
});
