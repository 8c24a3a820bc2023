import type { Page } from '@playwright/test';
import { type App, expect, test } from './app.ts';

const nearest = '榆林市榆阳区 → 西安市雁塔区';
const second = '宝鸡市陈仓区 → 西安市雁塔区';
/** The shipper of this route hides its figures. The site cooperates with it. */
const discreet = '西安市雁塔区 → 郑州市管城回族区';
const arrived = '平凉市崆峒区 → 西安市雁塔区';
const arrivedFarAway = '铜川市耀州区 → 渭南市临渭区';

/** The topmost page, sheet or dialog. */
const top = (page: Page) => page.locator('[data-route]:not([inert])');
const button = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true });
const tab = (page: Page, name: string) => top(page).getByRole('tab', { name });
const cards = (page: Page, text?: string) => top(page).getByRole('article').filter({ hasText: text });
const prices = (page: Page) => page.getByLabel('价格对比');

async function openHome(app: App, page: Page): Promise<void> {
  await app.open();
  await app.signIn('13800000001');
  await expect(button(page, nearest)).toBeVisible();
}

test('shows the selected route on the home page until the next start', async ({ app, page }) => {
  /** Until the user chooses a route, the site counts as recommended. */
  const badge = page.getByAltText('推荐站点');
  await openHome(app, page);
  await expect(badge).toBeVisible();
  await button(page, nearest).tap();
  await expect(cards(page, nearest)).toContainText('剩余金额');
  await expect(cards(page, discreet)).not.toContainText('剩余金额');
  await tab(page, '历史发货').tap();
  await button(page, arrived).tap();
  await expect(badge).toBeHidden();

  // The chosen route is the first one in its own list, appears only once, and is missing in the other list.
  await button(page, arrived).tap();
  await expect(cards(page).first()).toContainText(nearest);
  await expect(cards(page, arrived)).toHaveCount(0);
  await tab(page, '历史发货').tap();
  await expect(cards(page).first()).toContainText(arrived);
  await expect(cards(page, arrived)).toHaveCount(1);
  await button(page, '关闭').tap();

  await button(page, '订单').tap();
  await button(page, '工作台').tap();
  await expect(button(page, nearest)).toBeVisible();

  // A late response must not undo the user's choice.
  await button(page, '订单').tap();
  await app.trouble({ path: '/market/top/site-roote-page', delay: 2500 });
  const pending = page.waitForResponse(
    (response) => !!response.request().postData()?.includes('"pageSize":10,'),
  );
  await button(page, '工作台').tap();
  await button(page, nearest).tap();
  await button(page, second).tap();
  await pending;
  await page.waitForTimeout(300);
  await expect(button(page, second)).toBeVisible();
});

test('applies the radius of the big map to the home page', async ({ app, page }) => {
  const map = page.getByLabel('地图').first();
  await openHome(app, page);
  await page.getByText('站点核销榜').scrollIntoViewIfNeeded();
  await button(page, '申请成为线路合作站点').scrollIntoViewIfNeeded();
  const spot = { position: { x: 40, y: 280 } };
  // Playwright scrolls the page if the header covers the spot. A trial tap does so before the measurement.
  await map.tap({ ...spot, trial: true });
  const before = await map.boundingBox();
  await map.tap(spot);
  await expect(prices(page)).toContainText('当前售价¥6.86/L');
  await button(page, nearest).tap();
  await tab(page, '历史发货').tap();
  await expect(cards(page, arrivedFarAway)).toHaveCount(1);
  await expect(button(page, '周边全部线路')).toHaveCount(0);
  await button(page, '返回').tap();

  // After the radius has changed, no figure of the old area may be shown for the new one.
  await app.trouble({ path: '/condition/market/map/site-goods-info', status: 502 });
  await button(page, '搜索半径 50km').tap();
  await button(page, '30km').tap();
  await expect(button(page, '周边全部线路')).toBeVisible();
  await expect(prices(page)).toContainText('当前售价--');
  await prices(page).getByRole('button').tap();
  await expect(prices(page)).toContainText('当前售价¥6.86/L');
  await button(page, '周边全部线路-48条').first().tap();
  await tab(page, '历史发货').tap();
  await expect(cards(page, arrived)).toHaveCount(1);
  await expect(cards(page, arrivedFarAway)).toHaveCount(0);
  await button(page, arrived).tap();
  await button(page, arrived).tap();
  await button(page, '周边全部线路-48条').tap();

  await button(page, '商品 0#柴油').tap();
  await button(page, 'LNG').tap();
  await expect(prices(page)).toContainText('当前售价¥4.98/kg');
  await button(page, '返回').tap();
  await expect(button(page, '周边全部线路-48条')).toBeVisible();
  await expect(button(page, '搜索半径 30km')).toBeVisible();
  expect(await map.boundingBox()).toEqual(before);
});

test('applies once to cooperate with a route, even after a lost response', async ({ app, page }) => {
  const confirm = button(page, '确定');
  const isUnderReview = page.getByText('该线路的合作申请正在审核，请勿重复提交');
  const apply = async (route: string) => {
    await button(page, '申请成为线路合作站点').tap();
    await button(page, '请选择线路').tap();
    await button(page, discreet).tap();
    await expect(page.getByText('该线路已合作')).toBeVisible();
    await app.betweenTaps();
    await button(page, route).tap();
    await page.getByLabel('申请理由').fill('高速出口旁，可停50辆车');
    await confirm.tap();
  };
  await openHome(app, page);
  const request = page.waitForRequest('**/site-cooperatives');
  await apply(nearest);
  expect((await request).postDataJSON().routeId).toBeNull();
  await expect(page.getByText('您的申请已提交成功')).toBeVisible();
  await button(page, '我知道了').tap();
  await expect(confirm).toHaveCount(0);

  await apply(nearest);
  await expect(isUnderReview).toBeVisible();
  await expect(isUnderReview).toHaveCount(0);

  await button(page, nearest).tap();
  await button(page, second).tap();
  await app.trouble({ path: '/site-cooperative-applys', drop: 'answered' });
  await confirm.tap();
  await expect(page.getByText('暂时无法确认申请是否提交')).toBeVisible();
  await expect(page.getByLabel('申请理由')).toHaveValue('高速出口旁，可停50辆车');
  await app.betweenTaps();
  await confirm.tap();
  await expect(isUnderReview).toBeVisible();
});
