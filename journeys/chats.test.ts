/*
 * Plays the chat pages as a signed-in user and checks what appears on the screen. Messages from
 * drivers are made by posting to the `/platform/control/messages` address, and network faults by
 * `app.trouble`, which has to be set before the tap that causes the request. Locators are looked
 * up again at each use, so the same constant serves before and after a change. Where a test
 * expects that something is absent, it first waits for a sign that the page has got that far,
 * because an absence is also true too early.
 */
import type { Page } from '@playwright/test';
import { App, expect, test } from './app.ts';

// The posts below name the same phone number as this login, so their messages reach the user whose
// chats are open.
test.beforeEach(async ({ app }) => {
  await app.open();
  await app.signIn('13800000001');
});

test('finds a driver by plate, and resends a lost message once', async ({ app, page }) => {
  await app.openChats();
  await page.getByRole('button', { name: '成员' }).tap();
  await expect(page.getByRole('button', { name: '马永强' })).toBeVisible();
  // An unfinished plate in lower case. It must not cause a request of its own, or the count below
  // would be 3.
  await page.getByLabel('车牌/姓名').fill('陕a8');
  await page.getByLabel('车牌/姓名').fill('陕a8k326');
  await expect(page.getByText('—— 1个成员 ——')).toBeVisible();
  // One request for all people, and one for the complete plate.
  expect(await app.countRequests('/single-chat-members')).toBe(2);
  await page.getByRole('button', { name: '赵师傅' }).tap();

  await expect(page.getByRole('heading', { name: '赵师傅' })).toBeVisible();
  const messages = page.getByRole('article');
  await expect(messages.last()).toHaveText('好嘞👌');
  await page.getByLabel('聊天内容').fill('尿素给您留了两箱');
  // With `always`, the fault lasts until `endTrouble`. An automatic retry therefore can't deliver
  // the message before the button for retrying is seen.
  await app.trouble({ path: '/sdk/send', drop: true, times: 'always' });
  await page.getByRole('button', { name: '发送' }).tap();
  const retry = page.getByRole('button', { name: '等待发送，点击重试' });
  await expect(retry).toBeVisible();
  await app.endTrouble();
  await retry.tap();
  // The sent message and the driver's reply are the last two of 8, at the indexes 6 and 7. If the
  // retry had delivered the text twice, there would be more.
  await expect(messages).toHaveCount(8);
  await expect(messages.nth(6)).toHaveText('已读尿素给您留了两箱');
  // The driver's reply.
  await expect(messages.last()).not.toContainText('尿素给您留了两箱');
});

test('shows a dot until the new messages were read', async ({ app, page }) => {
  // Matches a dot anywhere on the page, so a count of 0 covers all rows and tabs that are shown.
  const unread = page.getByRole('img', { name: '有未读消息' });
  const data = { phone: '13800000001', from: '陕AD07715', text: '还有多久能加上油？' };
  const driverWrites = () => page.request.post(`${app.address}/platform/control/messages`, { data });
  await driverWrites();
  await app.openChats();
  // Messages that couldn't be shown don't count as read.
  await app.trouble({ path: '/sdk/fetchHistory', status: 502 });
  await page.getByRole('button', { name: '有未读消息 马永强' }).tap();
  // Going back before this text appears would only test a chat that was left while loading, not
  // one that failed.
  await expect(app.button('加载失败，点击重试')).toBeVisible();
  await page.goBack();
  // The name includes the unread mark, so finding the button again proves that the dot survived
  // the failed visit.
  await page.getByRole('button', { name: '有未读消息 马永强' }).tap();
  const message = page.getByRole('article').filter({ hasText: '还有多久能加上油？' });
  await expect(message).toHaveCount(1);
  // New messages count as read at once while the chat is open.
  await driverWrites();
  await expect(message).toHaveCount(2);

  await page.goBack();
  // Wait for the list first. While it isn't there yet, a count of 0 would prove nothing.
  await expect(page.getByRole('button', { name: '马永强' })).toBeVisible();
  await expect(unread).toHaveCount(0);
  await page.goBack();
  await expect(page.getByRole('button', { name: '我的' })).toBeVisible();
  await expect(unread).toHaveCount(0);
});

