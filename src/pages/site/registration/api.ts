import { DomainName } from '#common/environment.ts';
import { type Infer, listOf, model, nullable } from '#common/models/model.ts';
import { fetchAndCheck } from '#common/request/fetchAndCheck.ts';
import { path } from '#common/request/HttpClient.ts';
import { getRequest, putRequest } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';
import { fetchSiteEstablishApply } from '../api.ts';
import { isUnsent, SiteEstablishApply, SupplyCategory } from '../models.ts';
import { applicationOf, isStored, type Registration } from './registration.ts';

const SiteCategoryRange = model('SiteCategoryRange', {
  energyTypes: listOf(SupplyCategory),
  mallTypes: listOf(SupplyCategory),
});
export type SiteCategoryRange = Infer<typeof SiteCategoryRange>;

/** Fetches all categories that a new site may supply. */
export const fetchSiteGoodsCategoryRange = () =>
  getRequest('/management-bff/api/business-manage/site-manage/sites/site-goods-category-range', {
    service: DomainName.bffCenter,
    data: nullable(SiteCategoryRange),
  });

/** Fields that the service requires although the form doesn't contain them. */
const fieldsNotInForm = {
  businessType: '',
  enterpriseAuthorizationFile: '',
  enterpriseNameBrief: '',
  enterpriseNo: '',
  enterpriseProperty: '',
  ipo: '',
  urlIdCardLegal: '',
  adName: '',
};

/** Submits an application for review. If it was rejected before, its other fields are sent back unchanged. */
export function submitSiteEstablishApply(apply: SiteEstablishApply, registration: Registration) {
  const { accountId, bizAccountId } = mainAccount();
  const categoryList = [...registration.categories];
  const body = {
    ...fieldsNotInForm,
    ...(apply.state === 'REJECTED' && SiteEstablishApply.write({ ...apply, categoryList })),
    ...applicationOf(registration),
    id: apply.id,
    accountId,
    bizAccountId,
    bizRoleId: settings.bizRoleId,
    identity: 2,
    orgParentId: 0,
    scenesId: settings.scenesId,
    submitType: 2,
    tenantId: settings.tenantId,
  };
  return putRequest(path`/site/api/site-establish-applys/${apply.id}`, body, {
    service: DomainName.marketCenter,
    invalidates: 'site',
    // Compare the content, because an earlier version may be under review: one whose response got lost.
    checkApplied: fetchAndCheck(
      fetchSiteEstablishApply,
      (stored) => !stored || (!isUnsent(stored) && isStored(registration, stored)),
    ),
  });
}
