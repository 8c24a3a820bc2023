import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';

test("keeps each user's unread counts after a restart, in one tab only", async ({ app, page, context }) => {
  const open = (tab: Page) => tab.goto(`${app.address}/#/samples/userDatabase`);
  const add = (tab: Page) => tab.getByRole('button', { name: '增加未读' }).tap();
  const changeUser = () => page.getByRole('button', { name: '换用户' }).tap();

  await open(page);
  test.skip(await app.isInOlderBrowser(), 'the app does without the counts');
  await add(page);
  await expect(page.getByText('没有数据库')).toBeVisible();
  await changeUser();
  await app.betweenTaps();
  await add(page);
  await expect(page.getByText('乙 1 条')).toBeVisible();
  await page.reload();
  await add(page);
  await expect(page.getByText('乙 2 条')).toBeVisible();
  await app.betweenTaps();
  await changeUser();
  await add(page);
  await expect(page.getByText('甲 1 条')).toBeVisible();

  const second = await context.newPage();
  await open(second);
  await add(second);
  await expect(second.getByText('没有数据库')).toBeVisible();
  await page.close();
  await expect(async () => {
    await add(second);
    await expect(second.getByText(/甲 [2-9] 条/)).toBeVisible({ timeout: 1000 });
  }).toPass();
});