test('moves a chat with a new message up without shifting visible rows', async ({ app, page }) => {
  const write = (from: string) =>
    page.request.post(`${app.address}/platform/control/messages`, {
      data: { phone: '13800000001', from, text: '还有多久能加上油？' },
    });
  const trucks = '陕B5C731 陕J83L20 宁A9N405 陕V4R612 陕D27E50 鲁H8U339 陕C60W74 陕F1Q586 晋J75Z02 蒙K3S917';
  // Each post is awaited before the next, so the messages arrive in this order. The ten plates
  // give the ten rows counted below.
  for (const truck of trucks.split(' ')) await write(truck);
  await app.openChats();
  const rows = page.getByRole('button', { name: '还有多久能加上油？' });
  await expect(rows).toHaveCount(10);
  // Puts the fifth row at the upper edge. The rows above it are now out of sight, and a chat that
  // moves to the top moves into that hidden part.
  await rows.nth(4).evaluate((row) => row.scrollIntoView());
  const below = page.getByRole('button', { name: '牛志刚' });
  // `boundingBox` gives null for a row that isn't rendered, which counts as 0 here.
  const place = async () => (await below.boundingBox())?.y ?? 0;
  const before = await place();
  const moved = async () => Math.abs((await place()) - before);
  // A message from the topmost visible person, and one from somebody new.
  await write('陕D27E50');
  // Wait for the new order before measuring, or the position would be that of the old list.
  await expect(rows.first()).toContainText('康建平');
  expect(await moved()).toBeLessThan(2);
  await write('陕G9J804');
  // The eleventh row is added above the visible ones. Without a correction of the scroll position,
  // it would push them down by its own height.
  await expect(rows).toHaveCount(11);
  expect(await moved()).toBeLessThan(2);
  // Leaving the tab and returning must also keep the scroll position.
  await app.button('系统').tap();
  await app.button('聊天').tap();
  expect(await moved()).toBeLessThan(2);
});

test('reports a failed message after the user has left the chat', async ({ app, page }) => {
  await app.openChats();
  // Goes back without waiting for an answer. With the delay of 500 set below, the result arrives
  // when the chat is already closed.
  const writeAndLeave = async (text: string) => {
    await page.getByRole('button', { name: '马永强' }).tap();
    await page.getByLabel('聊天内容').fill(text);
    await page.getByRole('button', { name: '发送' }).tap();
    await page.goBack();
  };
  const toast = page.getByText('给马永强的消息');
  await app.trouble({ path: '/sdk/send', delay: 500, drop: 'answered' });
  // Start listening before the tap, because an event that fires earlier would be missed. The
  // promise is awaited only after the user has left.
  const failedRequest = page.waitForEvent('requestfailed', (request) => request.url().endsWith('/sdk/send'));
  await writeAndLeave('柴油已备好');
  await failedRequest;
  // The request failed in the browser, yet the chat list shows the text, and no failure may be
  // reported for it.
  await expect(page.getByRole('button', { name: '马永强' })).toContainText('柴油已备好');
  await app.betweenTaps();
  await expect(toast).toHaveCount(0);

  // An answer with status 422 is a refusal, not a broken connection, so this time the user must be
  // told.
  await app.trouble({ path: '/sdk/send', delay: 500, status: 422 });
  await writeAndLeave('还有尿素');
  await expect(toast).toHaveText('给马永强的消息发送失败');
  await page.getByRole('button', { name: '马永强' }).tap();
  const messages = page.getByRole('article');
  await expect(messages.last()).toContainText('发送失败，点击重试');
  // The message whose request broke off is in the chat exactly once.
  await expect(messages.filter({ hasText: '柴油已备好' })).toHaveCount(1);
  // The failed message stays at its position.
  const data = { phone: '13800000001', from: '陕AD07715', text: '油卡付不了款' };
  await page.request.post(`${app.address}/platform/control/messages`, { data });
  await expect(messages.last()).toHaveText('油卡付不了款');
});

test('delivers messages once and in order despite network errors and restarts', async ({
  app,
  page,
  context,
}) => {
  const openChat = async (window: App) => {
    await window.openChats();
    await window.page.getByRole('button', { name: '马永强' }).tap();
  };
  const write = async (window: Page, text: string) => {
    await window.getByLabel('聊天内容').fill(text);
    await app.betweenTaps();
    await window.getByRole('button', { name: '发送' }).tap();
  };
  // Removes the read mark in front of a text, so `已读一` becomes `一`. The mark can change at any
  // time and would make the comparison of the two windows unstable.
  const textsIn = (window: Page) =>
    window
      .getByRole('article')
      .evaluateAll((all) => all.map((one) => one.textContent?.replace(/[已未]读/, '')));
  // Pages of one context share their storage, so the second window needs no login of its own.
  const other = await context.newPage();
  const second = new App(other, app.address);
  await second.open();
  await openChat(app);
  await openChat(second);

  await app.trouble({ path: '/sdk/send', drop: 'answered' });
  await write(page, '一');
  await app.trouble({ path: '/sdk/send', drop: true, times: 'always' });
  await write(page, '二');
  await write(page, '三');
  await write(other, '四');
  // Reload only when a message is shown as waiting, so that the restart really interrupts the
  // sending.
  await expect(page.getByText('等待发送').first()).toBeVisible();
  await page.reload();
  await app.endTrouble();
  await openChat(app);
  // Where the other window's message ends up among the rest isn't fixed, so first only the set is
  // compared. `toSorted` orders by character code, which puts `三` before `二`.
  await expect.poll(async () => (await textsIn(page)).slice(-4).toSorted()).toEqual(['一', '三', '二', '四']);
  const texts = await textsIn(page);
  // The messages of one window must keep the order in which they were written, even across the
  // reload.
  expect(texts.indexOf('一')).toBeLessThan(texts.indexOf('二'));
  expect(texts.indexOf('二')).toBeLessThan(texts.indexOf('三'));
  // Both windows must end up with the same texts in the same order.
  await expect.poll(() => textsIn(other)).toEqual(texts);
});

