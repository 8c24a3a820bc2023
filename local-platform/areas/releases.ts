/*
 * Keeps the advertisements of sites in one array, `all`, and lets the owners publish, list, end
 * and delete them. At most one runs per site: publishing ends the current one, but only if the
 * request names its id. An advertisement stops by its end time or by `isEnded`, and `isRunning`
 * combines both. Other areas get the running text through `announcementOf`.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import type { Account } from '../newAccount.ts';
import { newId } from '../newId.ts';
import { page } from '../page.ts';
import { day, secondsTo, timeOf, timestamp } from '../timestamp.ts';
import { noPromotion, promotionSeats } from './promotionSeats.ts';
import { sites } from './sites.ts';

/** Advertisements of the demo site, the newest first. The first one is still running. */
// biome-ignore format: a table
const seeds: [description: string, daysAgo: number, days: number, radius?: string, vehicles?: number][] = [
  ['加柴油满2000元送24瓶装矿泉水一箱，凭订单到服务台领取；满3000元再送毛巾、纸巾一套，司机休息室热水、淋浴全天免费。', 2, 30, '15000', 392],
  ['加注LNG，每满100kg减20元', 21, 15, '25000', 548],
  ['24小时不打烊，停车休息送热餐一份', 40, 7],
  ['满3000送毛巾纸巾', 62, 15, '10000', 236],
  ['连续七天，柴油每升直降0.2元', 95, 7, '20000', 517],
  ['新到车用尿素，买十桶送一桶', 120, 30],
  ['夜间22点至次日6点加油免费洗车', 155, 30, '5000', 88],
  ['站内新增充电桩和淋浴间，欢迎来站体验', 190, 7],
  ['加油送早餐，送完即止', 210, 7, '10000', 251],
  ['老司机带新司机，双方各得30元加油券', 245, 30, '15000', 374],
  ['致敬卡车司机：到站即送保温杯', 255, 7, '25000', 603],
  ['保养月，免费检查胎压与制动液', 290, 30],
  ['开业两周年，进站就有礼', 330, 15, '20000', 469],
];

/**
 * The creation time equals the start, because an advertisement begins as soon as it is published.
 */
function newRelease(siteId: string, start: Date, end: Date, description: string, promotion = noPromotion) {
  return {
    id: newId(),
    siteId,
    siteBargainStartTime: timestamp(start),
    siteBargainEndTime: timestamp(end),
    createTime: timestamp(start),
    description,
    ...promotion,
    exclusiveAdvertisementFlag: false,
    paymentOrderId: null,
    isEnded: false,
  };
}
type Release = ReturnType<typeof newRelease>;

/**
 * Nothing sets `isEnded` when the time runs out, so code must ask this function and not read the
 * flag alone.
 */
const isRunning = (release: Release) => !release.isEnded && secondsTo(release.siteBargainEndTime) > 0;

/** Advertisements of sites for drivers. */
export function releases({ bff, mall, use }: Platform) {
  const { checkedPromotion, promotionOf, seat } = use(promotionSeats);
  const { ownSite, station } = use(sites);

  const all = seeds.map(([description, daysAgo, days, radius, vehicles]) => {
    // The second term moves the start back by up to 599 minutes, so that the seeds don't all share
    // one time of day. For 21 days it is 777 % 600 = 177 minutes.
    const start = new Date(Date.now() - daysAgo * day - ((daysAgo * 37) % 600) * 60_000);
    const end = new Date(start.getTime() + days * day);
    // Undefined, unlike null, makes `newRelease` fall back to `noPromotion`.
    const promotion = radius ? promotionOf(radius, { vehicleCount: String(vehicles) }) : undefined;
    return newRelease(station.id, start, end, description, promotion);
  });

  const runningAt = (id: string) => all.find((release) => release.siteId === id && isRunning(release));

  const findOwn = (account: Account, id: unknown) => {
    const release = all.find((one) => one.id === id);
    if (!release) throw new ApiError('营销记录不存在或已删除');
    // Called only for its ownership check; the result isn't needed.
    ownSite(account, release.siteId);
    return release;
  };

  bff.post('/gas-station-bff/api/site/count-down', ({ body }) => {
    const { days, endTime } = body;
    // The comparison is true if both values are given or both are missing, so exactly one must be
    // present.
    if ((days === undefined) === (endTime === undefined)) throw new ApiError('请选择天数或截止日期');
    // The answer is in seconds, as a string: 3 days give "259200".
    return String(endTime === undefined ? Number(days) * 86_400 : secondsTo(endTime));
  });

  const path = '/gas-station-bff/api/site/site-goods-sku-bargain-prices';

  bff.post(path, ({ account, body }) => {
    const site = ownSite(account, body.siteId);
    const description = String(body.description ?? '');
    if (!description.trim() || description.length > 100) throw new ApiError('营销内容须为1至100字');
    // A number of days takes precedence over an end time.
    const end = body.days ? Date.now() + Number(body.days) * day : timeOf(body.siteBargainEndTime);
    // Written as a negation so that NaN, for example from days "abc", is refused too.
    if (!(end > Date.now())) throw new ApiError('营销期限已过，请重新选择');
    const promotion = body.routesPromotionFlag ? checkedPromotion(site, body) : undefined;
    const running = runningAt(site.id);
    // The error carries the id of the running advertisement. Sending the form again with that id
    // confirms the replacement.
    if (running && running.id !== body.id) {
      throw new ApiError('当前已有生效中的营销活动，是否替换？', 'edit', running.id);
    }
    // The state changes only from here on, after every check, so a refused request leaves the old
    // advertisement running.
    if (running) running.isEnded = true;
    if (promotion) seat.usedSeat++;
    // Adding at the front keeps the newest first, which is the order of the list below.
    all.unshift(newRelease(site.id, new Date(), new Date(end), description, promotion));
  });

  bff.get(`${path}/sites/:siteId`, ({ account, params, query }) => {
    const { id } = ownSite(account, params.siteId);
    return page(
      all.filter(({ siteId }) => siteId === id),
      query,
    ).list.map((release) => {
      // `isEnded` stays internal; the response tells the same through `state`.
      const { isEnded, ...shown } = release;
      const runs = isRunning(release);
      return {
        ...shown,
        state: runs ? 'EFFECTIVE' : 'COMPLETE',
        remainingTime: runs ? String(secondsTo(release.siteBargainEndTime)) : null,
      };
    });
  });

  mall.put('/site/api/site-goods-sku-bargain-prices/:id/invalid', ({ account, params }) => {
    const release = findOwn(account, params.id);
    if (!isRunning(release)) throw new ApiError('该营销活动已结束');
    release.isEnded = true;
  });

  mall.delete('/site/api/site-goods-sku-bargain-prices/:id', ({ account, params }) => {
    const release = findOwn(account, params.id);
    if (isRunning(release)) throw new ApiError('请先结束该营销活动');
    // `findOwn` returns an element of `all` itself, so `indexOf` finds it.
    all.splice(all.indexOf(release), 1);
  });

  return {
    /** Returns the text that drivers see at the moment. */
    announcementOf: (siteId: string) => runningAt(siteId)?.description,
  };
}
