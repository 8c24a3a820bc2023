import { test as base, type CDPSession, expect, type Locator, type Page } from '@playwright/test';
import { runnerImport } from 'vite';
import type { NewOrders } from '../local-platform/areas/orders.ts';
import type { Trouble } from '../local-platform/control.ts';

export { expect };

/** Controls the built app like a user, and its mock backend. */
export class App {
  #hand: CDPSession | undefined;
  #isTouched = false;

  constructor(
    readonly page: Page,
    readonly address: string,
  ) {}

  /** Opens the app. By default, the user has already accepted the privacy guide and seen the introduction. */
  async open({ before = true } = {}): Promise<void> {
    if (before) {
      await this.page.addInitScript(() => {
        localStorage.setItem('showPrivacy', 'true');
        localStorage.setItem('checkSplash', 'true');
      });
    }
    await this.page.goto(this.address);
  }

  /** True before Chromium 109, which has no private files and rounds lines to whole pixels. */
  async isInOlderBrowser(): Promise<boolean> {
    return this.page.evaluate(() => !('getDirectory' in navigator.storage));
  }

  /** Finds a button by its complete name, with or without a red dot. */
  button(name: string | RegExp): Locator {
    const button = (named: string | RegExp) => this.page.getByRole('button', { name: named, exact: true });
    return typeof name === 'string' ? button(name).or(button(`${name} 有未读消息`)) : button(name);
  }

  /** Logs in with a password on the login page. */
  async signIn(phone: string, password = 'Vesmo1234'): Promise<void> {
    const { page } = this;
    await expect(page.getByLabel('手机号')).toBeVisible();
    // The app starts with the login by SMS code. On phones, the keyboard would cover this button.
    const byPassword = page.getByRole('button', { name: '密码登录' });
    if (await byPassword.isVisible()) await byPassword.tap();
    await page.getByLabel('手机号').fill(phone);
    await page.getByLabel('密码', { exact: true }).fill(password);
    await this.tapLogin();
  }

  /** Opens the chats from the home page, and waits until messages can arrive. */
  async openChats(): Promise<void> {
    await this.button('我的').tap();
    await this.button('消息').tap();
    await this.button('聊天').tap();
    // Messaging starts after everything else, which takes long on a busy machine.
    await expect(this.page.getByRole('button', { name: '马永强' }).first()).toBeVisible({ timeout: 30_000 });
  }

  /** Changes the initial password of 13800000006, so that the app doesn't ask for it. Returns the new one. */
  async replaceDefaultPassword(): Promise<string> {
    const password = 'Vesmo5678';
    await this.page.request.put(`${this.address}/platform/user/user-center/adapter/v3/user/edit/password`, {
      data: { accountName: '13800000006', type: 2, oldPassword: 'Vesmo1234', password },
    });
    return password;
  }

  /** Accepts the agreements and taps the login button. */
  async tapLogin(): Promise<void> {
    const { page } = this;
    const agreements = page.getByRole('checkbox');
    if (!(await agreements.isChecked())) await page.getByText('点击同意即表示').tap();
    await this.button('登录').tap();
  }

  /** Moves the fingers to these positions, in px on the screen. Without arguments, lifts all fingers. */
  async touch(...touchPoints: { x: number; y: number }[]): Promise<void> {
    this.#hand ??= await this.page.context().newCDPSession(this.page);
    const type = !touchPoints.length ? 'touchEnd' : this.#isTouched ? 'touchMove' : 'touchStart';
    this.#isTouched = touchPoints.length > 0;
    await this.#hand.send('Input.dispatchTouchEvent', { type, touchPoints });
  }

