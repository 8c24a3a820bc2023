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
  /** Separated by commas. */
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

/** Returns the user's site as it was last loaded, or null if it was never loaded. */
export const readSiteInfo = stored.read;

export async function saveSiteInfo(site: SiteInfo): Promise<void> {
  await stored.save(site);
  // A user with a site needs no draft of an application.
  await removePreferences([draftKey(registrationForm)]);
}

const shopPoints = textPreference('siteShopPoints', 'login');

/** Returns the drivers' rating of the site, such as "4.8". Without any rating, returns the maximum. */
export const siteScore = (): string => shopPoints.read() || '5.0';
export const saveSiteScore = shopPoints.save;

/** Details of the site. They are loaded whenever they are needed and never stored. */
export const SiteDetail = model('SiteDetail', {
  siteName: text,
  /** Separated by commas. */
  categoryIds: text,
  region: text,
  address: text,
  /** Whether the site buys its own fuel. */
  purchaseOilState: flag,
  pictureFirst: text,
  contactName: text,
  contactPhone: text,
  siteNotice: text,
  useTwentyFourHour: flag,
  businessStartTime: text,
  businessEndTime: text,
  viewAdvanceFlag: flag,
  /** Codes of the site's services. */
  siteTag: text,
  allowOrderRefund: flag,
  /** How the platform pays the site: "NORMAL", "ALIPAY_ENTERPRISE" or "PREPAY". */
  cooperationMode: text,
});
export type SiteDetail = Infer<typeof SiteDetail>;

export const SupplyCategory = model('SupplyCategory', {
  categoryCode: text,
  categoryName: text,
  createTime: text,
  goodsSpuCount: number,
  /** Identifies the category when a site selects it. */
  id: required(text),
  layer: number,
  parentCategoryCode: text,
  parentCategoryName: text,
  pid: text,
  specificationCount: number,
  isChecked: flag,
});
export type SupplyCategory = Infer<typeof SupplyCategory>;

/** Some services send "null" for a missing file. */
const fileId: Codec<string> = { read: (value) => textOrEmpty.read(value).replace(/^null$/, '') };
const capitals: Codec<string> = { read: (value) => textOrEmpty.read(value).toUpperCase() };

/**
 * The text fields of an application. They are sent, saved as a draft, and returned if the application is
 * rejected.
 */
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

/** The service expects the fields in this order. A rejected application is sent back like this. */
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

/** Shown if the application is approved but no site exists, because the main page would be empty. */
export const siteNotFoundText = '获取站点信息失败，请联系客服';

/** The page for users whose application is under review. */
export const underReviewPage = '/siteUnderReviewView';

const pages = new Map<string | null | undefined, PageName>([
  ['SUBMIT_APPLY', '/joinSiteView'],
  ['ADDITIONAL_PROFILE', underReviewPage],
  ['REJECTED', '/siteReviewFailedPage'],
]);

/** Returns the start page for the owner of this application. If the site is established, this is the main page. */
export const pageOfApplication = (apply: SiteEstablishApply | null): PageName =>
  pages.get(apply?.state) ?? '/main';

/** Whether the owner can still change the application and has to submit it. */
export const isUnsent = (apply: SiteEstablishApply | null): boolean =>
  apply?.state === 'SUBMIT_APPLY' || apply?.state === 'REJECTED';
