import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';

/** The page, sheet or dialog that reacts to input. */
const top = (page: Page) => page.locator('[data-route]:not([inert])');
const button = (page: Page, name: string | RegExp) => top(page).getByRole('button', { name, exact: true });
const tab = (page: Page, name: string) => top(page).getByRole('tab', { name });
const cards = (page: Page) => top(page).getByRole('article');
const content = (page: Page) => top(page).getByLabel('营销内容');

const route = '榆林市榆阳区 → 西安市雁塔区';

test.beforeEach(async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await expect(button(page, route)).toBeVisible();
  await page
    .getByLabel('地图')
    .first()
    .tap({ position: { x: 40, y: 280 } });
  await expect(top(page).getByLabel('价格对比')).toContainText('当前售价¥6.86/L');
  await button(page, '发布营销').tap();
  await expect(top(page)).toContainText('当前售价¥6.86/L');
});

async function openRunning(page: Page): Promise<void> {
  await button(page, '营销记录').tap();
  await tab(page, '进行中').tap();
  await expect(cards(page)).toHaveCount(1);
}

test('saves an edited special price although the response gets lost', async ({ app, page }) => {
  await openRunning(page);
  await expect(cards(page)).toContainText('0#柴油');
  await button(page, '编辑').tap();
  await expect(button(page, route)).toBeVisible();
  await content(page).fill('😀专线特价\n另送热水');
  await expect(content(page)).toHaveValue('专线特价\n另送热水');

  // If the price of other goods can't be loaded, the previous one isn't shown.
  await app.trouble({ path: '/map/marketing-site-info', status: 502 });
  await button(page, '商品 0#').tap();
  await button(page, '-10#').tap();
  await expect(top(page)).toContainText('当前售价--');
  await button(page, '加载失败，点击重试').tap();
  await expect(top(page)).toContainText('当前售价¥7.32/L');

  await button(page, route).tap();
  await tab(page, '即将发货').tap();
  await expect(button(page, route)).toHaveCount(1);
  await page.goBack();
  await button(page, route).tap();
  await button(page, '周边全部线路-50条').tap();
  await expect(button(page, '周边全部线路-50条')).toBeVisible();
  await expect(content(page)).toHaveValue('专线特价\n另送热水');

  await app.trouble({ path: '/site/site-goods-sku-bargain-price', method: 'PUT', drop: 'answered' });
  await button(page, '确认').tap();
  await expect(top(page)).toContainText('专线特价将由¥6.95变为¥7.32');
  await button(page, '确认').tap();
  await expect(page.getByText('编辑成功')).toBeVisible();
  await expect(cards(page)).toContainText('-10#柴油');
  await expect(cards(page)).toContainText('¥7.32/L');
  await expect(cards(page)).toContainText('另送热水');
  await button(page, '编辑').tap();
  await expect(button(page, '周边全部线路-50条')).toBeVisible();
});

test('saves an edited special price that has started meanwhile', async ({ app, page }) => {
  await button(page, '营销记录').tap();
  const responded = page.waitForResponse(/site-goods-sku-bargain-price\/\d+$/);
  await button(page, '编辑').tap();
  const { data: record } = await (await responded).json();
  await content(page).fill('LNG专线特价，另送热水');
  await app.elsewhere('PUT', '/platform/bff/gas-station-bff/api/site/site-goods-sku-bargain-price', {
    ...record,
    routeIds: record.routeIds.split(','),
    siteBargainStartTime: '2026-01-01 08:00:00',
  });
  await button(page, '确认').tap();
  await expect(top(page)).toContainText('是否修改更新该营销活动');
  await button(page, '确认').tap();
  await expect(page.getByText('编辑成功')).toBeVisible();
  await tab(page, '进行中').tap();
  const edited = cards(page).filter({ hasText: 'LNG专线特价，另送热水' });
  await expect(edited).toContainText('2026-01-01 08:00:00');
});

test('ends a special price and lists it under 已结束', async ({ app, page }) => {
  await openRunning(page);
  await app.trouble({ path: '/site-goods-sku-bargain-price/:id', method: 'DELETE', drop: 'answered' });
  await button(page, '失效').tap();
  await button(page, '确认').tap();
  await expect(page.getByText('失效成功')).toBeVisible();
  await expect(top(page).getByText('暂无数据')).toBeVisible();

  // A late response must not fill the tab that was opened meanwhile.
  await app.trouble({ path: '/page/condition/site-goods-sku-bargain-price', delay: 2000 });
  const pending = page.waitForResponse((response) => !!response.request().postData()?.includes('notStart'));
  await tab(page, '未开始').tap();
  await tab(page, '已结束').tap();
  await expect(cards(page).first()).toContainText('榆林专线司机');
  await expect(button(page, '编辑')).toHaveCount(0);
  await cards(page).last().scrollIntoViewIfNeeded();
  await expect(cards(page)).toHaveCount(14);
  await pending;
  await expect(cards(page).filter({ hasText: '下周起LNG专线特价' })).toHaveCount(0);
});

test('publishes a special price from the marketing records', async ({ app, page }) => {
  await button(page, '发布').tap();
  await expect(page.getByText('请选择起始时间').last()).toBeVisible();
  for (const time of [/^起始时间/, /^截止时间/]) {
    await button(page, time).tap();
    await button(page, '确认').tap();
  }
  await content(page).fill('专线司机加油送早餐');
  await button(page, '发布').tap();
  await expect(top(page)).toContainText('该商品已有专线特价，将继续有效');
  await button(page, '取消').tap();

  await button(page, '商品 0#').tap();
  await button(page, '-10#').tap();
  await expect(top(page)).toContainText('当前售价¥7.32/L');
  await button(page, '发布').tap();
  await expect(button(page, '发布并推广')).toBeVisible();
  await expect(content(page)).toHaveValue('专线司机加油送早餐');
  await expect(button(page, '营销期限 --')).toBeVisible();
  await page.goBack();
  await app.betweenTaps();
  await expect(content(page)).toHaveValue('专线司机加油送早餐');

  await button(page, '发布').tap();
  await button(page, /^营销期限/).tap();
  await tab(page, '选持续时间').tap();
  await button(page, '确定').tap();
  await button(page, '发布并推广').tap();
  // There already is a running advertisement, so the app asks whether to replace it.
  await button(page, '确定').tap();
  await page.getByRole('dialog', { name: '发布并推广成功' }).getByText('查看营销记录').tap();
  await expect(cards(page).first()).toContainText('专线司机加油送早餐');
  await page.goBack();
  await expect(button(page, '发布并推广')).toBeVisible();
  await page.goBack();
  // The form has closed, and the map shows the new offer.
  await expect(top(page).getByLabel('价格对比')).toBeVisible();
  await expect(top(page)).toContainText('专线司机加油送早餐');
});
