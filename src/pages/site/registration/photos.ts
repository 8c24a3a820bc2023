import emblemSide from '#assets/images/mine/upload_image_back_icon.webp';
import portraitSide from '#assets/images/mine/upload_image_face_icon.webp';
import type { Codec } from '#common/models/model.ts';
import { PictureKind } from '#common/pictures/PictureKind.ts';
import { Entries } from './registration.ts';

/** Fields that are read from a document, with their names in the response of the text recognition. */
type Fills = Partial<Record<keyof Entries, string>>;

/** A photo that belongs to an application. */
export interface Photo {
  label: string;
  kind: PictureKind;
  /** The field that contains the file id. */
  entry: keyof Entries;
  placeholder?: string;
  /** For documents, the fields that are filled in from the photo. */
  fills?: Fills;
}

export const businessLicence: Photo = {
  label: '企业营业执照',
  kind: PictureKind.businessLicense,
  entry: 'urlBusinessLicense',
  fills: {
    enterpriseName: 'name',
    enterpriseCreditCode: 'certNo',
    enterpriseType: 'type',
    enterpriseAmount: 'capital',
    enterpriseReferee: 'legalRepName',
    enterpriseBuildTime: 'registerDate',
    enterpriseBusinessTimeBegin: 'validTermBegin',
    enterpriseBusinessTimeEnd: 'validTermEnd',
    workAddress: 'address',
  },
};

export const nationalEmblem: Photo = {
  label: '身份证国徽面',
  kind: PictureKind.IDNationalEmblem,
  entry: 'urlIdCardBack',
  placeholder: emblemSide,
  fills: { legalAuthority: 'authority', legalStartTime: 'validStartDate', legalEndTime: 'validEndDate' },
};

export const portrait: Photo = {
  label: '身份证人像面',
  kind: PictureKind.IDPortraitFace,
  entry: 'urlIdCardFace',
  placeholder: portraitSide,
  fills: {
    legalName: 'name',
    legalNum: 'idCard',
    legalGender: 'sex',
    legalNation: 'nation',
    legalAddress: 'address',
  },
};

export const sitePhoto: Photo = { label: '站点照片', kind: PictureKind.site, entry: 'pictureFirst' };

/** Reads the result of the text recognition. Texts that weren't recognised are left out. */
export const entriesIn = (fills: Fills): Codec<Partial<Entries>> => ({
  read(stored) {
    const texts = Object(stored) as Record<string, unknown>;
    const named = Object.entries(fills).map(([entry, name]) => [entry, texts[name]]);
    const entries = Entries.read(Object.fromEntries(named));
    return Object.fromEntries(Object.entries(entries).filter(([, text]) => text));
  },
});