test('keeps the scroll position when new messages arrive', async ({ app, page }) => {
  const text = '我已经过了灞桥收费站，大概半小时后到，麻烦帮我留个车位，谢谢！';
  const driverWrites = (count: number) =>
    page.request.post(`${app.address}/platform/control/messages`, {
      data: { phone: '13800000001', from: '陕K39B62', text, count },
    });
  await driverWrites(200);
  await app.openChats();
  await page.getByRole('button', { name: '杨秀兰' }).tap();
  await app.clearAnchors();
  const messages = page.getByRole('article');
  await expect(messages.first()).toBeVisible();
  const list = page.locator('[class*=scroller]').filter({ has: messages });
  // The scroller counts from its lower end: 0 is the newest message, and negative values lead to
  // older ones.
  await list.evaluate((scroller) => scroller.scrollTo(0, -3000));
  // Wait until older messages were added at the top.
  await expect.poll(() => list.evaluate((scroller) => scroller.scrollHeight)).toBeGreaterThan(6000);
  // Holds on to one element. A locator with `nth(20)` could find a different message once others
  // are added.
  const read = await messages.nth(20).elementHandle();
  const place = async () => Math.round((await read?.boundingBox())?.y ?? 0);
  const before = await place();
  await driverWrites(12);
  await expect(app.button('有新消息')).toBeVisible();
  await list.evaluate((scroller) => scroller.scrollBy(0, 600));
  // Scrolling down by 600 moves the text up by 600. Any other difference would mean that the 12
  // new messages had shifted the list.
  await expect.poll(place).toBe(before - 600);
  await app.button('有新消息').tap();
  await expect.poll(() => list.evaluate((scroller) => scroller.scrollTop)).toBe(0);
  await expect(app.button('有新消息')).toBeHidden();
});

test('collapses very long texts in notices and chats', async ({ app, page }) => {
  // 19 characters repeated 5000 times make 95,000, far more than ten screens can hold.
  const text = '我已经过了灞桥收费站，大概半小时后到。'.repeat(5000);
  const data = { phone: '13800000001', from: '陕K39B62', text, count: 5 };
  await page.request.post(`${app.address}/platform/control/messages`, { data });
  // The content is itself a JSON string inside the JSON answer, so it is encoded separately.
  const msgContent = JSON.stringify({ action: 'site_message_push', title: '安全提醒', content: text });
  const list = [{ id: '1', msgType: 0, msgContent, createTime: '2026-01-01 08:00:00' }];
  await app.trouble({ path: '/get-system-message', code: '0', data: { list }, times: 'always' });
  await app.button('我的').tap();
  await app.button('消息').tap();
  // Finds the last article of whichever page is open, so it serves for the notice and later for
  // the chat.
  const last = page.getByRole('article').last();
  /** In screen heights. */
  const height = () => last.evaluate((article) => article.clientHeight / innerHeight);
  await expect(last).toContainText('安全提醒');
  expect(await height()).toBeLessThan(10);

  await app.button('聊天').tap();
  await page.getByRole('button', { name: '杨秀兰' }).tap();
  await expect(last).toContainText('半小时后到');
  expect(await height()).toBeLessThan(10);
  // Measured in a single step, because a font that loads meanwhile can change the line breaks.
  const moved = await last.getByRole('button', { name: '展开' }).evaluate((button: HTMLElement) => {
    const top = () => button.parentElement?.getBoundingClientRect().top ?? 0;
    const before = top();
    // `click` runs the handlers before it returns, and reading the rectangle afterwards forces a
    // new layout, so no wait is needed in between.
    button.click();
    return Math.abs(top() - before);
  });
  expect(moved).toBeLessThan(2);
  expect(await height()).toBeGreaterThan(10);
});
