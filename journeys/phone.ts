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
  // biome-ignore lint/suspicious/noExplicitAny: each method has its own options.
  options: any;
}

const nameOf = ({ pluginId, methodName }: Call) => `${pluginId}.${methodName}`;

/** Scripts that connect the page's native bridge to this simulated phone, one for each system. */
const wires = {
  android: `
    window.CapacitorHttpAndroidInterface = { isEnabled: () => true };
    window.androidBridge = { postMessage: (text) => forward(JSON.parse(text)) };
    const respond = (result) => androidBridge.onmessage({ data: JSON.stringify(result) });
    // Android's web views refuse this without asking the user.
    navigator.clipboard.writeText = async () => {
      throw new DOMException('Write permission denied.', 'NotAllowedError');
    };
    // Android's web views can show pictures over 128 MB, but not decode them.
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
    // In the background, iPhones close the app's connections. The next POST on such a connection fails, whereas a GET
    // is retried. Here, each URL has its own connection.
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
  /** In ms since 1970. */
  mtime: number;
}

/** A simulated phone. Holds its settings and files, and records the app's calls to native plugins. */
export class Phone {
  readonly preferences = new Map([
    ['showPrivacy', 'true'],
    ['checkSplash', 'true'],
  ]);
  /** By folder and name, for example "CACHE/订单导出.xlsx". */
  readonly files = new Map<string, StoredFile>();
  /** The photo that the camera takes or the user picks from the album. Undefined if the user cancels. */
  picture: Buffer | undefined;
  video: Buffer | undefined;
  isPositioningOff = false;
  /** Whether the phone closes the app when the camera opens next, and restarts it after the photo was taken. */
  isShortOfMemory = false;
  /**
   * The result of a plugin call that was interrupted because Android closed the app. Android delivers it once
   * the restarted app listens for it. iPhones have no such event.
   */
  #restored: object | undefined;
  clipboard = '';
  /** Content of the file that the phone has opened last, such as an update package. */
  opened: Buffer | undefined;
  isFull = false;
  /** Whether the user allows the app to install packages when the settings open. */
  mayInstall = true;
  connection: 'wifi' | 'cellular' = 'wifi';
  /** Height of the status bar and the navigation bar in px. */
  readonly bars: { top: number; bottom: number };
  readonly #calls: Call[] = [];
  readonly #responses: ReturnType<typeof phoneResponses>;

  constructor(
    readonly page: Page,
    readonly system: System,
    /** Serves both the app's files and the mock backend. */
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

  /** Emits an event of a plugin, for example "App.backButton" or "Network.networkStatusChange". */
  async emit(event: string, data: object = {}): Promise<void> {
    for (const call of this.#calls) {
      if (call.methodName !== 'addListener' || `${call.pluginId}.${call.options.eventName}` !== event)
        continue;
      const result = { callbackId: call.callbackId, success: true, save: true, data };
      await this.page.evaluate(`emitToPage(${JSON.stringify(result)})`);
    }
  }

  /**
   * Types a word and presses Enter on the on-screen keyboard. As on Android, the word is still being composed
   * at that moment.
   */
  async typeAndEnter(text: string): Promise<void> {
    const keyboard = await this.page.context().newCDPSession(this.page);
    const cursor = { selectionStart: text.length, selectionEnd: text.length };
    await keyboard.send('Input.imeSetComposition', { text, ...cursor });
    const enter = { key: 'Enter', code: 'Enter', windowsVirtualKeyCode: 13, text: '\r' };
    for (const type of ['keyDown', 'keyUp'] as const)
      await keyboard.send('Input.dispatchKeyEvent', { type, ...enter });
  }

  /** Fills the storage: from now on, neither the phone nor the web view can write anything. */
  async fill(): Promise<void> {
    this.isFull = true;
    const storage = await this.page.context().newCDPSession(this.page);
    await storage.send('Storage.overrideQuotaForOrigin', { origin: this.origin, quotaSize: 1 });
  }

  /** Returns the options of all calls to a method, for example "App.minimizeApp". */
  calls(method: string): Call['options'][] {
    return this.#calls.filter((call) => method === nameOf(call)).map(({ options }) => options);
  }

  /** Returns the buttons, fields and headings that the phone's bars cover. */
  covered(): Promise<string[]> {
    return this.page.evaluate(({ top, bottom }) => {
      const all = [...document.querySelectorAll<HTMLElement>('button, a, input, textarea, h1, nav *')];
      return all
        .filter((element) => {
          const box = element.getBoundingClientRect();
          const x = box.x + box.width / 2;
          // Scrolling content is clipped at the status bar, and counts only if it is really drawn there.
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

  /** Handles all requests of the web view: the app's files, stored files and GET requests to the backend. */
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
    // In a phone build, backend URLs are absolute. Only absolute URLs go through the native HTTP client.
    if (pathname.startsWith('/code/index-')) {
      const response = await route.fetch();
      const body = (await response.text()).replaceAll('`/platform/', `\`${this.origin}/platform/`);
      return route.fulfill({ response, body });
    }
    // On iPhones, Capacitor's server sends this content type for file extensions that it doesn't know.
    if (pathname.endsWith('.mjs'))
      return route.fulfill({ response: await route.fetch(), contentType: 'application/octet-stream' });
    return route.continue();
  }
}

/** Runs journeys on a simulated phone. Android by default; `test.use({ system: 'ios' })` selects an iPhone. */
export const test = base.extend<{ system: System; phone: Phone }>({
  system: ['android', { option: true }],
  phone: [
    async ({ page, address, system }, use) => {
      const phone = new Phone(page, system, address);
      // Errors that the app logs, such as a call to a missing plugin method.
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
