import type { Platform } from '../createPlatform.ts';
import { distance } from '../market/distance.ts';
import { neighbours } from '../market/neighbours.ts';
import { pick } from '../pick.ts';
import type { Fields } from '../services.ts';
import { accounts } from './accounts.ts';
import { orders } from './orders.ts';
import { type SiteGoodsSku, siteGoods } from './siteGoods.ts';
import { type Site, sites } from './sites.ts';

/** What energy costs at a site and around it. */
export function market({ bff, mall, use, user }: Platform) {
  const { person } = use(accounts);
  const { ownSite, siteOf } = use(sites);
  const { goodsOf } = use(siteGoods);
  const { soldToday } = use(orders);

  /** Sites of this platform's owners, whose prices change, and those of others. */
  const everywhere = () => [
    ...['13800000001', '13800000006']
      .map((phone) => siteOf(person(phone).bizAccountId))
      .filter((site) => site !== undefined)
      .map(({ id, siteName, siteLat, siteLon }) => ({
        id,
        name: siteName,
        lat: siteLat,
        lon: siteLon,
        bargain: undefined,
        priceOf: (sku: SiteGoodsSku) => goodsOf(id).find(({ skuId }) => skuId === sku.skuId)?.marketPrice,
      })),
    ...neighbours,
  ];

  /** The nearest first. */
  const sitesAround = (own: Site, { lat, lon, radius }: Fields) =>
    everywhere()
      .filter(({ id }) => id !== own.id)
      .map((site) => ({ ...site, distance: distance({ lat: Number(lat), lon: Number(lon) }, site) }))
      .filter((site) => site.distance * 1000 <= Number(radius))
      .sort((one, other) => one.distance - other.distance);

  /** What the sites around ask for the same goods. */
  function compared(sku: SiteGoodsSku, around: ReturnType<typeof sitesAround>) {
    const sellers = around.flatMap((site) => {
      const price = site.priceOf(sku);
      const { id, name, lat, lon, bargain } = site;
      return price === undefined
        ? []
        : [
            {
              id,
              siteId: id,
              name,
              siteName: name,
              lat,
              lon,
              distance: site.distance,
              price,
              bargainDescription: bargain ?? '',
            },
          ];
    });
    const fen = sellers.reduce((sum, { price }) => sum + Math.round(price * 100), 0);
    return {
      ...pick(sku, 'skuId', 'skuName', 'spuName'),
      averagePrice: sellers.length ? Math.round(fen / sellers.length) / 100 : null,
      sites: sellers,
    };
  }

  function described(sku: SiteGoodsSku, site: Site) {
    const { marketPrice, formerPrice, siteDiscountVal } = sku;
    return {
      // biome-ignore format: a list of keys, not one line each
      ...pick(
        sku, 'id', 'siteGoodsSkuId', 'siteGoodsId', 'siteId', 'categoryId', 'categoryCode', 'skuData', 'skuName',
        'spuName', 'siteGoodsSkuName', 'unit', 'marketPrice', 'siteDiscountVal',
      ),
      goodsSkuId: sku.skuId,
      siteName: site.siteName,
      address: site.address,
      distance: 0,
      rate: Math.round((marketPrice / formerPrice - 1) * 10_000) / 100,
      salesVolume: soldToday(site.id, sku.skuId),
      siteFinalPrice: finalPrice(marketPrice, siteDiscountVal),
      bargainDescription: '',
      siteBargainStartTime: null,
      siteBargainEndTime: null,
    };
  }

  bff.post('/gas-station-bff/api/market/map/site-goods-info', '0', ({ account, body }) => {
    const site = ownSite(account, body.siteId);
    const own = goodsOf(site.id);
    const around = sitesAround(site, body);
    const sku = own.find(({ skuId }) => skuId === body.goodsSkuId) ?? own[0];
    const onMap = {
      ...pick(site, 'id'),
      name: site.siteName,
      lat: site.siteLat,
      lon: site.siteLon,
      distance: 0,
      cooperativeType: 'NORMAL',
      hasBargainDescription: false,
      bargainDescription: '',
    };
    if (!sku) {
      return {
        defaultSiteGoodsSkus: null,
        peripheralSiteRspDTOList: [{ ...onMap, hasPrice: false }],
        siteGoodsSKusRspDTOList: [],
      };
    }
    const goods = pick(sku, 'categoryCode', 'skuName', 'spuName', 'siteGoodsSkuName', 'unit');
    const priced = (price: number | undefined, discount = 0) => ({
      price,
      marketPrice: price,
      finalPrice: price && finalPrice(price, discount),
      hasPrice: price !== undefined,
    });
    return {
      defaultSiteGoodsSkus: { ...described(sku, site), siteSkuRspDTO: compared(sku, around) },
      peripheralSiteRspDTOList: [
        { ...onMap, ...goods, ...priced(sku.marketPrice, sku.siteDiscountVal) },
        ...around.map(({ priceOf, bargain = '', ...neighbour }) => ({
          ...neighbour,
          ...goods,
          ...priced(priceOf(sku)),
          cooperativeType: 'NORMAL',
          hasBargainDescription: bargain !== '',
          bargainDescription: bargain,
        })),
      ],
      siteGoodsSKusRspDTOList: own.map((one) => described(one, site)),
    };
  });

  mall.post('/site/api/business/condition/market/map/site-goods-info', '0', ({ account, body }) => {
    const site = ownSite(account, body.siteId);
    const asked = [body.goodsSkuIds ?? []].flat();
    const own = goodsOf(site.id).filter(({ skuId }) => !asked.length || asked.includes(skuId));
    const around = sitesAround(site, body);
    return {
      siteAndSkuList: own.map((sku) => compared(sku, around)),
      siteGoodsSKusRspDTOList: own.map((sku) => described(sku, site)),
    };
  });

  user.get('/adapter/v1/orgs/org-configs/:bizAccountId', 0, () => ({
    supplier_allow_view_goods_prices: '1',
    supplier_allow_self_set_discount: '1',
  }));
}

const finalPrice = (marketPrice: number, discount: number) =>
  (Math.round(marketPrice * 100) - Math.round(discount * 100)) / 100;
