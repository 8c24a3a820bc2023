import type { Platform } from '../createPlatform.ts';
import { newId } from '../newId.ts';
import { pick } from '../pick.ts';
import { accounts } from './accounts.ts';
import { sites } from './sites.ts';

export type SiteGoodsSku = ReturnType<typeof newSiteGoodsSku>;

/** A kind of energy that the platform knows; each site that sells it has a `SiteGoodsSku` of its own for it. */
type Energy = ReturnType<typeof newEnergy>;

const newEnergy = (
  category: { id: string; categoryCode: string; categoryName: string },
  skuName: string,
) => ({
  skuId: newId(),
  skuName,
  spuName: category.categoryName,
  skuData: JSON.stringify([{ skuArgsName: '规格', skuArgsValue: skuName }]),
  siteGoodsSkuName: skuName === category.categoryName ? skuName : skuName + category.categoryName,
  categoryId: category.id,
  categoryCode: category.categoryCode,
  unit: category.categoryCode === 'LNG' ? 'kg' : 'L',
});

const newSiteGoodsSku = (siteId: string, energy: Energy, marketPrice: number, formerPrice = marketPrice) => {
  const id = newId();
  return {
    ...energy,
    id,
    siteGoodsSkuId: id,
    siteGoodsId: newId(),
    siteId,
    /** The listing price; pages tell how far it is from the former one. */
    marketPrice,
    formerPrice,
    /** What drivers pay less for each unit. */
    siteDiscountVal: 0.12,
  };
};

/** The energy that sites sell. Its price stands here alone: home, maps, orders and pickers all tell this one. */
export function siteGoods({ mall, use }: Platform) {
  const { person } = use(accounts);
  const { categories, ownSite, siteOf } = use(sites);
  const energies = categories.flatMap((category) =>
    (category.categoryCode === 'CY' ? ['0#', '-10#'] : [category.categoryName]).map((skuName) =>
      newEnergy(category, skuName),
    ),
  );
  const [summerDiesel, winterDiesel, gas] = energies as [Energy, Energy, Energy];

  const station = siteOf(person('13800000001').bizAccountId)?.id ?? '';
  const fillingStation = siteOf(person('13800000006').bizAccountId)?.id ?? '';
  const all: SiteGoodsSku[] = [
    newSiteGoodsSku(station, summerDiesel, 6.86, 6.95),
    newSiteGoodsSku(station, winterDiesel, 7.32, 7.25),
    newSiteGoodsSku(station, gas, 4.98),
    newSiteGoodsSku(fillingStation, summerDiesel, 6.79),
  ];
  const goodsOf = (siteId: unknown) => all.filter((sku) => sku.siteId === siteId);

  mall.post('/site/api/condition/sites/site-goods/site-goods-skus', '0', ({ account, body }) =>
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

  return { goodsOf };
}
