import { DomainName } from '#common/environment.ts';
import { nested, orEmpty } from '#common/models/model.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { getRequest, postRequest, putRequest, submitRequest } from '#common/request/request.ts';
import { toldBy } from '#common/request/toldBy.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { fetchSiteByUser, ownSiteId } from '#pages/site/api.ts';
import { readSiteInfo, saveSiteInfo } from '#pages/site/models.ts';
import { AgreementForm, AlipayAuthInfo, AlipayUser, Invitation, MemberVirtualAccount } from './models.ts';

const service = DomainName.mallCenter;

/** What Alipay is to ask its user. */
export const fetchAlipayAuthInfo = () =>
  getRequest('/site/api/alipay/auth-info', {
    service,
    content: HttpContent.xWwwFormUrlEncoded,
    data: orEmpty(AlipayAuthInfo),
  });

/** Makes the code that Alipay gave into the lasting id of its user. A lost code is followed by a new one. */
export const submitAlipayAuthCode = (authCode: string) =>
  submitRequest(
    '/site/api/alipay/auth-code',
    { authCode },
    { service, data: orEmpty(AlipayUser), isDone: null, changes: null },
  );

export const fetchEnterprise = () =>
  postRequest(
    '/transaction/api/condition/virtual-accounts',
    { accountType: 'MEMBER', queryType: 2, systemType: 'SUPPLIER', userId: mainAccount().bizAccountId },
    { service: DomainName.transactionCenter, data: nested(MemberVirtualAccount) },
  );

interface Enterprise {
  enterpriseCode: string;
  enterpriseId: string;
  enterpriseName: string;
  openId: string;
}

/** A lost invitation is followed by a new one. */
export const inviteEnterprise = ({ enterpriseId, ...enterprise }: Enterprise) =>
  submitRequest(
    '/site/api/alipay/enterprise-invite',
    { ...enterprise, enterpriseId: BigInt(enterpriseId) },
    { service, data: orEmpty(Invitation), isDone: null, changes: 'site' },
  );

export const fetchAgreementForm = () =>
  postRequest(
    '/site/api/alipay/agreement-sign',
    { enterpriseId: readSiteInfo()?.supplierEnterpriseId ?? '' },
    { service, data: orEmpty(AgreementForm) },
  );

export type EnterpriseFlag = 'alipayEnterpriseOpenFlag' | 'leqiOpenFlag';

/** Tells the platform that the company has an account; the stored site follows. */
export async function markAccountOpened(flag: EnterpriseFlag) {
  const answer = await putRequest(
    path`/site/api/sites/${ownSiteId()}/enterprise-code-flag`,
    { [flag]: true },
    {
      service,
      changes: 'site',
      isDone: toldBy(
        () => fetchSiteByUser(mainAccount().bizAccountId),
        (site) => site?.[flag] === true,
      ),
    },
  );
  const site = readSiteInfo();
  if (answer?.ok && site) await saveSiteInfo({ ...site, [flag]: true });
  return answer;
}
