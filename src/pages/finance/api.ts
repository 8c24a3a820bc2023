import { DomainName } from '#common/environment.ts';
import { nested, orEmpty } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { getRequest, postRequest } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { dayText } from '#kv_component_library/dateTime.ts';
import type { Period } from '#kv_component_library/pickers/showMonthPickerSheet.tsx';
import type { PageQuery } from '#kv_component_library/state/PagedListController.ts';
import { ownSiteId } from '#pages/site/api.ts';
import {
  DepositPrepayBalance,
  DigitalAccountBalance,
  DigitalAccountSummary,
  digitalAccountId,
  OrgConfigs,
  TradeRecord,
  TradeRecordDetail,
  TradeRecordTotals,
} from './models.ts';

const service = DomainName.transactionCenter;
const walletPath = '/transaction/api/condition/digital-accounts/balance';

export const accountOfOwner = (accountType: 'MEMBER' | 'CREDIT_ACCOUNT') => ({
  accountType,
  systemType: 'SUPPLIER',
  userId: mainAccount().bizAccountId,
});

/** For those who need the id of the site's wallet while it can't be had. */
export const unknownAccount = {
  ok: false,
  code: '',
  data: null,
  message: '资金账户查询失败，请稍后重试',
} as const;

/** The id of the site's wallet, asked for once and then kept; "" while it can't be had. */
export async function resolveDigitalAccountId(): Promise<string> {
  const stored = digitalAccountId.read();
  if (stored) return stored;
  const answer = await postRequest(walletPath, accountOfOwner('MEMBER'), {
    service,
    data: nested(DigitalAccountSummary),
    showError: false,
  });
  const id = answer?.ok ? answer.data?.id : null;
  if (id) await digitalAccountId.save(id);
  return id ?? '';
}

export const fetchDigitalAccountBalance = () =>
  postRequest(walletPath, accountOfOwner('MEMBER'), {
    service,
    data: orEmpty(DigitalAccountBalance),
  });

/** Without an `id` in its answer the site has no such account. */
export const fetchCreditAccountBalance = () =>
  postRequest('/transaction/api/business/credit-accounts/balance', accountOfOwner('CREDIT_ACCOUNT'), {
    service,
    data: orEmpty(DigitalAccountBalance),
  });

export const fetchDepositPrepayBalance = (businessType: 'prepay' | 'deposit') =>
  getRequest(path`/site/api/sites/${ownSiteId()}/site-deposit-prepay-records/balance`, {
    service: DomainName.mallCenter,
    content: HttpContent.xWwwFormUrlEncoded,
    query: { businessType },
    data: orEmpty(DepositPrepayBalance),
  });

/** The card to which the wallet's money goes; null without one. */
export const fetchBoundBankCard = (accountId: string) =>
  getRequest(path`/transaction/api/condition/digital-accounts/${accountId}/bank-cards`, { service });

export const fetchOrgConfigs = () =>
  getRequest(path`/adapter/v1/orgs/org-configs/${mainAccount().bizAccountId}`, {
    service: DomainName.userCenter,
    success: 0,
    data: orEmpty(OrgConfigs),
  });

/** Which movements of money are asked for: of these kinds, in a month or a range of days. */
export interface TradeRecordFilter {
  businessTypes: readonly string[];
  period: Period;
}

const tradeRecordQuery = ({ businessTypes, period: { month, start, end } }: TradeRecordFilter) => ({
  accountTypeList: ['MEMBER', 'CREDIT_ACCOUNT'],
  systemType: 'SUPPLIER',
  userId: mainAccount().bizAccountId,
  businessTypeList: businessTypes,
  ...(month
    ? { month: String(month.getMonth() + 1), year: String(month.getFullYear()) }
    : { startTime: `${dayText(start)} 00:00:01`, endTime: `${dayText(end)} 23:59:59` }),
});

export const fetchTradeRecordPage = (filter: TradeRecordFilter, { pageNum, pageSize }: PageQuery) =>
  postRequest(
    '/gas-station-bff/api/business/page/condition/digital-accounts/trade-record',
    { ...tradeRecordQuery(filter), pageSize, pageNum },
    { service: DomainName.bffCenter, data: pageOf(TradeRecord) },
  );

/** What has come in and gone out in all these records. */
export const fetchTradeRecordStatistics = (filter: TradeRecordFilter) =>
  postRequest(
    '/transaction/api/business/page/condition/digital-accounts/trade-record/statistics',
    tradeRecordQuery(filter),
    { service, data: orEmpty(TradeRecordTotals) },
  );

export const fetchTradeRecordDetail = ({ id, type }: { id: string; type: string }) =>
  postRequest(
    '/gas-station-bff/api/business/condition/digital-accounts/trade-record/detail',
    { id, type },
    { service: DomainName.bffCenter, data: nested(TradeRecordDetail) },
  );
