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

/** What the user has seen and agrees to. */
export interface Withdrawal {
  amount: number;
  /** The same as the user has typed it: "80.50". */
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

/** One that has been made, and what the service has told of it. */
export type WithdrawalResult = Withdrawal &
  Partial<Omit<WithdrawalRecord, 'digitalAccountDetailId' | 'type'>>;

/** The service refuses a fee that goes by old terms. */
export const outdatedTermsCode = 'WITHDRAW_CHECK_ERR_03';

export const checkWithdrawal = (withdrawal: Withdrawal) =>
  postRequest(
    '/transaction/api/financial/withdrawal-check',
    { ...bodyOf(withdrawal), withdrawAmount: withdrawal.amount },
    { service },
  );

/** Moves the money: only `sendWithdrawal` knows what to do when there is no answer. */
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
