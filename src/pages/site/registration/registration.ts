import { isValidPhone } from '#common/format/validation.ts';
import { PlaceRecord, regionOf } from '#common/map/places.ts';
import { type Infer, listOf, model, nullable, required } from '#common/models/model.ts';
import { entries, type SiteEstablishApply, SupplyCategory } from '../models.ts';

/** The text fields of an application. Unknown ones are "". */
export const Entries = model('Entries', entries);
export type Entries = Infer<typeof Entries>;

/** The content of the application form. */
export const Registration = model('Registration', {
  ...entries,
  categories: required(listOf(SupplyCategory)),
  /** Location of the site. It isn't complete without a position. */
  place: nullable(PlaceRecord),
});
export type Registration = Infer<typeof Registration>;

/**
 * Returns the initial content of the form. A first application contains only the applicant's data, a rejected
 * one everything.
 */
export function registrationOf(apply: SiteEstablishApply | null | undefined): Registration {
  if (!apply || apply.state === 'SUBMIT_APPLY') {
    const { siteName, userName, userPhone } = apply ?? {};
    const known = Entries.read({ siteName, contactName: userName, contactPhone: userPhone });
    return { ...known, categories: [], place: null };
  }
  const { siteLat, siteLon } = apply;
  return {
    ...Entries.read(apply),
    categories: apply.categoryList,
    place: {
      title: '',
      address: apply.address ?? '',
      // A coordinate of 0 means that the position got lost, because no site is there.
      latLng: siteLat && siteLon ? { lat: siteLat, lon: siteLon } : null,
      provinceName: apply.provinceName ?? '',
      cityName: apply.cityName ?? '',
      adName: apply.district ?? '',
    },
  };
}

const nowhere = PlaceRecord.read({});

/** Some places have only a name. */
const streetOf = ({ address, title }: PlaceRecord): string => address || title;

/** Whether a place has everything that the location of a site needs. */
const isUsable = (place: PlaceRecord | null): place is PlaceRecord => !!(place?.latLng && streetOf(place));

/** Converts the content of the form to the service's format. */
export function applicationOf({ categories, place, ...entries }: Registration) {
  const site = place ?? nowhere;
  const { provinceName, cityName, adName, latLng } = site;
  return {
    ...entries,
    enterpriseAddress: entries.workAddress,
    categoryIds: categories.map(({ id }) => id).join(),
    address: streetOf(site),
    region: regionOf(site),
    provinceName,
    cityName,
    district: adName,
    siteLat: latLng?.lat,
    siteLon: latLng?.lon,
  };
}

/**
 * Identifies the content of an application. It changes with the applicant's data, but not with the data that
 * a review adds.
 */
export const versionOf = (apply: SiteEstablishApply | null | undefined): string =>
  JSON.stringify(applicationOf(registrationOf(apply)));

/**
 * Fields by which a submitted application is recognised. Names and id numbers aren't used, because the
 * service may return them masked.
 */
const marks = [
  'urlBusinessLicense',
  'urlIdCardBack',
  'urlIdCardFace',
  'pictureFirst',
  'enterpriseName',
  'siteName',
  'address',
  'categoryIds',
] as const;

/**
 * Whether the service has stored exactly this application, not an earlier version. Fields that the service
 * doesn't return are ignored.
 */
export function isStored(registration: Registration, apply: SiteEstablishApply): boolean {
  const sent = applicationOf(registration);
  const stored = applicationOf(registrationOf(apply));
  return marks.every((key) => !stored[key] || partsOf(stored[key]) === partsOf(sent[key]));
}

/** The service may return the ids in another order. */
const partsOf = (text: string): string => text.trim().split(',').sort().join();

interface Check {
  isMet: (registration: Registration) => unknown;
  message: string;
  /** The photo that is missing. It may still be uploading. */
  photo?: keyof Entries;
  /** Whether the message is shown with a cross. */
  isMarked?: true;
}

const photoCheck = (photo: keyof Entries, message: string, isMarked?: true): Check => ({
  isMet: (it) => it[photo],
  message,
  photo,
  isMarked,
});

/** In the order of the form. */
const enterpriseChecks: readonly Check[] = [
  photoCheck('urlBusinessLicense', '请上传企业营业执照照片', true),
  photoCheck('urlIdCardBack', '请上传身份证国徽面照片', true),
  photoCheck('urlIdCardFace', '请上传身份证人像面照片', true),
  {
    isMet: (it) => /^[\u4e00-\u9fa5]|·{2,20}$/.test(it.legalName),
    message: '法人姓名格式错误，请重新填写',
  },
  {
    isMet: (it) => /^\d{6}(18|19|20)?\d{2}(0[1-9]|1[012])(0[1-9]|[12]\d|3[01])\d{3}[\dX]$/.test(it.legalNum),
    message: '法人身份证格式错误，请重新填写',
  },
];

/** The required data of the site. */
const siteChecks: readonly Check[] = [
  photoCheck('pictureFirst', '请上传站点照片'),
  { isMet: (it) => it.siteName.trim(), message: '请输入站点名称' },
  { isMet: (it) => it.categories.length, message: '请选择供应品类' },
  { isMet: (it) => isUsable(it.place), message: '请选择站点地址' },
  { isMet: (it) => it.contactName.trim(), message: '请输入站点联系人' },
  { isMet: (it) => it.contactPhone, message: '请输入联系电话' },
];

const phoneCheck: Check = {
  isMet: (it) => isValidPhone(it.contactPhone),
  message: '联系电话格式错误，请重新填写',
};

/** Whether all fields of the site are filled in, even if they are invalid. */
export const hasSite = (registration: Registration): boolean =>
  siteChecks.every(({ isMet }) => isMet(registration));

/** Returns the first error in the company's data. */
export const enterpriseFault = (registration: Registration): Check | undefined =>
  enterpriseChecks.find(({ isMet }) => !isMet(registration));

/** Returns the first error that prevents submitting the application. */
export const registrationFault = (registration: Registration): Check | undefined =>
  [...enterpriseChecks, ...siteChecks, phoneCheck].find(({ isMet }) => !isMet(registration));

/** Formats the location for the form, or returns "" if it is incomplete. */
export function placeText(place: PlaceRecord | null): string {
  if (!isUsable(place)) return '';
  const { provinceName, cityName, address, title } = place;
  return `${provinceName}${cityName === provinceName ? '' : cityName}${address} ${title}`.trim();
}
