import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';

test.beforeEach(async ({ app }) => {
  await app.open();
  await app.signIn('13800000001');
  await app.openChats();
});

const openMenu = (page: Page, text: string) =>
  page.getByRole('article').getByText(text, { exact: true }).click({ button: 'right' });

/** Presses with a simulated finger. A mouse couldn't show whether the menu stays open when the finger is lifted. */
async function press(page: Page, text: string): Promise<void> {
  const message = page.getByText(text, { exact: true });
  // Wait until the element no longer moves.
  await message.tap({ trial: true });
  const { x = 0, y = 0 } = (await message.boundingBox()) ?? {};
  const touch = await page.context().newCDPSession(page);
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + 9, y: y + 9 }] });
  await expect(page.getByRole('button', { name: '引用' })).toBeVisible();
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

async function sendText(page: Page, text: string): Promise<void> {
  await page.getByLabel('聊天内容').fill(text);
  await page.getByRole('button', { name: '发送' }).tap();
}

test('recalls and deletes messages, and keeps them if that fails', async ({ app, page }) => {
  const chat = page.getByRole('button', { name: '马永强' });
  await chat.tap();
  const messages = page.getByRole('article');
  await sendText(page, '一吨优惠五毛');
  await expect(messages.last()).toContainText('未读');
  const recall = page.getByRole('button', { name: '撤回' });
  await app.trouble({ path: '/sdk/recall', status: 422 });
  await openMenu(page, '一吨优惠五毛');
  await recall.tap();
  await expect(page.getByText('撤回失败')).toBeVisible();
  await openMenu(page, '一吨优惠五毛');
  await recall.tap();
  await expect(page.getByText('您撤回了一条消息')).toBeVisible();
  await expect(messages).toHaveCount(2);

  const dialog = page.getByRole('dialog', { name: '确定删除这条消息' });
  await app.trouble({ path: '/sdk/delete', drop: true, times: 2 });
  for (const left of [2, 1]) {
    await openMenu(page, '收到，周末去提。');
    await page.getByRole('button', { name: '删除' }).tap();
    await dialog.getByRole('button', { name: '删除' }).tap();
    if (left === 2) await expect(page.getByText('网络异常，请重新删除')).toBeVisible();
    await expect(messages).toHaveCount(left);
  }
  // While the loading box is shown, going back would only close that.
  await expect(page.getByRole('status', { name: '加载中' })).toHaveCount(0);
  await page.goBack();
  await chat.tap();
  await expect(messages).toHaveCount(1);
});

test('forwards a conversation as one record to several chats', async ({ page }) => {
  await page.getByRole('button', { name: '赵师傅' }).tap();
  await press(page, '老板，现在柴油什么价？');
  await page.getByRole('button', { name: '多选' }).tap();
  await page.getByRole('checkbox', { name: '0号柴油挂牌价6.86元' }).check();
  await page.getByRole('button', { name: '合并转发' }).tap();
  await page.getByRole('button', { name: '多选' }).tap();
  const done = page.getByRole('button', { name: '完成' });
  await done.tap();
  await expect(page.getByText('请至少选择一个会话')).toBeVisible();
  await page.getByRole('button', { name: '马永强' }).tap();
  await page.getByRole('button', { name: '高海峰' }).tap();
  await done.tap();
  await expect(page.getByRole('alertdialog')).toHaveText(/^您确定进行转发吗？/);
  await page.getByRole('button', { name: '确定' }).tap();
  await expect(page.getByLabel('聊天内容')).toBeVisible();

  await page.goBack();
  await page.getByRole('button', { name: /高海峰.*合并消息/ }).tap();
  await page.getByRole('button', { name: '赵师傅和王建国的聊天记录' }).tap();
  await expect(page.getByRole('heading', { name: '赵师傅和王建国的聊天记录' })).toBeVisible();
  const record = page.getByRole('article').filter({ has: page.getByRole('time') });
  await expect(record).toHaveText([/^赵师傅.*老板，现在柴油什么价？$/, /^王建国.*再优惠一毛二。$/]);
});

test('forwards selected messages separately and rejects unsent ones', async ({ app, page }) => {
  await page.getByRole('button', { name: '赵师傅' }).tap();
  await app.trouble({ path: '/sdk/send', status: 422 });
  await sendText(page, '我在站上');
  await expect(page.getByRole('button', { name: '发送失败，点击重试' })).toBeVisible();
  await openMenu(page, '不多，直接进2号位就行。');
  await page.getByRole('button', { name: '多选' }).tap();
  await page.getByRole('checkbox', { name: '行，我后天过来加满。' }).check();
  await page.getByRole('checkbox', { name: '我在站上' }).check();
  const forward = page.getByRole('button', { name: '逐条转发' });
  await forward.tap();
  await expect(page.getByText('发送失败消息不支持转发！')).toBeVisible();
  await page.getByRole('checkbox', { name: '我在站上' }).uncheck();
  await forward.tap();
  await page.getByRole('button', { name: '马永强' }).tap();
  await page.getByRole('button', { name: '确定' }).tap();
  await expect(page.getByLabel('聊天内容')).toBeVisible();

  await page.goBack();
  await page.getByRole('button', { name: /马永强.*直接进2号位/ }).tap();
  await expect(page.getByRole('article')).toContainText([
    '马师傅，您订的尿素到货了',
    '收到，周末去提。',
    '行，我后天过来加满。',
    '不多，直接进2号位就行。',
  ]);
});
