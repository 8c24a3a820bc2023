/*
 * Keeps the special prices of sites in one in-memory list and serves them to the app. The list is
 * filled once at setup from the goods of the demo site and the routes near it. Requests then
 * search it, change its objects in place or mark them as ended, but never add or remove any. A
 * status isn't stored: it is worked out from the clock at each use, so the same object can pass
 * from "notStart" to "start" to "end" between two requests.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import type { Account } from '../newAccount.ts';
import { newId } from '../newId.ts';
import { page } from '../page.ts';
import { fields } from '../services.ts';
import { day, timeOf, timestamp } from '../timestamp.ts';
import { routes } from './routes.ts';
import { type SiteGoodsSku, siteGoods } from './siteGoods.ts';
import { type Site, sites } from './sites.ts';

/** Texts of ended special prices, the newest first. Every third one, starting with the first, was for gas. */
const past = [
  '长途司机关怀：进站送热水、热餐券',
  '专线司机加油立减，另送挡风玻璃清洗',
  '夜间高峰，专线车辆免排队加油',
  '加注LNG送牛奶，每车一箱',
  '专线运输补贴，加满即送毛巾一条',
  '夜间加油特价，22点至次日6点',
  '司机休息站：茶水、水果免费',
  '感谢支持，老客户再享专线价',
  '加油享专线价，送早餐一份',
  '活动期间不涨价，承诺保价到底',
  '农用物资运输专线特价',
  '周末平价加油',
  '首单专线特价',
];

/**
 * With [-6, 24] the price began six days ago and has 24 days left. The price starts as the market
 * price of the goods, which is also what an edit demands.
 */
const newBargain = (
  sku: SiteGoodsSku,
  routeIds: string[],
  /** Start and end in days from now. */
  [start, end]: [number, number],
  description: string,
) => ({
  id: newId(),
  sku,
  routeIds,
  siteBargainPrice: sku.marketPrice,
  siteBargainStartTime: timestamp(new Date(Date.now() + start * day)),
  siteBargainEndTime: timestamp(new Date(Date.now() + end * day)),
  description,
  isEnded: false,
});
type Bargain = ReturnType<typeof newBargain>;

const statusOf = ({ isEnded, siteBargainStartTime, siteBargainEndTime }: Bargain) => {
  // A manual end wins over the dates. At the exact end time the price counts as ended, and at the
  // exact start time as started.
  if (isEnded || timeOf(siteBargainEndTime) <= Date.now()) return 'end';
  return timeOf(siteBargainStartTime) > Date.now() ? 'notStart' : 'start';
};

