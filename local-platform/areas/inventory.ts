import { ApiError } from '../ApiError.ts';
import { rounded, sumOf } from '../amounts.ts';
import type { Platform } from '../createPlatform.ts';
import { newId } from '../newId.ts';
import { page } from '../page.ts';
import { day, timestamp } from '../timestamp.ts';
import { orders } from './orders.ts';
import { sites } from './sites.ts';

interface Purchase {
  siteId: string;
  /** In litres. */
  purchaseNum: number;
  purchaseAmount: number;
  purchaseTime: string;
  purchasePicture: string;
  operator: string;
}

/** Purchased litres in drums of 200 l, the newest first. */
const seeds = [600, 400, 400, 600, 400, 200, 600, 400, 600, 400, 400, 400];

/** Returns a time in the morning this number of days ago. */
function morning(daysAgo: number, number: number) {
  const date = new Date(Date.now() - daysAgo * day);
  return timestamp(new Date(date.setHours(7 + (number % 5), (number * 23) % 60, 0)));
}

/** The diesel stock of the sites: purchases minus the diesel of redeemed orders. */
export function inventory({ bff, data, mall, use }: Platform) {
  const { categories, ownSite, station } = use(sites);
  const { ordersAt } = use(orders);
  const diesel = categories.find(({ categoryCode }) => categoryCode === 'CY');

  const newPurchase = (purchase: Purchase) => ({
    id: newId(),
    categoryId: diesel?.id,
    categoryName: diesel?.categoryName,
    ...purchase,
  });
  const purchases = seeds.map((purchaseNum, number) =>
    newPurchase({
      siteId: station.id,
      purchaseNum,
      purchaseAmount: Math.round(purchaseNum * (628 - ((number * 7) % 16))) / 100,
      purchaseTime: morning(1 + 2 * number, number),
      purchasePicture: '',
      operator: station.userName,
    }),
  );

  const purchasesOf = (siteId: unknown) => purchases.filter((purchase) => purchase.siteId === siteId);
  const dieselOrders = (siteId: string, state: string) =>
    ordersAt(siteId).filter((order) => order.categoryCode === 'CY' && order.state === state);

  mall.post('/site/api/page/condition/sites/:siteId/purchase-oil', ({ account, params, body }) => {
    const { id } = ownSite(account, params.siteId);
    const found = purchasesOf(id).filter(
      ({ categoryId }) => !body.categoryId || categoryId === body.categoryId,
    );
    return page(
      found.sort((one, other) => other.purchaseTime.localeCompare(one.purchaseTime)),
      body,
    );
  });

  mall.get('/site/api/sites/:siteId/purchase-oil/total', ({ account, params }) => {
    const { id } = ownSite(account, params.siteId);
    const own = purchasesOf(id);
    return { purchaseNum: sumOf(own, 'purchaseNum'), purchaseAmount: sumOf(own, 'purchaseAmount') };
  });

  mall.post('/site/api/sites/:siteId/purchase-oil', ({ account, params, body }) => {
    const { id: siteId } = ownSite(account, params.siteId);
    if (body.categoryId && body.categoryId !== diesel?.id) throw new ApiError('请选择商品品类');
    const [purchaseNum, purchaseAmount] = [Number(body.purchaseNum), Number(body.purchaseAmount)];
    const isPossible = (value: number) => value >= 0.01 && value <= 9_999_999_999;
    if (!isPossible(purchaseNum) || !isPossible(purchaseAmount)) throw new ApiError('入库量或采购金额不正确');
    const purchaseTime = String(body.purchaseTime);
    if (!/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(purchaseTime)) throw new ApiError('请选择时间');
    const [purchasePicture, operator] = [String(body.purchasePicture ?? ''), String(body.operator ?? '')];
    purchases.push(
      newPurchase({ siteId, purchaseNum, purchaseAmount, purchaseTime, purchasePicture, operator }),
    );
  });

  bff.get('/gas-station-bff/api/count/sites/:siteId/stock', ({ account, params }) => {
    const { id, purchaseOilState } = ownSite(account, params.siteId);
    if (!purchaseOilState) return [];
    const bought = purchasesOf(id);
    const purchaseStock = sumOf(bought, 'purchaseNum');
    const writtenOff = dieselOrders(id, 'paid');
    const confirmStock = sumOf(writtenOff, 'goodsNum');
    return [
      {
        categoryCode: diesel?.categoryCode,
        categoryId: diesel?.id,
        categoryName: diesel?.categoryName,
        purchaseStock,
        purchaseAmount: sumOf(bought, 'purchaseAmount'),
        confirmStock,
        confirmAmount: sumOf(writtenOff, 'siteConfirmPrice'),
        currentStock: rounded(purchaseStock - confirmStock),
      },
    ];
  });

  data.get('/mall-site/site/estimate-write-off', ({ account, query }) => {
    const { id } = ownSite(account, query.siteId);
    return String(sumOf(dieselOrders(id, 'waiting_write_off'), 'goodsNum'));
  });
}
