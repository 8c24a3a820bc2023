import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';

test.beforeEach(async ({ app, page }) => {
  await page.clock.setFixedTime(new Date(2026, 4, 10, 15, 30));
  await page.goto(`${app.address}/#/samples/pickers`);
});

const sheet = (page: Page) => page.getByRole('dialog');

const tap = (page: Page, name: string) => sheet(page).getByRole('button', { name, exact: true }).tap();

/** Selects one option after another, one in each column. */
async function turn(page: Page, ...texts: string[]) {
  for (const text of texts) {
    const row = sheet(page).getByRole('option', { name: text, exact: true });
    await row.tap();
    await expect(row).toHaveAttribute('aria-selected', 'true');
  }
}

test('offers only existing days when the month or year changes', async ({ page }) => {
  const shown = sheet(page).locator('[aria-selected=true]');
  await page.getByRole('button', { name: '日期', exact: true }).tap();
  await expect(shown).toHaveText(['2026年', '5月', '10日']);
  await expect(sheet(page).getByRole('option', { name: '6月', exact: true })).toHaveCount(0);
  await turn(page, '2024年', '3月', '31日', '2月');
  await expect(shown).toHaveText(['2024年', '2月', '29日']);
  await turn(page, '2023年');
  await expect(shown).toHaveText(['2023年', '2月', '28日']);
  await tap(page, '确定');
  await expect(page.getByText('2023/2/28 00:00:00')).toBeVisible();
});

test('confirms the middle row while the wheels are still moving', async ({ page }) => {
  await page.getByRole('button', { name: '日期', exact: true }).tap();
  for (const name of ['年', '月']) {
    const wheel = sheet(page).getByRole('listbox', { name });
    await wheel.dispatchEvent('touchstart');
    await wheel.evaluate((element) => element.scrollTo({ top: 0 }));
    await expect(wheel.getByRole('option').first()).toHaveAttribute('aria-selected', 'true');
  }
  await tap(page, '确定');
  await expect(page.getByText('1970/1/10 00:00:00')).toBeVisible();
});

test('keeps the sheet open when a wheel with one row is swiped', async ({ app, page }) => {
  await page.clock.setFixedTime(new Date(2026, 11, 20, 15, 30));
  await page.getByRole('button', { name: '日期和时间' }).tap();
  await turn(page, '2023年');
  const month = sheet(page).getByRole('option', { name: /月/ });
  await expect(month).toHaveText('12月');
  await app.swipe(month, 0, 200);
  await tap(page, '确认');
  await expect(page.getByText(/^2023\/12\/\d+ /)).toBeVisible();
});

test('offers no end before the start, and resets a date range', async ({ page }) => {
  const open = page.getByRole('button', { name: '日期范围' });
  const result = page.getByRole('status');
  await open.tap();
  await turn(page, '8日');
  await tap(page, '终止时间');
  await expect(sheet(page).getByRole('option', { name: /日/ })).toHaveText(['8日', '9日', '10日']);
  await turn(page, '9日');
  await tap(page, '确定');
  await expect(result).toHaveText('2026-05-08至2026-05-09');
  await expect(result).toHaveCount(0);

  await open.tap();
  await page
    .locator('[data-route]')
    .last()
    .tap({ position: { x: 180, y: 750 } });
  await expect(sheet(page)).toHaveCount(0);
  await page.waitForTimeout(500);
  await expect(result).toHaveCount(0);

  await open.tap();
  await tap(page, '重置');
  await tap(page, '确定');
  await expect(result).toHaveText('不限');
});

test('selects a month, or a range of at most one year', async ({ app, page }) => {
  const open = page.getByRole('button', { name: '月份或范围' });
  const result = page.getByRole('status');
  await open.tap();
  await turn(page, '2025年', '11月');
  await tap(page, '确定');
  await expect(result).toHaveText('2025-11-01');

  await open.tap();
  await page.getByRole('tab', { name: '自定义时间' }).tap();
  await turn(page, '2024年', '3月', '1日');
  await tap(page, '下一步');
  await expect(sheet(page).getByRole('button', { name: '终止时间' })).toHaveText('2025-03-01');
  await expect(sheet(page).getByRole('option', { name: /年/ })).toHaveText(['2024年', '2025年']);
  await turn(page, '2月');
  await app.betweenTaps();
  await tap(page, '确定');
  await expect(result).toHaveText('2024-03-01至2025-02-01');
});

test("keeps the picker's buttons visible in a low window", async ({ page }) => {
  await page.setViewportSize({ width: 375, height: 400 });
  await page.getByRole('button', { name: '起止时间' }).tap();
  await expect(sheet(page).getByRole('button', { name: '确定' })).toBeInViewport({ ratio: 1 });
  await turn(page, '8日');
  await tap(page, '确定');
  await expect(page.getByRole('status')).toContainText('2026/5/8');
});
