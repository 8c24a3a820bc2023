import { any, literal, number, string } from 'zod';
import type { Endpoints } from './Endpoint.ts';
import { accountId, bizRoleId, either, id, page, scenesId, tenantId, text } from './shapes.ts';

const address = {
  addressType: literal(['WAREHOUSE', 'DELIVERY']),
  /** Province, city and district. */
  region: text,
  address: text,
  siteLat: number(),
  siteLon: number(),
  source: literal('SITE'),
};

const cloudSpeaker = { deviceId: text, userId: id, siteId: id };

const texts = (...keys: string[]) => Object.fromEntries(keys.map((key) => [key, string()]));

const application = {
  ...texts('siteName', 'contactName', 'contactPhone', 'categoryIds', 'pictureFirst'),
  ...texts('region', 'provinceName', 'cityName', 'adName', 'district', 'address', 'workAddress'),
  ...texts('enterpriseName', 'enterpriseNameBrief', 'enterpriseNo', 'enterpriseCreditCode', 'enterpriseType'),
  ...texts('enterpriseProperty', 'enterpriseAddress', 'enterpriseAmount', 'enterpriseBuildTime'),
  ...texts('enterpriseBusinessTimeBegin', 'enterpriseBusinessTimeEnd', 'enterpriseAuthorizationFile'),
  ...texts('enterpriseReferee', 'businessType', 'ipo', 'urlBusinessLicense'),
  ...texts('legalName', 'legalNum', 'legalGender', 'legalNation', 'legalAddress', 'legalAuthority'),
  ...texts('legalStartTime', 'legalEndTime', 'urlIdCardFace', 'urlIdCardBack', 'urlIdCardLegal'),
  siteLat: number(),
  siteLon: number(),
  id,
  accountId,
  bizAccountId: id,
  bizRoleId,
  identity: literal(2),
  orgParentId: literal(0),
  scenesId,
  submitType: literal(2),
  tenantId,
};
/** After a rejection, the app sends the stored application back with these fields. */
const stored = Object.fromEntries(
  ['createBy', 'createTime', 'updateBy', 'updateTime', 'delFlag', 'state', 'rejectReason', 'categoryList']
    .concat('userId', 'userName', 'userPhone')
    .map((key) => [key, any().optional()]),
);

/** A site, the application for it, its addresses and its cloud speaker. */
export const sites: Endpoints = {
  // Returns null if the account has no site.
  'GET /mall/site/api/sites/user/:bizAccountId': { type: 'form' },
  'GET /mall/site/api/sites/:siteId': { type: 'form' },
  'PUT /mall/site/api/sites/:siteId/notice': { body: { id, siteNotice: string() } },
  'PUT /mall/site/api/sites/:siteId/picture': { body: { id, pictureFirst: id } },
  // Stores that the site uses an enterprise account of a payment service.
  'PUT /mall/site/api/sites/:siteId/enterprise-code-flag': {
    body: either({ alipayEnterpriseOpenFlag: literal(true) }, { leqiOpenFlag: literal(true) }),
  },

  // An owner without a site has an empty application from the beginning.
  'GET /mall/site/api/site-establish-applys/user/:bizAccountId': {},
  'PUT /mall/site/api/site-establish-applys/:id': { body: { ...application, ...stored } },
  // The categories of goods that a new site may sell.
  'GET /bff/management-bff/api/business-manage/site-manage/sites/site-goods-category-range': {},

  'POST /mall/site/api/condition/sites/:siteId/site-mall-addresses': { body: page },
  'GET /mall/site/api/sites/:siteId/site-mall-addresses/:id': {},
  'POST /mall/site/api/sites/:siteId/site-mall-addresses': { body: address },
  'PUT /mall/site/api/sites/:siteId/site-mall-addresses/:id': { body: { ...address, id } },
  'DELETE /mall/site/api/sites/:siteId/site-mall-addresses/:id': {},

  'POST /bff/gas-station-bff/api/site/:siteId/site-cloud-voices': { body: cloudSpeaker },
  'DELETE /bff/gas-station-bff/api/site/:siteId/site-cloud-voices': { body: cloudSpeaker },
};
