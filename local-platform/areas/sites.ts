/*
 * Keeps the sites in one array in memory and answers requests that read a site, change its notice
 * or picture, or list the goods categories. Each site starts from the defaults of `newSite`, over
 * which more specific values are laid. Reads pass through a list of keys, so a new field of a site
 * reaches the app only when it's added to one of these lists. Both writes pass through `ownSite`
 * and change the found object in place, so code that holds the same object sees the new value.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import type { Account } from '../newAccount.ts';
import { newId } from '../newId.ts';
import { page } from '../page.ts';
import { pick } from '../pick.ts';
import sitePicture from '../pictures/site.svg?raw';
import { timestamp } from '../timestamp.ts';
import { accounts } from './accounts.ts';
import { files } from './files.ts';

/**
 * Derived from the defaults, so a new field must be added in `newSite` before a site can be given
 * a value for it.
 */
export type Site = ReturnType<typeof newSite>;

/**
 * `userId` takes the owner's `bizAccountId`, and `siteOf` searches by exactly this value. A site
 * with another value there wouldn't be found for its owner.
 */
function newSite(owner: Account) {
  return {
    id: newId(),
    siteName: `${owner.name}的站点`,
    region: '陕西省西安市雁塔区',
    address: '高新路88号',
    siteLat: 34.2317,
    siteLon: 108.8976,
    categoryIds: '',
    pictureFirst: '',
    pictureSecond: '',
    pictureThird: '',
    pictureFourth: '',
    pictureFifth: '',
    supplierId: newId(),
    supplierEnterpriseId: newId(),
    supplierEnterpriseName: '',
    userId: owner.bizAccountId,
    userName: owner.name,
    contactName: owner.name,
    contactPhone: owner.phone,
    alipayEnterpriseOpenFlag: false,
    leqiOpenFlag: false,
    enterpriseCodeAuthFlag: false,
    enterpriseCodeStatus: '',
    purchaseOilState: true,
    isFavorite: null,
    descriptionList: null,
    siteNotice: '',
    useTwentyFourHour: true,
    businessStartTime: '00:00',
    businessEndTime: '23:59',
    viewAdvanceFlag: true,
    advanceType: 'SITE',
    siteTag: '',
    allowOrderRefund: true,
    cooperationMode: 'NORMAL',
  };
}

// biome-ignore format: lists of keys, not one line each
const infoKeys = [
  'address', 'categoryIds', 'id', 'pictureFifth', 'pictureFirst', 'pictureFourth', 'pictureSecond',
  'pictureThird', 'region', 'siteLat', 'siteLon', 'siteName', 'supplierEnterpriseId',
  'supplierEnterpriseName', 'supplierId', 'alipayEnterpriseOpenFlag', 'enterpriseCodeAuthFlag',
  'leqiOpenFlag', 'enterpriseCodeStatus',
] as const;

// biome-ignore format: as above
const detailKeys = [
  'supplierEnterpriseId', 'supplierEnterpriseName', 'supplierId', 'siteName', 'categoryIds', 'region',
  'siteLon', 'siteLat', 'address', 'purchaseOilState', 'pictureFirst', 'pictureSecond', 'pictureThird',
  'pictureFourth', 'pictureFifth', 'userId', 'userName', 'contactName', 'contactPhone', 'isFavorite',
  'descriptionList', 'siteNotice', 'useTwentyFourHour', 'businessStartTime', 'businessEndTime',
  'viewAdvanceFlag', 'advanceType', 'siteTag', 'allowOrderRefund', 'cooperationMode',
] as const;

export type Category = ReturnType<typeof newCategory>;

/** A category of goods that a site may supply. */
function newCategory(categoryCode: string, categoryName: string) {
  // The id and the time are made on each call. Code that needs a fixed key should use
  // `categoryCode` instead.
  return {
    id: newId(),
    categoryCode,
    categoryName,
    createTime: timestamp(),
    goodsSpuCount: 1,
    layer: 2,
    parentCategoryCode: 'NY',
    parentCategoryName: '能源',
    pid: '',
    specificationCount: 1,
    isChecked: false,
  };
}

