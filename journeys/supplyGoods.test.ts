import { expect, test } from './app.ts';

const feePath = '/labor-fee/operate/:id';
const productPath = '/platform-product/:id';

test.beforeEach(async ({ app }) => {
  await app.open();
  await app.signIn('13800000001');
  await app.button('我的').tap();
  await app.button('供应链商品').tap();
});

test('saves the labour fee after a lost response, also for new orders', async ({ app, page }) => {
  const cards = page.getByRole('article');
  const oil = cards.filter({ hasText: '重负荷柴油机油' });
  const dialog = page.getByRole('dialog', { name: '修改工时费' });
  const fee = dialog.getByLabel('最新工时费');
  await expect(oil).toContainText('工时费 ¥20.00');
  await expect(cards.filter({ hasText: '柴油滤清器' })).not.toContainText('工时费');

  await oil.getByRole('button', { name: '修改工时费' }).tap();
  await fee.fill('999.5');
  await dialog.getByRole('button', { name: '确定' }).tap();
  await expect(page.getByText('工时费不能大于999')).toBeVisible();
  await fee.fill('25.67');
  await app.trouble({ path: feePath, code: '1', message: '商品正在盘点，请稍后再试' });
  await app.betweenTaps();
  await dialog.getByRole('button', { name: '确定' }).tap();
  await expect(page.getByText('商品正在盘点，请稍后再试')).toBeVisible();
  await expect(fee).toHaveValue('25.67');
  await app.trouble({ path: feePath, drop: 'answered' });
  await app.betweenTaps();
  await dialog.getByRole('button', { name: '确定' }).tap();
  await expect(page.getByText('修改成功')).toBeVisible();
  await expect(dialog).toHaveCount(0);
  await expect(oil).toContainText('工时费 ¥25.67');

  // Ten orders, so that each of the ten goods on sale is ordered once.
  await app.newOrders({ count: 10, siteGoodsType: 'supplier_product' });
  await app.button('返回').tap();
  await app.button('订单').tap();
  await page.getByRole('tab', { name: '供应链商品' }).tap();
  await expect(cards.filter({ hasText: '重负荷柴油机油' }).first()).toContainText('工时费 ¥25.67');
});

test("shows goods with the site's fees, and updates the list", async ({ app, page }) => {
  const tyres = page.getByRole('button', { name: '全钢子午线载重轮胎' });
  await app.trouble({ path: '/store/api/pickup-store/:id', status: 502 });
  await tyres.tap();
  await expect(page.getByText('已售 800+')).toBeVisible();
  await expect(page.getByText('仓储服务费￥--/条')).toBeVisible();
  await page.getByText('加载失败，点击重试').tap();
  await expect(page.getByText('仓储服务费￥25.00/条')).toBeVisible();
  await app.button('查看商品图片1').tap();
  await expect(page.getByRole('dialog', { name: '查看图片' }).getByText('1/3')).toBeVisible();
  await page.goBack();

  await app.button('修改工时费').last().tap();
  await page.getByLabel('最新工时费').fill('65');
  await app.betweenTaps();
  await app.button('确定').tap();
  await expect(page.getByText('工时费￥65.00/条')).toBeVisible();
  await app.button('返回').tap();
  await expect(page.getByRole('article').filter({ hasText: '载重轮胎' })).toContainText('工时费 ¥65.00');
});

test('shows "not found" for deleted goods and "retry" after a network error', async ({ app, page }) => {
  const urea = page.getByRole('button', { name: '国六车用尿素溶液' });
  await app.trouble({ path: productPath, code: '0', data: null });
  await urea.tap();
  await expect(page.getByText('未找到该商品')).toBeVisible();
  await page.goBack();

  await app.trouble({ path: productPath, drop: true });
  await urea.tap();
  await page.getByText('加载失败，点击重试').tap();
  await expect(page.getByText('国六柴油车通用')).toBeVisible();
});

test('replaces the price of an expired offer by the usual one', async ({ app, page }) => {
  const offer = {
    id: '1',
    productName: '车用尿素溶液',
    isPackage: true,
    packageQuantity: 10,
    unit: '桶',
    unitPrice: 35.8,
    salePrice: 42,
    expireRemainSecond: '2',
    specifications: { categoryName: '车用尿素' },
  };
  await app.trouble({ path: productPath, code: '0', data: offer });
  await page.getByRole('button', { name: '国六车用尿素溶液' }).tap();
  await expect(page.getByText('10桶车用尿素限时购车用尿素溶液')).toBeVisible();
  await expect(page.getByText('￥35.80')).toBeVisible();
  await expect(page.getByText('￥76.00')).toBeVisible();
  await expect(page.getByText('距结束')).toHaveCount(0);
});
