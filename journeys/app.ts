import { test as base, type CDPSession, expect, type Locator, type Page } from '@playwright/test';
import { runnerImport } from 'vite';
import type { NewOrders } from '../local-platform/areas/orders.ts';
import type { Trouble } from '../local-platform/control.ts';

export { expect };

/** The built app as its user meets it, and the platform behind it. */
export class App {
  #hand: CDPSession | undefined;
  #isTouched = false;

  constructor(
    readonly page: Page,
    readonly address: string,
  ) {}

  /** Opens the app; who has been there before has agreed to the privacy guide and seen the pictures. */
  async open({ before = true } = {}): Promise<void> {
    if (before) {
      await this.page.addInitScript(() => {
        localStorage.setItem('showPrivacy', 'true');
        localStorage.setItem('checkSplash', 'true');
      });
    }
    await this.page.goto(this.address);
  }

  /** In one before Chromium 109: without private files, and with lines of whole pixels. */
  async isInOlderBrowser(): Promise<boolean> {
    return this.page.evaluate(() => !('getDirectory' in navigator.storage));
  }

  /** By its whole name, to which a red dot may add. */
  button(name: string | RegExp): Locator {
    const button = (named: string | RegExp) => this.page.getByRole('button', { name: named, exact: true });
    return typeof name === 'string' ? button(name).or(button(`${name} 有未读消息`)) : button(name);
  }

  /** Signs in on the login page by password. */
  async signIn(phone: string, password = 'Vesmo1234'): Promise<void> {
    const { page } = this;
    await expect(page.getByLabel('手机号')).toBeVisible();
    // A start leads to the login by SMS code. On phones the keyboard would cover this.
    const byPassword = page.getByRole('button', { name: '密码登录' });
    if (await byPassword.isVisible()) await byPassword.tap();
    await page.getByLabel('手机号').fill(phone);
    await page.getByLabel('密码', { exact: true }).fill(password);
    await this.tapLogin();
  }

  /** From the first page of who has just signed in: their chats, once messages can come. */
  async openChats(): Promise<void> {
    await this.button('我的').tap();
    await this.button('消息').tap();
    await this.button('聊天').tap();
    // Messaging lets all else go first, which takes long on a busy machine.
    await expect(this.page.getByRole('button', { name: '马永强' }).first()).toBeVisible({ timeout: 30_000 });
  }

  /** 13800000006 chooses one, which the app would ask for before all else. Answers it. */
  async replaceDefaultPassword(): Promise<string> {
    const password = 'Vesmo5678';
    await this.page.request.put(`${this.address}/platform/user/user-center/adapter/v3/user/edit/password`, {
      data: { accountName: '13800000006', type: 2, oldPassword: 'Vesmo1234', password },
    });
    return password;
  }

  /** Ticks the agreements and taps the button. */
  async tapLogin(): Promise<void> {
    const { page } = this;
    const agreements = page.getByRole('checkbox');
    if (!(await agreements.isChecked())) await page.getByText('点击同意即表示').tap();
    await this.button('登录').tap();
  }

  /** Fingers lie there from now on, in px on the screen; without any, all have gone up. */
  async touch(...touchPoints: { x: number; y: number }[]): Promise<void> {
    this.#hand ??= await this.page.context().newCDPSession(this.page);
    const type = !touchPoints.length ? 'touchEnd' : this.#isTouched ? 'touchMove' : 'touchStart';
    this.#isTouched = touchPoints.length > 0;
    await this.#hand.send('Input.dispatchTouchEvent', { type, touchPoints });
  }

