import type { Route } from '#kv_component_library/navigation/Route.ts';
import type { SiteGoodsSku } from '#pages/goods/models.ts';
import { openSiteGoodsPicker } from '#pages/goods/openSiteGoodsPicker.tsx';
import type { DefaultSiteGoodsSku } from '#pages/home/models.ts';

/** Goods for which the site sets a price: those shown on the home page, or others selected by the user. */
export interface PricedGoods
  extends Pick<SiteGoodsSku, 'id' | 'siteGoodsSkuName' | 'categoryCode' | 'unit' | 'marketPrice'> {
  siteGoodsId: string | null;
}

export const goodsOfHome = ({ siteGoodsSkuId, ...goods }: DefaultSiteGoodsSku): PricedGoods => ({
  ...goods,
  id: siteGoodsSkuId,
});

export async function pickPricedGoods(route: Route): Promise<PricedGoods | undefined> {
  const goods = await openSiteGoodsPicker(route);
  // This service expects the id of the catalogue.
  return goods && { ...goods, siteGoodsId: goods.skuId };
}
