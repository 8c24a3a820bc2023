import { DomainName } from '#common/environment.ts';
import { nullable, orEmpty } from '#common/models/model.ts';
import { fetchAndCheck } from '#common/request/fetchAndCheck.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { getRequest, postChange, postRequest, putRequest } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { fetchSiteByUser, ownSiteId } from '#pages/site/api.ts';
import { readSiteInfo, saveSiteInfo } from '#pages/site/models.ts';
import { AgreementForm, AlipayAuthInfo, AlipayUser, Invitation, MemberVirtualAccount } from './models.ts';

const service = DomainName.mallCenter;

/** Fetches the request that is passed to Alipay. */
export const fetchAlipayAuthInfo = () =>
  getRequest('/site/api/alipay/auth-info', {
    service,
    content: HttpContent.xWwwFormUrlEncoded,
    data: orEmpty(AlipayAuthInfo),
  });

/**
 * Exchanges Alipay's code for the permanent id of the user. It may be sent twice, because iPhones close their
 * connections while Alipay is open. If the code is already used then, the user simply gets a new one.
 */
export const submitAlipayAuthCode = (authCode: string) =>
  postRequest('/site/api/alipay/auth-code', { authCode }, { service, data: orEmpty(AlipayUser) });

export const fetchEnterprise = () =>
  postRequest(
    '/transaction/api/condition/virtual-accounts',
    { accountType: 'MEMBER', queryType: 2, systemType: 'SUPPLIER', userId: mainAccount().bizAccountId },
    { service: DomainName.transactionCenter, data: nullable(MemberVirtualAccount) },
  );

interface Enterprise {
  enterpriseCode: string;
  enterpriseId: string;
  enterpriseName: string;
  openId: string;
}

/** If the response gets lost, the user can request a new invitation. */
export const inviteEnterprise = ({ enterpriseId, ...enterprise }: Enterprise) =>
  postChange(
    '/site/api/alipay/enterprise-invite',
    { ...enterprise, enterpriseId: BigInt(enterpriseId) },
    { service, data: orEmpty(Invitation), checkApplied: null, invalidates: 'site' },
  );

export const fetchAgreementForm = () =>
  postRequest(
    '/site/api/alipay/agreement-sign',
    { enterpriseId: readSiteInfo()?.supplierEnterpriseId ?? '' },
    { service, data: orEmpty(AgreementForm) },
  );

export type EnterpriseFlag = 'alipayEnterpriseOpenFlag' | 'leqiOpenFlag';

/** Tells the platform that the company has opened this account, and updates the stored site. */
export async function markAccountOpened(flag: EnterpriseFlag) {
  const response = await putRequest(
    path`/site/api/sites/${ownSiteId()}/enterprise-code-flag`,
    { [flag]: true },
    {
      service,
      invalidates: 'site',
      checkApplied: fetchAndCheck(
        () => fetchSiteByUser(mainAccount().bizAccountId),
        (site) => site?.[flag] === true,
      ),
    },
  );
  const site = readSiteInfo();
  if (response?.ok && site) await saveSiteInfo({ ...site, [flag]: true });
  return response;
}
