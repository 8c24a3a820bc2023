import { expect, test } from './app.ts';

test.beforeEach(async ({ app }) => {
  await app.open();
  await app.signIn('13800000001');
  await app.openChats();
});

test('mentions only the group members who are still in the text', async ({ app, page }) => {
  await page.getByRole('button', { name: '团购群' }).tap();
  const membersLoaded = page.waitForResponse(/sdk\/fetchMembers$/);
  await page.getByRole('button', { name: '西安柴油团购群' }).tap();
  await membersLoaded;
  const text = page.getByLabel('聊天内容');
  await app.trouble({ path: '/sdk/fetchMembers', status: 502 });
  await text.pressSequentially('请@');
  await app.button('加载失败，点击重试').tap();
  await expect(page.getByText('所有人')).toBeVisible();
  await page.getByLabel('姓名').fill('强');
  await expect(page.getByText('所有人')).toHaveCount(0);
  await page.getByRole('main').getByText('马永强').tap();
  await page.getByLabel('姓名').fill('');
  await page.getByRole('main').getByText('杨秀兰').tap();
  await app.button('确定（2人）').tap();
  await expect(text).toHaveValue('请@马永强 @杨秀兰 ');
  await expect(text).toBeFocused();
  await page.keyboard.press('Backspace');
  await expect(text).toHaveValue('请@马永强 ');
  await page.keyboard.type('看价格');

  // A long press on the avatar mentions this person.
  const reply = page.getByRole('article').filter({ hasText: '算我两车。' });
  await reply.locator('[data-field]').click({ button: 'right' });
  await expect(text).toHaveValue('请@马永强 看价格@孙鹏飞 ');

  const sent = page.waitForRequest(/sdk\/send$/);
  await page.getByRole('button', { name: '发送' }).tap();
  const { mentions } = (await sent).postDataJSON();
  expect(mentions).toEqual(['dev_1100000000000000002_driver', 'dev_1100000000000000006_driver']);
  await expect(page.getByRole('article').last()).toHaveText('请@马永强 看价格@孙鹏飞');
});

test('restores an unfinished message after a restart', async ({ app, page }) => {
  await page.getByRole('button', { name: '赵师傅' }).tap();
  const text = page.getByLabel('聊天内容');
  await text.fill('柴油明天');
  await page.goBack();
  await page.getByRole('button', { name: '马永强' }).tap();
  await expect(text).toHaveValue('');
  await page.goBack();
  await page.getByRole('button', { name: '赵师傅' }).tap();
  await expect(text).toHaveValue('柴油明天');
  await text.fill('柴油明天涨价');
  await page.waitForFunction(() => JSON.stringify(localStorage).includes('柴油明天涨价'));
  await page.reload();
  await app.openChats();
  await page.getByRole('button', { name: '赵师傅' }).tap();
  await expect(text).toHaveValue('柴油明天涨价');
  await page.getByRole('button', { name: '发送' }).tap();
  await expect(text).toHaveValue('');
  await page.goBack();
  await page.getByRole('button', { name: '赵师傅' }).tap();
  await expect(page.getByRole('article').filter({ hasText: '柴油明天涨价' })).toHaveCount(1);
  await expect(text).toHaveValue('');
});

test('cuts a pasted text at 4000 characters and says so', async ({ page }) => {
  await page.getByRole('button', { name: '赵师傅' }).tap();
  const text = page.getByLabel('聊天内容');
  await text.fill('清单：');
  await page.keyboard.insertText('柴油 '.repeat(20_000));
  await expect(page.getByText('消息最多4000字')).toBeVisible();
  expect(await text.inputValue()).toMatch(/^清单：柴油.{3995}$/);
});