/** Sites and their details. */
export function sites({ mall, use }: Platform) {
  const { person } = use(accounts);
  // Added once and shared: both sites below use this value, and it's returned for use by other
  // areas.
  const pictureFirst = use(files).addPicture(sitePicture);
  // The two categories have their own names because the sites below need their ids.
  const diesel = newCategory('CY', '柴油');
  const gas = newCategory('LNG', 'LNG');
  const categories = [diesel, gas];

  // The spread must come first, or the defaults would replace the values below. `categoryIds` is
  // one string with commas between the ids, not an array.
  const station: Site = {
    ...newSite(person('13800000001')),
    siteName: '高新路综合能源站',
    supplierEnterpriseName: '西安高新路能源有限公司',
    categoryIds: `${diesel.id},${gas.id}`,
    siteNotice: '本站24小时营业，提供免费热水与停车休息。',
    siteTag: 'shower,parking',
    pictureFirst,
  };
  // Sets its own region, address and coordinates, since the defaults would put it at the same
  // place as the first site. The opening hours 06:00 to 22:30 go together with `useTwentyFourHour:
  // false`.
  const fillingStation: Site = {
    ...newSite(person('13800000006')),
    siteName: '凤城北路加油站',
    supplierEnterpriseName: '西安凤城北路石化有限公司',
    categoryIds: diesel.id,
    region: '陕西省西安市未央区',
    address: '凤城北路16号',
    siteLat: 34.3536,
    siteLon: 108.9402,
    viewAdvanceFlag: false,
    useTwentyFourHour: false,
    businessStartTime: '06:00',
    businessEndTime: '22:30',
    purchaseOilState: false,
    cooperationMode: 'PREPAY',
    enterpriseCodeAuthFlag: true,
    alipayEnterpriseOpenFlag: true,
    pictureFirst,
  };
  /** Approved applications add more sites. */
  const all = [station, fillingStation];

  /** Returns the site of the owner with this id. */
  const siteOf = (bizAccountId?: string) => all.find(({ userId }) => userId === bizAccountId);

  /**
   * Returns the caller's own site. Throws for any other, because nobody may see or change the data of another
   * site.
   */
  function ownSite(account: Account, siteId: unknown) {
    // Uses the id of the main account, not the caller's own id, so accounts that work under an
    // owner reach the owner's site.
    const site = siteOf(account.mainBizAccountId);
    // The id comes from the request and may have any type. The strict comparison also rejects a
    // missing id, and a caller without a site gets the same error.
    if (!site || site.id !== siteId) throw new ApiError('无权操作该站点');
    return site;
  }

  // An account without a site isn't an error here: the result is then undefined, whereas the
  // request for a single site below throws.
  mall.get('/site/api/sites/user/:bizAccountId', ({ params }) => {
    const site = siteOf(params.bizAccountId);
    return site && pick(site, ...infoKeys);
  });

  mall.get('/site/api/sites/:siteId', ({ params }) => {
    const site = all.find(({ id }) => id === params.siteId);
    if (!site) throw new ApiError('站点不存在');
    // Unlike `infoKeys`, these keys don't include `id`, which the caller has already sent in the
    // path.
    return pick(site, ...detailKeys);
  });

  mall.put('/site/api/sites/:siteId/notice', ({ account, params, body }) => {
    const notice = String(body.siteNotice ?? '');
    // A missing or null notice has become an empty string and fails here, as does one of spaces
    // only. The length counts spaces at the ends too: 98 characters and 3 spaces make 101 and are
    // rejected. The text is stored untrimmed.
    if (!notice.trim() || notice.length > 100) throw new ApiError('站点公告须为1至100字');
    ownSite(account, params.siteId).siteNotice = notice;
  });

  mall.put('/site/api/sites/:siteId/picture', ({ account, params, body }) => {
    // Narrows the unknown value to a string, the type that the field of the site has.
    if (typeof body.pictureFirst !== 'string') throw new ApiError('请上传图片');
    ownSite(account, params.siteId).pictureFirst = body.pictureFirst;
  });

  mall.post('/product/api/page/condition/categories', ({ body }) =>
    page(
      categories.map((category) => pick(category, 'id', 'categoryCode', 'categoryName', 'createTime')),
      body,
    ),
  );

  // `details` wins over the defaults, even over the new id. An owner should have one site only:
  // `siteOf` returns the first match, so it would never find a second one added at the end.
  function addSite(owner: Account, details: Partial<Site>): Site {
    const site = { ...newSite(owner), ...details };
    all.push(site);
    return site;
  }

  // `all` is the array itself, not a copy, so its users also see sites that are added later.
  return {
    all,
    siteOf,
    categories,
    ownSite,
    addSite,
    pictureFirst,
    /** The site of 13800000001 and 13800000002. It sells all kinds of goods. */
    station,
    /** The site of 13800000006. It mostly sells goods of its shop and is paid in advance. */
    fillingStation,
  };
}
