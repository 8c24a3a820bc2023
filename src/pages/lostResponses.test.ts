import { beforeEach, expect, test, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import type { ApiResponse } from '#common/request/request.ts';
import { SmsType, sendSmsCode } from '#common/sms/sendSmsCode.ts';
import type { RawRequest } from '#native/http.ts';
// biome-ignore lint/plugin/rooms: the changes need a complete login.
import { loadLogin, loginWithPassword, saveLogin } from '#pages/account/login.ts';
import * as addresses from '#pages/addresses/api.ts';
import type { SiteMallAddress } from '#pages/addresses/models.ts';
import { fetchSiteGoodsSkus } from '#pages/goods/api.ts';
import * as inventory from '#pages/goods/inventory/api.ts';
import type { SiteGoodsSku } from '#pages/goods/models.ts';
import * as shop from '#pages/goods/shop/api.ts';
import * as supply from '#pages/goods/supply/api.ts';
import * as bargains from '#pages/marketing/bargains/api.ts';
import { changeListingPrice } from '#pages/marketing/listingPrice/api.ts';
import * as promotions from '#pages/marketing/promotions/api.ts';
import type { PromotionPriceRecord } from '#pages/marketing/promotions/models.ts';
import * as releases from '#pages/marketing/releases/api.ts';
import * as orders from '#pages/orders/api.ts';
import type { OrderKind, OrderState } from '#pages/orders/models.ts';
import { changeTradePassword } from '#pages/security/api.ts';
import { bindCloudSpeaker, unbindCloudSpeaker } from '#pages/settings/api.ts';
import { updateSiteNotice } from '#pages/site/api.ts';
import * as staff from '#pages/staff/api.ts';
// biome-ignore lint/plugin/rooms: only a service that really stores the changes can tell whether the checks are right.
import { createPlatform } from '../../local-platform/createPlatform.ts';

/*
 * If the response to a change gets lost, the app fetches the changed data to find out whether the service has
 * applied the change. Here, each change is made twice: the first request isn't processed, the second one is.
 */

const now = new Date(2026, 5, 15, 10);
const phone = '13800000001';
const speaker = 'YLB20240001';
const businessType = SmsType.resetTradePassword;
const amounts = { purchaseNum: '100.5', purchaseAmount: '650.25' };
const purchase = { ...amounts, purchaseTime: '2026-01-01 10:00:00', purchasePicture: '' };
const newRelease = { description: '满500送水', choice: { days: 7 }, chosenAt: now, promotion: null };
let platform: ReturnType<typeof createPlatform>;
/** How the next change fails. Other requests succeed. */
let failure: 'notProcessed' | 'processed' | undefined;

vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  async sendHttp({ method, url, headers, body }: RawRequest) {
    const { pathname, search } = new URL(url, 'http://localhost');
    const request = async () => {
      const response = await platform.request(pathname + search, { method, headers, body: body as string });
      return { status: response.status, statusText: '', headers: {}, text: await response.text() };
    };
    const isChange = method !== 'GET' && !/condition|getList/.test(pathname);
    if (!isChange || !failure) return request();
    if (failure === 'processed') await request();
    failure = undefined;
    // After this status, the app checks the outcome at once.
    return { status: 500, statusText: '', headers: {}, text: '' };
  },
}));

beforeEach(async () => {
  platform = createPlatform();
  vi.setSystemTime(now);
  await openPreferences();
  await saveLogin(await loadLogin(await loginWithPassword(phone, 'Vesmo1234')));
});

type Response<T> = Promise<ApiResponse<T> | null>;

/** Returns the data with all its fields, which the demo data has. */
async function dataOf<T>(request: Response<T>) {
  const response = await request;
  if (!response?.ok) throw new Error(`The test can't start: ${JSON.stringify(response)}`);
  return response.data as NonNullable<T>;
}
const firstOf = async <T>(request: Response<{ list: T[] }>) =>
  (await dataOf(request)).list[0] as { [Key in keyof T]: NonNullable<T[Key]> };

const page = { pageNum: 1, pageSize: 20 };
const order =
  (state: OrderState, siteGoodsType: OrderKind = 'energy') =>
  async () => {
    const anyTime = { beginTime: '', endTime: '' };
    const filter = { siteGoodsType, status: [state], ...anyTime, goodsSkuId: '', categoryId: '' };
    return (await firstOf(orders.queryOrderPage(filter, page))).id;
  };
