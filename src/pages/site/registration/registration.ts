import { isValidPhone } from '#common/format/validation.ts';
import { PlaceRecord, regionOf } from '#common/map/places.ts';
import { type Infer, listOf, model, nullable, required } from '#common/models/model.ts';
import { entries, type SiteEstablishApply, SupplyCategory } from '../models.ts';

/** The texts of an application; what isn't known is "". */
export const Entries = model('Entries', entries);
export type Entries = Infer<typeof Entries>;

/** What the user tells of the site that they want to have. */
export const Registration = model('Registration', {
  ...entries,
  categories: required(listOf(SupplyCategory)),
  /** Where the site is. Without a position it is still to be chosen. */
  place: nullable(PlaceRecord),
});
export type Registration = Infer<typeof Registration>;

/** With what the form begins: a first application knows only the applicant, a refused one comes back whole. */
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
      // No site lies at 0°, which stands for positions that got lost.
      latLng: siteLat && siteLon ? { lat: siteLat, lon: siteLon } : null,
      provinceName: apply.provinceName ?? '',
      cityName: apply.cityName ?? '',
      adName: apply.district ?? '',
    },
  };
}

const nowhere = PlaceRecord.read({});

/** Some places have but a name. */
const streetOf = ({ address, title }: PlaceRecord): string => address || title;

/** A site can be there. */
const isUsable = (place: PlaceRecord | null): place is PlaceRecord => !!(place?.latLng && streetOf(place));

/** What the service stores of it. */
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

/** Changes with what an applicant sends, and not with what a review adds. */
export const versionOf = (apply: SiteEstablishApply | null | undefined): string =>
  JSON.stringify(applicationOf(registrationOf(apply)));

/** By these the sent application is known again. Names and numbers of people may come back masked. */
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

/** Whether the service has this very application, and not an earlier one; what it doesn't tell fits. */
export function isStored(registration: Registration, apply: SiteEstablishApply): boolean {
  const sent = applicationOf(registration);
  const stored = applicationOf(registrationOf(apply));
  return marks.every((key) => !stored[key] || partsOf(stored[key]) === partsOf(sent[key]));
}

/** Ids may come in another order. */
const partsOf = (text: string): string => text.trim().split(',').sort().join();

interface Check {
  isMet: (registration: Registration) => unknown;
  message: string;
  /** The photo that it asks for: it may be on its way. */
  photo?: keyof Entries;
  /** Told with a cross. */
  isMarked?: true;
}

const photoCheck = (photo: keyof Entries, message: string, isMarked?: true): Check => ({
  isMet: (it) => it[photo],
  message,
  photo,
  isMarked,
});

/** In the order in which the form is filled in. */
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

/** What an application has to tell of the site. */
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

/** Nothing is missing any more, be it right or wrong. */
export const hasSite = (registration: Registration): boolean =>
  siteChecks.every(({ isMet }) => isMet(registration));

/** The first thing that is wrong with the part about the enterprise. */
export const enterpriseFault = (registration: Registration): Check | undefined =>
  enterpriseChecks.find(({ isMet }) => !isMet(registration));

/** The first thing that keeps the application from being sent. */
export const registrationFault = (registration: Registration): Check | undefined =>
  [...enterpriseChecks, ...siteChecks, phoneCheck].find(({ isMet }) => !isMet(registration));

/** As the form shows it; "" while there is none that can be sent. */
export function placeText(place: PlaceRecord | null): string {
  if (!isUsable(place)) return '';
  const { provinceName, cityName, address, title } = place;
  return `${provinceName}${cityName === provinceName ? '' : cityName}${address} ${title}`.trim();
}