  /** Taps a position every 150 ms, whatever appears there meanwhile, like users who tap twice. */
  async tapQuickly(on: Locator, times = 2): Promise<void> {
    // Wait until the element no longer moves.
    await on.tap({ trial: true });
    const { x = 0, y = 0, width = 0, height = 0 } = (await on.boundingBox()) ?? {};
    const hand = await this.page.context().newCDPSession(this.page);
    const start = Date.now();
    for (let i = 0; i < times; i++) {
      if (i > 0) await this.page.waitForTimeout(150);
      // Explicit timestamps, because a busy machine is slower than the simulated finger.
      const timestamp = (start + i * 150) / 1000;
      const touchPoints = [{ x: x + width / 2, y: y + height / 2 }];
      await hand.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints, timestamp });
      await hand.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
    }
  }

  /** Moves a finger from the middle of an element by this distance in px, pauses, and lifts it. */
  async swipe(from: Locator, across: number, down: number): Promise<void> {
    // Wait until the element no longer moves.
    await from.tap({ trial: true });
    const { x = 0, y = 0, width = 0, height = 0 } = (await from.boundingBox()) ?? {};
    for (let part = 0; part < 1; part += 0.1)
      await this.touch({ x: x + width / 2 + across * part, y: y + height / 2 + down * part });
    // Without this pause, a page would continue to scroll, and a sheet would close.
    await this.page.waitForTimeout(300);
    await this.touch();
  }

  /** Turns off scroll anchoring, so that only the app itself keeps the scroll position, as in Safari. */
  async clearAnchors(): Promise<void> {
    await this.page.addStyleTag({ content: '* { overflow-anchor: none !important }' });
  }

  /** Sends a request on behalf of the user from another device. Returns its `data`. */
  async elsewhere(method: string, address: string, data?: object) {
    const token = await this.page.evaluate(() => localStorage.getItem('trovik_token'));
    const headers = { Authorization: `Bearer ${token}` };
    const url = new URL(address, this.address).href;
    const response = await (await this.page.request.fetch(url, { method, data, headers })).json();
    expect(response.code, url).toBe('0');
    return response.data;
  }

  /** Returns the id of the current site. */
  async siteId(): Promise<string> {
    return this.page.evaluate(() => JSON.parse(localStorage.getItem('siteInfo') ?? '').id);
  }

  /** Waits until the next tap no longer counts as the second half of a double tap. */
  async betweenTaps(): Promise<void> {
    await this.page.waitForTimeout(500);
  }

  /** Simulates that a WeChat user shares their identity with the app. */
  async authoriseInWechat(user: string): Promise<void> {
    const response = await this.page.request.post(`${this.address}/platform/wechat/codes/${user}`);
    // Repeat the event until the app is listening.
    await this.page.waitForFunction(
      (code) =>
        !dispatchEvent(new CustomEvent('wechat', { cancelable: true, detail: { errorCode: 0, code } })),
      await response.text(),
    );
  }

  /**
   * Disturbs the next response, or several ones:
   *
   *     await app.trouble({ path: '/orders/:id/refund', delay: 3000 });        late
   *     await app.trouble({ path: '/orders/:id/refund', drop: true });         lost before the service has processed the request
   *     await app.trouble({ path: '/orders/:id/refund', drop: 'answered' });   lost after the service has processed the request
   *     await app.trouble({ path: '/', method: 'GET', status: 502, times: 'always' });
   */
  async trouble(trouble: Trouble): Promise<void> {
    await this.page.request.post(`${this.address}/platform/control/trouble`, { data: trouble });
  }

  async endTrouble(): Promise<void> {
    await this.page.request.delete(`${this.address}/platform/control/trouble`);
  }

  /** Creates new orders at the site of 13800000001, so that the pages of its lists shift. */
  async newOrders(orders: NewOrders = {}): Promise<void> {
    await this.page.request.post(`${this.address}/platform/control/new-orders`, { data: orders });
  }

  /** Redeems the order with this code from another device. */
  async writeOffElsewhere(number: string): Promise<void> {
    const query = `siteId=${await this.siteId()}`;
    const find = '/platform/freight/aggregation-search/api/orders/write-off-number';
    const { id } = await this.elsewhere('GET', `${find}?writeOffNumber=${number}&${query}`);
    await this.elsewhere('PUT', `/platform/mall/site/api/orders/${id}/write-off?${query}`);
  }

  /** Simulates that the app is in the background for this time. Needs `page.clock.install()`. */
  async leaveFor(time: string): Promise<void> {
    const { page } = this;
    const hide = (isHidden: boolean) =>
      page.evaluate((value) => {
        Object.defineProperty(document, 'hidden', { value, configurable: true });
        document.dispatchEvent(new Event('visibilitychange'));
      }, isHidden);
    await hide(true);
    await page.clock.fastForward(time);
    await hide(false);
  }

  async expireTokens(): Promise<void> {
    await this.page.request.post(`${this.address}/platform/control/expire-tokens`);
  }

  /** Returns how many requests with this path have arrived. */
  async countRequests(path: string): Promise<number> {
    const response = await this.page.request.get(`${this.address}/platform/control/requests`);
    const requests: { path: string }[] = await response.json();
    return requests.filter((request) => request.path.includes(path)).length;
  }
}

/** Each worker has its own mock backend. Each test starts with fresh demo data. */
export const test = base.extend<{ app: App }, { address: string }>({
  address: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the required fixtures from this pattern.
    async ({}, use) => {
      const { module } = await runnerImport<typeof import('../local-platform/serve.ts')>(
        './local-platform/serve.ts',
        { configFile: false, logLevel: 'error' },
      );
      const server = await module.serve({ port: 0, appFolder: 'dist' });
      await use(server.address);
      await server.close();
    },
    { scope: 'worker' },
  ],
  app: async ({ page, address }, use) => {
    await page.request.post(`${address}/platform/control/reset`);
    await use(new App(page, address));
    const brokenContracts = await page.request.get(`${address}/platform/control/broken-contracts`);
    expect(await brokenContracts.json()).toEqual([]);
  },
});