const shopGoods = (state: string) => () => firstOf(shop.queryShopGoods({ goodsName: '', state }, page));
const goodsToEdit = async () => dataOf(shop.fetchMallGoodsSku((await shopGoods('OFFLINE')()).id));
const address = async () => (await dataOf(addresses.fetchAddresses(page))).at(-1) as SiteMallAddress;
const member = () => firstOf(staff.fetchStaffList(page));
const energy = async () => {
  const [goods] = (await dataOf(fetchSiteGoodsSkus())) as [SiteGoodsSku];
  return { ...goods, siteGoodsId: goods.skuId };
};
const promotion = async () => (await dataOf(promotions.fetchPromotionPrices()))[0] as PromotionPriceRecord;
const endedPromotion = async () => {
  for (const one of await dataOf(promotions.fetchPromotionPrices())) await promotions.endPromotionPrice(one);
  return promotion();
};
const release = async () => (await firstOf(releases.queryReleases(page))).id;
const endedRelease = async () => {
  await releases.endMarketingRelease(await release());
  return release();
};
const nothing = async () => {};

/** Finds something, and returns a function that changes it. */
const on =
  <T>(find: () => Promise<T>, change: (found: T) => Response<unknown>) =>
  async () => {
    const found = await find();
    return () => change(found);
  };

test.each(
  Object.entries({
    'redeem an order': on(order('waiting_write_off'), orders.writeOffOrder),
    'cancel an order': on(order('waiting_write_off', 'single'), (id) =>
      orders.requestOrderCancel(id, '其他'),
    ),
    'refund an order': on(order('paid'), orders.requestRefund),
    'accept a refund': on(order('wait_market_confirm'), orders.requestRefundConfirm),
    'reject a refund': on(order('wait_market_confirm'), orders.requestRefundCancel),
    'add a purchase': on(nothing, () => inventory.addOilPurchaseRecord(purchase, inventory.fetchDieselId())),
    'put goods on sale': on(shopGoods('OFFLINE'), ({ id }) => shop.putOnSale(id)),
    'take goods off sale': on(shopGoods('ONLINE'), ({ id }) => shop.takeOffSale(id)),
    'change the stock': on(shopGoods('ONLINE'), ({ id, stock }) => shop.changeStock(id, stock, stock + 5)),
    'edit goods': on(goodsToEdit, (goods) => shop.updateMallGoodsSku({ ...goods, unitPrice: 12.3 })),
    'add goods': on(goodsToEdit, (goods) =>
      shop.createMallGoodsSku({ ...goods, id: null, mainPictures: ['900000000000000777'] }),
    ),
    'delete goods': on(shopGoods('OFFLINE'), ({ id }) => shop.deleteShopGoods(id)),
    'change a labour fee': on(
      () => firstOf(supply.fetchPickupStoreProducts(page)),
      ({ id }) => supply.changeLaborFee(id, 13),
    ),
    'add an address': on(address, ({ id, ...stored }) =>
      addresses.addAddress({ ...stored, address: '科技路1号' }),
    ),
    'edit an address': on(address, (stored) =>
      addresses.updateAddress({ ...stored, address: '科技路2号' }, [stored]),
    ),
    'delete an address': on(address, ({ id }) => addresses.deleteAddress(id)),
    'add a member of staff': on(nothing, () => staff.addStaff('13911112222', '小明')),
    'edit a member of staff': on(member, (stored) =>
      staff.updateStaff({ ...stored, memberName: '小红' }, [stored]),
    ),
    'delete a member of staff': on(member, ({ accountId }) => staff.deleteStaff(accountId)),
    'change a price': on(energy, (goods) => changeListingPrice(goods, '6.60')),
    'end a promotion': on(promotion, promotions.endPromotionPrice),
    'delete a promotion': on(endedPromotion, promotions.deletePromotionPrice),
    'add a promotion': on(endedPromotion, ({ siteGoodsSkuId }) =>
      promotions.savePromotionPrice({
        siteGoodsSkuId: siteGoodsSkuId ?? '',
        amount: '0.50',
        period: { days: 7 },
      }),
    ),
    'end a bargain': on(
      () => firstOf(bargains.fetchBargainPricePage('start', page)),
      bargains.deleteSiteBargainPrice,
    ),
    'end an advertisement': on(release, releases.endMarketingRelease),
    'delete an advertisement': on(endedRelease, releases.deleteMarketingRelease),
    'publish an advertisement': on(endedRelease, () => releases.publishMarketingRelease(newRelease)),
    'change the notice': on(nothing, () => updateSiteNotice('24小时营业')),
    'bind a speaker': on(nothing, () => bindCloudSpeaker(speaker)),
    'unbind a speaker': on(
      () => bindCloudSpeaker(speaker),
      () => unbindCloudSpeaker(speaker),
    ),
    'change the trade password': on(
      () => sendSmsCode(phone, businessType),
      () => changeTradePassword('246802', { telephone: phone, code: '123456', businessType }),
    ),
  }),
)('%s: knows the outcome without a response', async (_, prepare) => {
  const change = await prepare();
  failure = 'notProcessed';
  expect(await change()).toMatchObject({ ok: false, data: 'notApplied' });
  failure = 'processed';
  expect(await change()).toMatchObject({ ok: true });
});