  /** Taps one place every 150 ms, whatever has come up under the finger meanwhile. Many people tap twice. */
  async tapQuickly(on: Locator, times = 2): Promise<void> {
    // Once it stands still.
    await on.tap({ trial: true });
    const { x = 0, y = 0, width = 0, height = 0 } = (await on.boundingBox()) ?? {};
    const hand = await this.page.context().newCDPSession(this.page);
    const start = Date.now();
    for (let i = 0; i < times; i++) {
      if (i > 0) await this.page.waitForTimeout(150);
      // A busy machine is slower than the finger.
      const timestamp = (start + i * 150) / 1000;
      const touchPoints = [{ x: x + width / 2, y: y + height / 2 }];
      await hand.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints, timestamp });
      await hand.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
    }
  }

  /** A finger goes so many px from the middle of something, rests there and goes up. */
  async swipe(from: Locator, across: number, down: number): Promise<void> {
    // Once it stands still.
    await from.tap({ trial: true });
    const { x = 0, y = 0, width = 0, height = 0 } = (await from.boundingBox()) ?? {};
    for (let part = 0; part < 1; part += 0.1)
      await this.touch({ x: x + width / 2 + across * part, y: y + height / 2 + down * part });
    // Sooner let go, a page would glide on, and a sheet would be thrown down.
    await this.page.waitForTimeout(300);
    await this.touch();
  }

  /** From now on nothing keeps the user's place but the app itself, as in Safari. */
  async clearAnchors(): Promise<void> {
    await this.page.addStyleTag({ content: '* { overflow-anchor: none !important }' });
  }

  /** A colleague asks the platform for something, or changes it, on another phone. Answers its `data`. */
  async elsewhere(method: string, address: string, data?: object) {
    const token = await this.page.evaluate(() => localStorage.getItem('trovik_token'));
    const headers = { Authorization: `Bearer ${token}` };
    const url = new URL(address, this.address).href;
    const response = await (await this.page.request.fetch(url, { method, data, headers })).json();
    expect(response.code, url).toBe('0');
    return response.data;
  }

  /** Of the site whose page is open. */
  async siteId(): Promise<string> {
    return this.page.evaluate(() => JSON.parse(localStorage.getItem('siteInfo') ?? '').id);
  }

  /** Sooner, the next tap counts as the second half of a double tap. */
  async betweenTaps(): Promise<void> {
    await this.page.waitForTimeout(500);
  }

  /** A user of WeChat lets the app know them. */
  async authoriseInWechat(user: string): Promise<void> {
    const response = await this.page.request.post(`${this.address}/platform/wechat/codes/${user}`);
    // The first answers may come before the app listens.
    await this.page.waitForFunction(
      (code) =>
        !dispatchEvent(new CustomEvent('wechat', { cancelable: true, detail: { errorCode: 0, code } })),
      await response.text(),
    );
  }

  /**
   * Disturbs the next answer, or more of them:
   *
   *     await app.trouble({ path: '/orders/:id/refund', delay: 3000 });        late
   *     await app.trouble({ path: '/orders/:id/refund', drop: true });         lost before the service heard of it
   *     await app.trouble({ path: '/orders/:id/refund', drop: 'answered' });   lost after it has done the work
   *     await app.trouble({ path: '/', method: 'GET', status: 502, times: 'always' });
   */
  async trouble(trouble: Trouble): Promise<void> {
    await this.page.request.post(`${this.address}/platform/control/trouble`, { data: trouble });
  }

  async endTrouble(): Promise<void> {
    await this.page.request.delete(`${this.address}/platform/control/trouble`);
  }

  /** Drivers order at the site of 13800000001, so that the pages of its lists shift. */
  async newOrders(orders: NewOrders = {}): Promise<void> {
    await this.page.request.post(`${this.address}/platform/control/new-orders`, { data: orders });
  }

  /** A colleague writes off the order of the driver who shows this number. */
  async writeOffElsewhere(number: string): Promise<void> {
    const query = `siteId=${await this.siteId()}`;
    const find = '/platform/freight/aggregation-search/api/orders/write-off-number';
    const { id } = await this.elsewhere('GET', `${find}?writeOffNumber=${number}&${query}`);
    await this.elsewhere('PUT', `/platform/mall/site/api/orders/${id}/write-off?${query}`);
  }

  /** The phone lies aside, or shows another app. Needs `page.clock.install()`. */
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

  /** How many requests for this path have arrived. */
  async countRequests(path: string): Promise<number> {
    const response = await this.page.request.get(`${this.address}/platform/control/requests`);
    const requests: { path: string }[] = await response.json();
    return requests.filter((request) => request.path.includes(path)).length;
  }
}

/** Each worker has a platform of its own; each test begins with its seeds. */
export const test = base.extend<{ app: App }, { address: string }>({
  address: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's needs from this pattern.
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
  },
});
