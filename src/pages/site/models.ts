import {
  type Codec,
  flag,
  type Infer,
  listOf,
  model,
  number,
  required,
  text,
  textOrEmpty,
} from '#common/models/model.ts';
import { modelPreference, removePreferences, textPreference } from '#common/preferences.ts';
import { draftKey, registrationForm } from '#common/session/draft.ts';
import type { PageName } from '#kv_component_library/navigation/Pages.ts';

export const SiteInfo = model('SiteInfo', {
  address: text,
  /** Joined with commas. */
  categoryIds: text,
  id: text,
  pictureFifth: text,
  pictureFirst: text,
  pictureFourth: text,
  pictureSecond: text,
  pictureThird: text,
  region: text,
  siteLat: number,
  siteLon: number,
  siteName: text,
  supplierEnterpriseId: text,
  supplierEnterpriseName: text,
  supplierId: text,
  alipayEnterpriseOpenFlag: flag,
  enterpriseCodeAuthFlag: flag,
  leqiOpenFlag: flag,
  enterpriseCodeStatus: text,
});
export type SiteInfo = Infer<typeof SiteInfo>;

const stored = modelPreference('siteInfo', 'login', SiteInfo);

/** The site for which the user works, as it was last loaded; null before the first time. */
export const readSiteInfo = stored.read;

export async function saveSiteInfo(site: SiteInfo): Promise<void> {
  await stored.save(site);
  // Who has a site applies for none.
  await removePreferences([draftKey(registrationForm)]);
}

const shopPoints = textPreference('siteShopPoints', 'login');

/** How drivers rate the site, such as "4.8"; full marks before any has. */
export const siteScore = (): string => shopPoints.read() || '5.0';
export const saveSiteScore = shopPoints.save;

/** What the site shows of itself; asked for whenever it is needed, never stored. */
export const SiteDetail = model('SiteDetail', {
  siteName: text,
  /** Joined with commas. */
  categoryIds: text,
  region: text,
  address: text,
  /** The site buys fuel into a stock of its own. */
  purchaseOilState: flag,
  pictureFirst: text,
  contactName: text,
  contactPhone: text,
  siteNotice: text,
  useTwentyFourHour: flag,
  businessStartTime: text,
  businessEndTime: text,
  viewAdvanceFlag: flag,
  /** Codes of what it offers besides. */
  siteTag: text,
  allowOrderRefund: flag,
  /** How it is paid: "NORMAL", "ALIPAY_ENTERPRISE" or "PREPAY". */
  cooperationMode: text,
});
export type SiteDetail = Infer<typeof SiteDetail>;

export const SupplyCategory = model('SupplyCategory', {
  categoryCode: text,
  categoryName: text,
  createTime: text,
  goodsSpuCount: number,
  /** By it a site supplies the category. */
  id: required(text),
  layer: number,
  parentCategoryCode: text,
  parentCategoryName: text,
  pid: text,
  specificationCount: number,
  isChecked: flag,
});
export type SupplyCategory = Infer<typeof SupplyCategory>;

/** Services also write "null" for a missing file. */
const fileId: Codec<string> = { read: (value) => textOrEmpty.read(value).replace(/^null$/, '') };
const capitals: Codec<string> = { read: (value) => textOrEmpty.read(value).toUpperCase() };

/** The texts of an application: the form sends them, keeps them on the phone, and has them back after a refusal. */
export const entries = {
  urlBusinessLicense: fileId,
  enterpriseName: textOrEmpty,
  enterpriseCreditCode: capitals,
  enterpriseType: textOrEmpty,
  enterpriseAmount: textOrEmpty,
  enterpriseReferee: textOrEmpty,
  enterpriseBuildTime: textOrEmpty,
  enterpriseBusinessTimeBegin: textOrEmpty,
  enterpriseBusinessTimeEnd: textOrEmpty,
  workAddress: textOrEmpty,
  /** The side with the national emblem. */
  urlIdCardBack: fileId,
  /** The side with the portrait. */
  urlIdCardFace: fileId,
  legalName: textOrEmpty,
  legalNum: capitals,
  legalGender: textOrEmpty,
  legalNation: textOrEmpty,
  legalAddress: textOrEmpty,
  legalAuthority: textOrEmpty,
  legalStartTime: textOrEmpty,
  legalEndTime: textOrEmpty,
  pictureFirst: fileId,
  siteName: textOrEmpty,
  contactName: textOrEmpty,
  contactPhone: textOrEmpty,
};

const inAlphabet = <F extends object>(fields: F): F => Object.fromEntries(Object.entries(fields).sort()) as F;

/** The service knows its keys in this order; a refused one goes back so. */
export const SiteEstablishApply = model('SiteEstablishApply', {
  ...inAlphabet({
    ...entries,
    accountId: text,
    address: text,
    categoryIds: text,
    createBy: text,
    createTime: text,
    delFlag: flag,
    id: text,
    region: text,
    rejectReason: text,
    siteLat: number,
    siteLon: number,
    state: text,
    updateBy: text,
    updateTime: text,
    userId: text,
    userName: text,
    userPhone: text,
  }),
  categoryList: listOf(SupplyCategory),
  provinceName: text,
  cityName: text,
  district: text,
});
export type SiteEstablishApply = Infer<typeof SiteEstablishApply>;

/** The application is approved, but nobody knows of the site: the main page would be empty. */
export const siteNotFoundText = '获取站点信息失败，请联系客服';

/** Where applicants wait for the answer. */
export const underReviewPage = '/siteUnderReviewView';

const pages = new Map<string | null | undefined, PageName>([
  ['SUBMIT_APPLY', '/joinSiteView'],
  ['ADDITIONAL_PROFILE', underReviewPage],
  ['REJECTED', '/siteReviewFailedPage'],
]);

/** Where its owner belongs: in the main page once the site is established. */
export const pageOfApplication = (apply: SiteEstablishApply | null): PageName =>
  pages.get(apply?.state) ?? '/main';

/** Its owner can still change it, and has to send it. */
export const isUnsent = (apply: SiteEstablishApply | null): boolean =>
  apply?.state === 'SUBMIT_APPLY' || apply?.state === 'REJECTED';
