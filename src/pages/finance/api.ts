import { DomainName } from '#common/environment.ts';
import { nullable, orEmpty } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { type ApiResponse, getRequest, postRequest } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { dayText } from '#kv_component_library/dateTime.ts';
import type { Period } from '#kv_component_library/pickers/showMonthPickerSheet.tsx';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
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

export const unknownWallet = '资金账户查询失败，请稍后重试';

/** Returns the id of the site's wallet, which is stored once it is known, or null if the site has no wallet. */
export async function resolveDigitalAccountId(): Promise<ApiResponse<string | null>> {
  const found = (id: string | null) => ({ ok: true, code: '', data: id, message: '' }) as const;
  const stored = digitalAccountId.read();
  if (stored) return found(stored);
  const response = await postRequest(walletPath, accountOfOwner('MEMBER'), {
    service,
    data: nullable(DigitalAccountSummary),
    showError: false,
  });
  if (!response?.ok) return { ok: false, code: '', data: null, message: unknownWallet };
  const id = response.data?.id;
  if (!id) return found(null);
  await digitalAccountId.save(id);
  return found(id);
}

/** Runs a request that needs the id of the site's wallet. If the site has no wallet, returns `emptyResult`. */
export async function fetchFromWallet<T>(
  fetcher: (accountId: string) => Promise<ApiResponse<T> | null>,
  emptyResult: T,
): Promise<ApiResponse<T> | null> {
  const accountId = await resolveDigitalAccountId();
  if (!accountId.ok) return accountId;
  return accountId.data ? fetcher(accountId.data) : { ...accountId, data: emptyResult };
}

export const fetchDigitalAccountBalance = () =>
  postRequest(walletPath, accountOfOwner('MEMBER'), {
    service,
    data: orEmpty(DigitalAccountBalance),
  });

/** If the response has no `id`, the site has no such account. */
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

/** Returns the bank card that is bound to the wallet, or null. */
export const fetchBoundBankCard = () =>
  fetchFromWallet(
    (accountId) =>
      getRequest(path`/transaction/api/condition/digital-accounts/${accountId}/bank-cards`, { service }),
    null,
  );

export const fetchOrgConfigs = () =>
  getRequest(path`/adapter/v1/orgs/org-configs/${mainAccount().bizAccountId}`, {
    service: DomainName.userCenter,
    success: 0,
    data: orEmpty(OrgConfigs),
  });

/** Selects trade records by their types and by a month or a range of days. */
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

export const fetchTradeRecordPage = (filter: TradeRecordFilter, { pageNum, pageSize }: PageParams) =>
  postRequest(
    '/gas-station-bff/api/business/page/condition/digital-accounts/trade-record',
    { ...tradeRecordQuery(filter), pageSize, pageNum },
    { service: DomainName.bffCenter, data: pageOf(TradeRecord) },
  );

/** Fetches the total income and expenses of these records. */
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
    { service: DomainName.bffCenter, data: nullable(TradeRecordDetail) },
  );
