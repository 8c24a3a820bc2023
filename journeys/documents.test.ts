/*
 * Opens documents from the samples page, without a login: web pages, contracts, PDF files,
 * pictures and agreements. The tests delay or fail a file with `app.trouble` or `page.route`
 * before tapping its button, then check that the user can retry, go back or continue. Most of the
 * content sits in iframes, so it is reached through frame locators. The last test uses the
 * simulated phone instead, because it needs the size of the phone's bars.
 */
import { expect, test } from './app.ts';
import { test as phoneTest } from './phone.ts';

test.beforeEach(({ app, page }) => page.goto(`${app.address}/#/samples/documents`));

test('shows a web page in a sandbox, and reloads it', async ({ app, page }) => {
  const path = 'trovik_user_agreement.html';
  await app.trouble({ path, status: 503 });
  await app.button('网页').tap();
  await expect.poll(() => app.countRequests(path)).toBe(1);
  await app.button('重新加载').tap();
  const frame = page.frameLocator('iframe');
  await expect(frame.getByRole('heading', { name: '用户协议' })).toBeVisible();
  // Not awaited here, so that `rejects` receives the promise. In a sandbox without its own origin,
  // the browser throws on any access to `localStorage`.
  const read = frame.locator('body').evaluate(() => localStorage.length);
  await expect(read).rejects.toThrow('sandboxed');

  // Waiting for the popup starts together with the tap, because the window could open before a
  // later wait begins.
  const [outside] = await Promise.all([page.waitForEvent('popup'), app.button('用浏览器打开').tap()]);
  await expect(outside.getByRole('heading', { name: '用户协议' })).toBeVisible();
});

test('hides the loading box when a contract has loaded or is closed', async ({ app, page }) => {
  const path = 'trovik_user_agreement.html';
  const loading = page.getByRole('status', { name: '加载中' });
  await app.trouble({ path, delay: 1000 });
  await app.button('协议网页').tap();
  // The box must be seen first. Otherwise the count of 0 in the next step could be met before it
  // ever appeared.
  await expect(loading).toBeVisible();
  await expect(loading).toHaveCount(0);
  await expect(page.frameLocator('iframe').getByRole('heading', { name: '用户协议' })).toBeVisible();
  await page.goBack();

  // Five seconds leave enough time to go back while the contract is still loading.
  await app.trouble({ path, delay: 5000 });
  await app.button('协议网页').tap();
  await expect(loading).toBeVisible();
  await page.goBack();
  await expect(loading).toHaveCount(0);
  await page.goBack();
  await expect(page.getByRole('heading', { name: '用户协议' })).toHaveCount(0);
});

test('opens the links of a contract before its pictures have loaded', async ({ app, page }) => {
  // This handler never answers, so the pictures stay pending and the contract doesn't finish
  // loading during the test.
  await page.route('**/login_bg*', () => {});
  await app.button('协议文字').tap();
  // Wait, because a page that has just opened ignores taps.
  await page.locator('iframe').tap({ trial: true });
  await page.frameLocator('iframe').getByRole('link', { name: '隐私政策' }).tap();
  // Chosen by route, because the iframe of the contract may still exist beneath the new page.
  const policy = page.frameLocator('[data-route="/html_view"] iframe');
  await expect(policy.getByRole('heading', { name: '隐私政策', exact: true })).toBeVisible();
});

test('shows the pages of a PDF file, and enlarges one', async ({ app, page }) => {
  await app.trouble({ path: 'contract.pdf', status: 503 });
  await app.button('PDF文件').tap();
  await expect(page.getByText('文件加载失败')).toBeVisible();
  await app.button('重新加载').tap();

  const sheet = page.getByRole('button', { name: '放大第3页' });
  // Pages are drawn only near the visible area, so the third one has to be scrolled into view
  // first.
  await sheet.scrollIntoViewIfNeeded();
  const isPrinted = () =>
    sheet.locator('canvas').evaluate((canvas: HTMLCanvasElement) => {
      // Pages outside the visible area are empty.
      if (canvas.width === 0) return false;
      const { data } = canvas.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height) ?? {};
      // The data holds four bytes per pixel, and every fourth from 0 on is red. A white pixel has
      // 255 there and black print 0, so one value below 100 shows that something was printed.
      return data?.some((value, i) => i % 4 === 0 && value < 100);
    });
  await expect.poll(isPrinted).toBe(true);
  await sheet.tap();
  await expect(page.getByRole('dialog', { name: '查看图片' }).getByRole('img')).toBeVisible();
  await page.goBack();
  // Going back closes only the enlarged picture; the document stays open beneath it.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(sheet).toBeVisible();
});

test('lets users accept agreements after five seconds, but only loaded ones', async ({ app, page }) => {
  const text = page.frameLocator('[role=dialog] iframe').locator('body');
  const accept = page.getByRole('button', { name: /我已阅读并同意/ });
  await app.trouble({ path: '/agreements', code: 7, message: '协议维护中' });
  await app.button('登录协议').tap();
  await expect(page.getByText('协议维护中')).toBeVisible();
  await expect(page.getByText('协议维护中')).toHaveCount(0);
  // The user can't accept a text that failed to load.
  await expect(accept).toHaveText('我已阅读并同意(5s)');
  await expect(accept).toBeDisabled();
  await app.button('加载失败，点击重试').tap();
  await expect(text).toContainText('个人信息');
  await page.getByRole('tab', { name: '用户注册与服务协议' }).tap();
  await expect(text).toContainText('登录即表示');
  await page.getByRole('tab', { name: '隐私政策' }).tap();
  await expect(text).toContainText('个人信息');
  // The failed request and its retry make 2. Switching between the tabs must not add a third.
  expect(await app.countRequests('systemType=4&type=1')).toBe(2);

  await page.goBack();
  // Going back doesn't dismiss the dialog. The text is compared as a whole, so this waits until
  // the seconds are gone.
  await expect(accept).toHaveText('我已阅读并同意');
  await accept.tap();
  await expect(page.getByRole('status')).toHaveText('true');
});

phoneTest(
  'a form from outside ends above the phone’s keys, a picture can be scrolled clear of them',
  async ({ app, page, phone }) => {
    const lowerEdge = async (selector: string) => {
      const box = await page.locator(selector).boundingBox();
      return box && box.y + box.height;
    };
    // The height at which the keys begin. With a lower bar of 48, it would be 812 - 48 = 764.
    const keys = 812 - phone.bars.bottom;
    await page.goto(`${app.address}/#/samples/documents`);
    await page.route('https://pay.example/sign', (route) => route.fulfill({ body: '签约' }));
    await app.button('签约表单').tap();
    await expect.poll(() => lowerEdge('iframe')).toBe(keys);
    await phone.emit('App.backButton');

    // Eleven times as high as it is wide, so at full width it is longer than the screen and has to
    // be scrolled.
    const body = '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="99"/>';
    await page.route('**/login_bg*', (route) => route.fulfill({ contentType: 'image/svg+xml', body }));
    await app.button('图片文件').tap();
    await app.button('放大图片').hover();
    await page.mouse.wheel(0, 9999);
    await expect.poll(() => lowerEdge('[aria-label=放大图片]')).toBe(keys);
  },
);
