import { expect, it } from 'vitest';
import { comparedGoods, MarketMapSiteGoodsInfo } from './models.ts';

const own = { goodsSkuId: '7', averagePrice: 6, siteList: [{ siteName: 'own answer' }] };
const others = (skuId: string, siteName: string) => ({ skuId, averagePrice: 7, sites: [{ siteName }] });

it.each([
  {
    what: 'the last matching list',
    list: [others('7', 'first'), others('7', 'last')],
    site: 'last',
    average: 7,
  },
  { what: 'no list of other goods', list: [others('8', 'other')], site: 'own answer', average: 6 },
  { what: 'no lists at all', list: null, site: 'own answer', average: 6 },
])('compares the first goods with nearby prices: $what', ({ list, site, average }) => {
  const response = { siteGoodsSKusRspDTOList: [own, { goodsSkuId: '8' }], siteAndSkuList: list };
  const goods = comparedGoods(MarketMapSiteGoodsInfo.read(response));
  expect([goods?.siteList?.[0]?.siteName, goods?.averagePrice]).toEqual([site, average]);
});
