import type { Platform } from '../createPlatform.ts';
import { type Goods, newOrder, type Order, type OrderState } from '../orders/newOrder.ts';
import drum from '../pictures/drum.svg?raw';
import { files } from './files.ts';
import { shopSales } from './shopSales.ts';
import { siteGoods } from './siteGoods.ts';
import { sites } from './sites.ts';
import { supplySeeds } from './supplySeeds.ts';

// biome-ignore format: a list, not one line each
const states: OrderState[] = [
  'waiting_write_off', 'paid', 'paid', 'wait_market_confirm', 'paid', 'cancel', 'paid', 'refund', 'paid', 'paid',
];

/** Orders of the last weeks for two sites: one that sells everything, and one that mostly sells goods of its shop. */
export function orderSeeds({ use }: Platform) {
  const { station, fillingStation } = use(sites);
  const { onSale } = use(shopSales);
  const drumPicture = use(files).addPicture(drum);

  const energy = use(siteGoods).goodsOf(station.id);
  const fuels = energy.map(
    (sku): Goods => ({
      siteGoodsType: 'energy',
      categoryId: sku.categoryId,
      categoryCode: sku.categoryCode,
      categoryName: sku.spuName,
      firstCategoryName: '能源',
      goodsSkuId: sku.skuId,
      siteGoodsSkuName: sku.siteGoodsSkuName,
      goodsSpuName: sku.spuName,
      specifications: { 规格: sku.skuName },
      goodsUnit: sku.unit,
      siteGoodsSkuMainPicture: drumPicture,
      // A getter, because drivers pay the current price.
      get unitPrice() {
        return sku.marketPrice;
      },
      get siteDiscountVal() {
        return sku.siteDiscountVal;
      },
    }),
  );

  const handedOut = use(supplySeeds)
    .filter(({ isOffShelf }) => !isOffShelf)
    .map(({ ordered }) => ordered);

  /** Goods that drivers buy at each site. Redemption codes start with `code` and increase by ten. */
  // biome-ignore format: a table
  const sales = [
    { site: station.id, choice: () => [...fuels, ...fuels.slice(0, 1)], length: 64, spacing: 7, code: 88000001 },
    { site: station.id, choice: () => onSale(station.id), length: 24, spacing: 45, code: 88000002 },
    { site: station.id, choice: () => handedOut, length: 16, spacing: 90, code: 88000003 },
    { site: fillingStation.id, choice: () => onSale(fillingStation.id), length: 12, spacing: 80, code: 88000006 },
  ];
  /** The newest come first. Older orders are further apart. */
  const orders = sales.flatMap(({ site, choice, length, spacing, code }) =>
    Array.from({ length }, (_, number) =>
      newOrder(site, turn(choice(), number), {
        number,
        state: turn(states, number),
        minutesAgo: 12 + 20 * number + spacing * number ** 2,
        writeOffNumber: String(code + 10 * number),
      }),
    ),
  );
  const used = orders.find(({ state }) => state === 'paid');
  if (used) used.writeOffNumber = '88000009';

  /** Creates a new order. Returns undefined if the site sells nothing of this kind. */
  function orderNow(site: string, siteGoodsType?: unknown): Order | undefined {
    const sale = sales.find(
      (one) =>
        one.site === site &&
        one.choice().some((goods) => !siteGoodsType || goods.siteGoodsType === siteGoodsType),
    );
    if (!sale) return;
    const number = sale.length++;
    return newOrder(site, turn(sale.choice(), number), {
      number,
      state: 'waiting_write_off',
      minutesAgo: 0,
      writeOffNumber: String(sale.code + 10 * number),
    });
  }

  return { orders, orderNow };
}

const turn = <T>(list: readonly T[], number: number) => list[number % list.length] as T;
