import { file, literal, strictObject } from 'zod';
import type { Endpoints } from './Endpoint.ts';
import { businessAppId, digits, id, page, scenesId, text } from './shapes.ts';

const pictureKinds = {
  idCardFront: '1',
  idCardBack: '2',
  businessLicence: '12',
  site: '4',
  other: '99',
};
const pictureKind = literal(Object.values(pictureKinds));

/** Files, fixed lists, agreements and versions of the app. */
export const general: Endpoints = {
  // Returns the id of the file.
  'POST /api/file/uploadFile': {
    type: 'multipart',
    body: { file: file(), appId: businessAppId, type: pictureKind },
  },
  // Reads the text of a document in an uploaded picture.
  'POST /api/verify/ocr': {
    body: { appId: businessAppId, data: strictObject({ fileId: id, ocrType: pictureKind }) },
  },
  // Units of goods, services of a site, and proofs of the platform's own qualification.
  'GET /config/dict/api/dict': {
    query: { dictType: literal(['mall_goods_unit', 'site_tag', 'kavrin_qualification']) },
  },
  // Type 1 is the privacy policy, 2 the closing of an account (of system 1), 3 the user agreement.
  'GET /api/agreements': {
    type: 'form',
    query: {
      systemType: literal(['1', '4']),
      type: literal(['1', '2', '3']).optional(),
      pageNum: digits.optional(),
      pageSize: digits.optional(),
    },
    success: 0,
  },
  // All provinces, cities and districts.
  'GET /freight/transport/api/position-dices': {},

  'POST /api/app-manage/getLastVersion': {
    client: 'updater',
    body: { appSideType: literal(4), systemType: literal(1), versionNumber: text },
  },
  // Returns announcements of coming versions.
  'POST /api/app-pre-update/page/condition/list': {
    body: { data: strictObject({ scenesId }), ...page },
  },
  // Records that the user has installed an update.
  'POST /user/user-center/adapter/v3/operate-log': {
    body: {
      content: text,
      module: literal('更新'),
      operate: literal('更新'),
      operatorId: id,
      scenesId,
      tenantId: literal(1),
    },
  },
};
