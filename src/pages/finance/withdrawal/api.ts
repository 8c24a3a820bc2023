import { DomainName } from '#common/environment.ts';
import { twoDecimals } from '#common/format/amounts.ts';
import { nullable, orEmpty } from '#common/models/model.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { getRequest, postChange, postRequest } from '#common/request/request.ts';
import { withoutErrorToast } from '#common/request/withoutErrorToast.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { userName } from '#common/session/userName.ts';
import { fetchFromWallet } from '../api.ts';
import type { BankCard } from '../bankCards/models.ts';
import { WalletAccount, WithdrawalRecord, WithdrawCommissionConfig } from './models.ts';
import type { WithdrawalFee } from './withdrawalFee.ts';

const service = DomainName.transactionCenter;

export const fetchWallet = () =>
  fetchFromWallet(
    (accountId) =>
      getRequest(path`/transaction/api/digital-accounts/${accountId}/balance`, {
        service,
        data: orEmpty(WalletAccount),
      }),
    WalletAccount.read({}),
  );

export const fetchWithdrawCommissionConfig = () =>
  getRequest('/transaction/api/business/user-withdraw-config', {
    service,
    content: HttpContent.xWwwFormUrlEncoded,
    query: { userId: mainAccount().bizAccountId, systemType: 'SUPPLIER' },
    data: orEmpty(WithdrawCommissionConfig),
  });

/** A withdrawal with everything that the user has seen and agreed to. */
export interface Withdrawal {
  amount: number;
  /** The amount as typed by the user, such as "80.50". */
  text: string;
  fee: WithdrawalFee;
  terms: WithdrawCommissionConfig;
  card: BankCard;
  wallet: WalletAccount;
}

const bodyOf = ({ fee, terms, card, wallet }: Withdrawal) => ({
  bankCardId: card.id,
  systemType: 'SUPPLIER',
  userId: mainAccount().bizAccountId,
  accountType: wallet.accountType,
  withdrawFreeAmount: twoDecimals(terms.withdrawFreeAmount),
  withdrawCommission: twoDecimals(fee.payable),
  withdrawCommissionRate: terms.withdrawCommissionEnable ? (terms.withdrawCommissionRate ?? 0) : 0,
});

/** A successful withdrawal with the data returned by the service. */
export type WithdrawalResult = Withdrawal &
  Partial<Omit<WithdrawalRecord, 'digitalAccountDetailId' | 'type'>>;

/** Returned if the fee was computed with outdated terms. */
export const outdatedTermsCode = 'WITHDRAW_CHECK_ERR_03';

export const checkWithdrawal = (withdrawal: Withdrawal) =>
  postRequest(
    '/transaction/api/financial/withdrawal-check',
    { ...bodyOf(withdrawal), withdrawAmount: withdrawal.amount },
    { service },
  );

/** Transfers the money. Only `sendWithdrawal` may call this, because it handles missing responses. */
export const createWithdrawal = (withdrawal: Withdrawal) =>
  withoutErrorToast(() =>
    postChange(
      '/transaction/api/withdraw-records',
      {
        ...bodyOf(withdrawal),
        withdrawAmount: withdrawal.text,
        actualWithdrawAmount: twoDecimals(withdrawal.fee.arrival),
        createBy: userName.read(),
        operateName: userName.read(),
        imId: mainAccount().bizAccountId,
      },
      { service, data: nullable(WithdrawalRecord), checkApplied: null, invalidates: 'money' },
    ),
  );
