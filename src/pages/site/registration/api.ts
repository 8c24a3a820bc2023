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

/** All that a new site may supply. */
export const fetchSiteGoodsCategoryRange = () =>
  getRequest('/management-bff/api/business-manage/site-manage/sites/site-goods-category-range', {
    service: DomainName.bffCenter,
    data: nullable(SiteCategoryRange),
  });

/** What the service also wants to have, and the form doesn't ask for. */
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

/** Has an application reviewed; a refused one keeps what else the service knows of it. */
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
    // An earlier text may be under review: one that seemed lost and arrived late.
    checkApplied: fetchAndCheck(
      fetchSiteEstablishApply,
      (stored) => !stored || (!isUnsent(stored) && isStored(registration, stored)),
    ),
  });
}