test('inserts emoji at the cursor, without jumps between keyboard and panel', async ({ app, page }) => {
  await page.getByRole('button', { name: '赵师傅' }).tap();
  const text = page.getByLabel('聊天内容');
  const top = async () => Math.round((await text.boundingBox())?.y ?? 0);
  /** Simulates the keyboard of a phone's browser, which reduces the visible part of the page. */
  const setKeyboard = (height: number) =>
    page.evaluate((height) => {
      const value = document.documentElement.clientHeight - height;
      Object.defineProperty(visualViewport, 'height', { configurable: true, value });
      visualViewport?.dispatchEvent(new Event('resize'));
    }, height);
  const atRest = await top();
  await text.tap();
  await setKeyboard(300);
  await expect.poll(top).toBe(atRest - 300);

  await page.keyboard.type('好吗');
  await page.keyboard.press('ArrowLeft');
  await page.getByRole('button', { name: '表情' }).tap();
  await expect(text).not.toBeFocused();
  await setKeyboard(0);
  await page.getByRole('button', { name: '😁' }).tap();
  await page.getByRole('button', { name: '😍' }).tap();
  await page.getByRole('button', { name: '删除' }).tap();
  await expect(text).toHaveValue('好😁吗');
  expect(await top()).toBe(atRest - 300);
  await page.getByRole('button', { name: '键盘' }).tap();
  await expect(text).toBeFocused();
  expect(await top()).toBe(atRest - 300);
  await setKeyboard(300);
  await page.keyboard.type('的');
  await expect(text).toHaveValue('好😁的吗');

  // After sending, the field keeps the focus.
  await page.getByRole('button', { name: '发送' }).tap();
  await expect(page.getByRole('article').filter({ hasText: '好😁的吗' })).toBeVisible();
  await expect(text).toBeFocused();
  await app.betweenTaps();

  await page.getByRole('button', { name: '更多' }).tap();
  await setKeyboard(0);
  expect(await top()).toBe(atRest - 300);
  await page.goBack();
  await expect.poll(top).toBe(atRest);
  await page.getByRole('button', { name: '表情' }).tap();
  await expect.poll(top).toBe(atRest - 300);
  await page.getByRole('article').first().tap();
  await expect.poll(top).toBe(atRest);
  await expect(page.getByRole('heading', { name: '赵师傅' })).toBeVisible();
});

test("doesn't open 更多 when 发送 is tapped twice", async ({ app, page }) => {
  await page.getByRole('button', { name: '赵师傅' }).tap();
  await page.getByLabel('聊天内容').fill('好的');
  // Clicks by script bypass the check for accidental taps: only the guard of these buttons can ignore the second one.
  await app.button('发送').dispatchEvent('click');
  await app.button('更多').dispatchEvent('click');
  await expect(page.getByRole('article').last()).toContainText('好的');
  await expect(app.button('拍照')).toBeHidden();
});

test('shows when the other user is typing, and reports own typing', async ({ page }) => {
  await page.getByRole('button', { name: '赵师傅' }).tap();
  const notices: unknown[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('/tellTyping')) notices.push(request.postDataJSON().isTyping);
  });
  const limitShown = page.waitForFunction(
    () => document.querySelector('[data-route="/chat"] h1')?.textContent === '对方正在输入…',
  );
  const text = page.getByLabel('聊天内容');
  await text.pressSequentially('在');
  // In the first seconds after opening the chat, typing isn't reported.
  await page.waitForTimeout(5000);
  expect(notices).toEqual([]);
  await text.pressSequentially('吗');
  await page.getByRole('button', { name: '发送' }).tap();
  await limitShown;
  await expect(page.getByRole('heading', { name: '赵师傅' })).toBeVisible();
  expect(notices).toEqual([true, false]);
});

test('sends with Enter on a computer, but not during IME composition', async ({ page }) => {
  await page.getByRole('button', { name: '赵师傅' }).tap();
  const text = page.getByLabel('聊天内容');
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setTouchEmulationEnabled', { enabled: false });
  await text.click();
  await page.keyboard.type('第一行');
  await page.keyboard.press('Shift+Enter');
  await session.send('Input.imeSetComposition', { text: 'hao', selectionStart: 3, selectionEnd: 3 });
  await session.send('Input.dispatchKeyEvent', {
    type: 'rawKeyDown',
    key: 'Enter',
    windowsVirtualKeyCode: 229,
  });
  await expect(text).toHaveValue('第一行\nhao');
  await session.send('Input.insertText', { text: '好' });
  await expect(text).toHaveValue('第一行\n好');
  await page.keyboard.press('Enter');
  await expect(text).toHaveValue('');
  await expect(page.getByRole('article').filter({ hasText: '第一行' })).toBeVisible();
});
