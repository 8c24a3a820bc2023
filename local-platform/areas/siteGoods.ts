import { ApiError } from '../ApiError.ts';
import { rounded } from '../amounts.ts';
import type { Platform } from '../createPlatform.ts';
import type { Account } from '../newAccount.ts';
import { newId } from '../newId.ts';
import { skuDataOf } from '../orders/newOrder.ts';
import { pick } from '../pick.ts';
import { day } from '../timestamp.ts';
import { type Site, sites } from './sites.ts';

export type SiteGoodsSku = ReturnType<typeof newSiteGoodsSku>;

/** A discount per unit for a limited time. */
export interface Promotion {
  id: string;
  amount: number;
  start: Date;
  end: Date;
  /** The listing price when the promotion ended, if it has changed since. */
  marketPrice?: number;
}

/** Start and end are in days from now. */
const promotion = (amount: number, start: number, end: number): Promotion => ({
  id: newId(),
  amount,
  start: new Date(Date.now() + start * day),
  end: new Date(Date.now() + end * day),
});

export const isRunning = ({ end }: Promotion): boolean => end.getTime() > Date.now();

/** A kind of energy on the platform. Each site that sells it has its own `SiteGoodsSku`. */
type Energy = ReturnType<typeof newEnergy>;

const newEnergy = (
  category: { id: string; categoryCode: string; categoryName: string },
  skuName: string,
) => ({
  skuId: newId(),
  skuName,
  spuName: category.categoryName,
  skuData: skuDataOf({ 规格: skuName }),
  siteGoodsSkuName: skuName === category.categoryName ? skuName : skuName + category.categoryName,
  categoryId: category.id,
  categoryCode: category.categoryCode,
  unit: category.categoryCode === 'LNG' ? 'kg' : 'L',
});

const newSiteGoodsSku = (
  siteId: string,
  energy: Energy,
  [marketPrice, formerPrice = marketPrice]: [number, number?],
  /** The newest come first. At most one is running. */
  promotions: Promotion[] = [],
) => {
  const id = newId();
  return {
    ...energy,
    id,
    siteGoodsSkuId: id,
    siteGoodsId: newId(),
    siteId,
    /** The listing price. Pages show its change since `formerPrice`. */
    marketPrice,
    formerPrice,
    promotions,
    /** The current discount per unit. */
    get siteDiscountVal() {
      return promotions.find(isRunning)?.amount ?? 0;
    },
    /** The price that drivers pay. */
    get siteFinalPrice(): number {
      return rounded(this.marketPrice - this.siteDiscountVal);
    },
  };
};

/** The energy sold by the sites. All pages get their prices from here. */
export function siteGoods({ mall, use }: Platform) {
  const { categories, ownSite, station, fillingStation } = use(sites);
  const energies = categories.flatMap((category) =>
    (category.categoryCode === 'CY' ? ['0#', '-10#'] : [category.categoryName]).map((skuName) =>
      newEnergy(category, skuName),
    ),
  );
  const [summerDiesel, winterDiesel, gas] = energies as [Energy, Energy, Energy];

  const all: SiteGoodsSku[] = [
    newSiteGoodsSku(
      station.id,
      summerDiesel,
      [6.86, 6.95],
      [promotion(0.12, -20, 45), promotion(0.08, -50, -20)],
    ),
    newSiteGoodsSku(station.id, winterDiesel, [7.32, 7.25], [promotion(0.15, -9, 5.3)]),
    newSiteGoodsSku(station.id, gas, [4.98], [promotion(0.1, -37, -7)]),
    newSiteGoodsSku(fillingStation.id, summerDiesel, [6.79]),
  ];
  const goodsOf = (siteId: unknown) => all.filter((sku) => sku.siteId === siteId);

  mall.post('/site/api/condition/sites/site-goods/site-goods-skus', ({ account, body }) =>
    goodsOf(ownSite(account, body.siteId).id)
      .filter(({ categoryId }) => !body.categoryId || categoryId === body.categoryId)
      .map((sku) =>
        // biome-ignore format: a list of keys, not one line each
        pick(
          sku, 'id', 'skuId', 'siteGoodsSkuId', 'skuData', 'skuName', 'spuName', 'categoryCode', 'categoryId',
          'unit', 'siteGoodsSkuName', 'marketPrice',
        ),
      ),
  );

  /** Returns goods of the caller's own site for the ids in a URL. */
  function skuOf(account: Account, params: Readonly<Record<string, string | undefined>>): SiteGoodsSku {
    const sku = goodsOf(ownSite(account, params.siteId).id).find(({ id }) => id === params.skuId);
    if (!sku) throw new ApiError('商品不存在或已下架');
    return sku;
  }

  /** Adds the energy that a new site has applied for, at the prices of the demo site. */
  function sell({ id, categoryIds }: Site): void {
    const sold = energies.filter(({ categoryId }) => categoryIds.split(',').includes(categoryId));
    for (const energy of sold) {
      const { marketPrice = 0 } = goodsOf(station.id).find(({ skuId }) => skuId === energy.skuId) ?? {};
      all.push(newSiteGoodsSku(id, energy, [marketPrice]));
    }
  }

  return { goodsOf, skuOf, sell };
}