/** Special prices for the drivers of certain routes. */
export function bargains({ bff, mall, use }: Platform) {
  const { ownSite, station } = use(sites);
  const { goodsOf } = use(siteGoods);
  const { routeName, vicinityFigures } = use(routes);

  // Relies on the order in which the goods are listed: diesel first, gas third. The cast only
  // quiets the type checker, so fewer than three goods would leave `gas` undefined.
  const [diesel, , gas] = goodsOf(station.id) as [SiteGoodsSku, SiteGoodsSku, SiteGoodsSku];
  const near = vicinityFigures({ lon: station.siteLon, lat: station.siteLat, radius: 50_000 }).routeIds;
  // The current price comes first, then the coming one, then the ended ones. Place 1 in `past`,
  // for example, is for diesel on all near routes and ran from 55 to 40 days ago. Even places get
  // the one route at their own index, or none if there are fewer routes. Filters and pages keep
  // this order.
  const all = [
    {
      ...newBargain(diesel, near.slice(0, 1), [-6, 24], '榆林专线司机加0#柴油享特价，另有免费淋浴和停车位'),
      // The listing price before its last change.
      siteBargainPrice: diesel.formerPrice,
    },
    newBargain(gas, near, [7, 37], '下周起LNG专线特价，满100kg送矿泉水一箱'),
    ...past.map((description, place) =>
      newBargain(
        place % 3 ? diesel : gas,
        place % 2 ? near : near.slice(place, place + 1),
        [-30 - 25 * place, -15 - 25 * place],
        description,
      ),
    ),
  ];

  function shown(bargain: Bargain, { id, siteName, address, region }: Site) {
    // `isEnded` and the `sku` object stay internal. The status and the flat fields below take
    // their place, and the route ids are sent as one text joined by commas.
    const { isEnded, sku, routeIds, ...rest } = bargain;
    return {
      ...rest,
      status: statusOf(bargain),
      siteId: id,
      siteName,
      address,
      region,
      goodsSkuId: sku.skuId,
      siteGoodsSkuId: sku.siteGoodsSkuId,
      categoryCode: sku.categoryCode,
      skuData: sku.skuData,
      spuName: sku.siteGoodsSkuName,
      routeId: routeIds[0],
      routeIds: routeIds.join(),
      routeName: routeIds.map(routeName).join('、'),
    };
  }

  /** Returns the special prices of a site that have one of these statuses, given as "notStart,start". */
  const withStatus = (siteId: string, status: unknown) =>
    all.filter(
      (bargain) => bargain.sku.siteId === siteId && String(status).split(',').includes(statusOf(bargain)),
    );

  function find(account: Account, id: unknown) {
    const bargain = all.find((one) => one.id === id);
    if (!bargain) throw new ApiError('营销活动不存在');
    return { bargain, site: ownSite(account, bargain.sku.siteId) };
  }

  // Both changing requests start here, so an ended special price can't be edited or ended again.
  function findOpen(account: Account, id: unknown): Bargain {
    const { bargain } = find(account, id);
    if (statusOf(bargain) === 'end') throw new ApiError('该营销活动已结束');
    return bargain;
  }

  mall.post('/site/api/page/condition/site-goods-sku-bargain-price', ({ account, body }) => {
    const { siteId, status } = fields(body.condition);
    const own = ownSite(account, siteId);
    // Filtering comes before paging, so the page counts only matching entries, and only those on
    // the page are converted.
    const found = page(withStatus(own.id, status), body);
    return { ...found, list: found.list.map((bargain) => shown(bargain, own)) };
  });

  mall.post('/site/api/condition/site-goods-sku-bargain-price', ({ account, body }) => {
    const own = ownSite(account, body.siteId);
    return withStatus(own.id, body.status)
      .filter(({ sku }) => sku.siteGoodsSkuId === body.siteGoodsSkuId)
      .map((bargain) => shown(bargain, own));
  });

  mall.get('/site/api/site-goods-sku-bargain-price/:id', ({ account, params }) => {
    const { bargain, site } = find(account, params.id);
    return shown(bargain, site);
  });

  bff.put('/gas-station-bff/api/site/site-goods-sku-bargain-price', ({ account, body }) => {
    const bargain = findOpen(account, body.id);
    const { siteBargainPrice, status } = body;
    // The client sends the status it last saw. If the start time has passed since then, "notStart"
    // no longer equals "start" and the user has to reload.
    if (status !== statusOf(bargain)) throw new ApiError('营销活动状态已变化，请刷新后重试');
    // The new goods are looked up at the site of the existing special price, so an edit can't move
    // it to another site.
    const sku = goodsOf(bargain.sku.siteId).find(
      ({ siteGoodsSkuId }) => siteGoodsSkuId === body.siteGoodsSkuId,
    );
    if (!sku) throw new ApiError('商品不存在或已下架');
    // The comparison is strict, so the type must match too. An entry made before a price change
    // can only be saved with the new price.
    if (siteBargainPrice !== sku.marketPrice) throw new ApiError('特价与商品当前售价不符，请重新选择商品');
    // Goods can have one running or coming special price. The edited one is left out, or it would
    // block itself. Goods are compared by identity, which needs `goodsOf` to return the same
    // objects each time.
    if (withStatus(sku.siteId, 'notStart,start').some((one) => one !== bargain && one.sku === sku)) {
      throw new ApiError('该商品已存在正在推广的营销活动');
    }
    const siteBargainStartTime = String(body.siteBargainStartTime);
    const siteBargainEndTime = String(body.siteBargainEndTime);
    // The negated form also rejects NaN, for which every comparison is false. Equal times pass.
    if (!(timeOf(siteBargainStartTime) <= timeOf(siteBargainEndTime))) throw new ApiError('营销期限有误');
    // Without this check the edited entry would be "end" at once and could no longer be changed. A
    // start in the past is allowed.
    if (timeOf(siteBargainEndTime) <= Date.now()) throw new ApiError('截止时间不能早于当前时间');
    const description = String(body.description ?? '');
    // Trimming serves only to detect a blank text. The length counts the outer spaces, and the
    // text is stored with them.
    if (!description.trim() || description.length > 200) throw new ApiError('营销内容须为1至200字');
    // Accepts one id or an array of ids. A missing value becomes an empty list, which the length
    // check below has to catch because `every` is true for an empty list.
    const routeIds = [body.routeIds ?? []].flat().map(String);
    if (!routeIds.length || !routeIds.every(routeName)) throw new ApiError('线路不存在或已结束');
    // Runs after all checks, so a refused request leaves the entry untouched. The object keeps its
    // id and its place in `all`.
    Object.assign(bargain, {
      sku,
      siteBargainPrice,
      siteBargainStartTime,
      siteBargainEndTime,
      description,
      routeIds,
    });
  });

  // Ends the special price without removing it, so it can still be found under the status "end".
  mall.delete('/site/api/site-goods-sku-bargain-price/:id', ({ account, params }) => {
    findOpen(account, params.id).isEnded = true;
  });
}
