import { makeAutoObservable } from 'mobx';
import { allDecimals } from '#common/format/amounts.ts';
import { sessionExpiredCode } from '#common/request/request.ts';
import { hasTradePassword } from '#common/session/accountSceneInfo.ts';
import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showResultToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchSceneInfo } from '#pages/account/api.ts';
import { openAuthPayPwd } from '#pages/security/openAuthPayPwd.ts';
import { openSetPayPwd } from '#pages/security/openSetPayPwd.ts';
import { unknownWallet } from '../api.ts';
import { fetchBankCardPage } from '../bankCards/api.ts';
import type { BankCard } from '../bankCards/models.ts';
import { ensureMaySetTradePassword, offerCallForBankCard, offerTradePassword } from '../openWithdrawal.ts';
import {
  checkWithdrawal,
  fetchWallet,
  fetchWithdrawCommissionConfig,
  outdatedTermsCode,
  type Withdrawal,
} from './api.ts';
import { resolvePendingWithdrawal, sendWithdrawal } from './sendWithdrawal.ts';
import { pendingWithdrawal } from './sentWithdrawals.ts';
import { showWithdrawalConfirmSheet } from './showWithdrawalConfirmSheet.tsx';
import { type WithdrawalFee, withdrawalFee } from './withdrawalFee.ts';

/** The button "全部提现" fills in at most this amount. */
const maxFilledAmount = 99_999;
const unknownFee = '服务费查询失败，请稍后重试';

export class WithdrawalController {
  /** The amount as typed by the user. */
  text = '';
  readonly wallet = new Query('money', fetchWallet, { errorMessage: unknownWallet });
  /** Tagged 'money', because each withdrawal reduces the free amount. */
  readonly terms = new Query('money', async () => {
    const response = await fetchWithdrawCommissionConfig();
    // The user has already been told that the login has expired.
    return response?.code === sessionExpiredCode ? null : response;
  });
  readonly scene = new Query('account', fetchSceneInfo, { errorMessage: '账号信息获取失败，请稍后重试' });
  /** Never refetched, so that the money goes to the card that the user has seen. */
  readonly firstCard = new Query('untagged', fetchFirstCard, {
    errorMessage: '获取银行卡列表失败',
    isNeverStale: true,
  });
  chosenCard: BankCard | undefined = undefined;
  readonly #unlessBusy = createBusyGuard();

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    for (const one of [this.wallet, this.scene, this.firstCard]) void one.load();
    void this.#loadTerms();
    if (this.pending) void this.#openResult(resolvePendingWithdrawal());
  }

  get amount(): number {
    return Number(this.text);
  }

  get card(): BankCard | undefined {
    return this.chosenCard ?? this.firstCard.data ?? undefined;
  }

  /** True if the user is known to have no bank card. */
  get hasNoCard(): boolean {
    return !this.chosenCard && this.firstCard.data === null;
  }

  /** Undefined until it is loaded. */
  get withdrawable(): number | undefined {
    return this.wallet.data && (this.wallet.data.withdrawableBalance ?? 0);
  }

  /** A wallet can have a negative balance. Until it is loaded, there is no limit. */
  get maxAmount(): number {
    const { withdrawable = Number.NaN } = this;
    return Number.isNaN(withdrawable) ? Number.POSITIVE_INFINITY : Math.max(0, withdrawable);
  }

  get isOverTotal(): boolean {
    return this.amount > this.maxAmount;
  }

  get fee(): WithdrawalFee | undefined {
    const { amount, withdrawable, terms } = this;
    return withdrawable === undefined || !terms.data
      ? undefined
      : withdrawalFee(amount, withdrawable, terms.data);
  }

  /** A withdrawal whose outcome isn't known yet. It blocks all others. */
  get pending() {
    return pendingWithdrawal();
  }

  type(text: string): void {
    this.text = text;
  }

  fillAll(): void {
    if (Number.isFinite(this.maxAmount)) this.text = allDecimals(Math.min(this.maxAmount, maxFilledAmount));
  }

  /** Shows an error if the service returns one. When the page refetches by itself, errors aren't shown. */
  async #loadTerms(): Promise<boolean> {
    const isKnown = await this.terms.load();
    this.terms.showError(unknownFee, (message) => {
      void showActionDialog(this.route, {
        title: '',
        message,
        messageStyle: 'ink32Regular',
        confirmText: '确定',
        radius: 4,
        showClose: false,
      });
    });
    return isKnown;
  }

  async chooseCard(): Promise<void> {
    const { route, firstCard } = this;
    const isCardUnknown = !this.card && !this.hasNoCard;
    if (isCardUnknown && !(await fetchWithLoading(route, firstCard.load))) return;
    if (this.card) {
      const args = { bankcardId: this.card.id };
      this.chosenCard = (await route.push('/choose_bank_card_view', args)) ?? this.chosenCard;
      return;
    }
    if (!(await this.#proveOwner())) return;
    const isKnown = await fetchWithLoading(route, firstCard.load);
    if (isKnown && !this.card) await offerCallForBankCard(route);
  }

  /** Asks for the trade password, or lets the user set one. */
  async #proveOwner(): Promise<boolean> {
    const { route, scene } = this;
    if (!(await fetchWithLoading(route, scene.load))) return false;
    if (hasTradePassword(scene.data ?? null)) return (await openAuthPayPwd(route)) === true;
    return ensureMaySetTradePassword() && (await openSetPayPwd(route, { isSet: false })) === true;
  }

  submit(): Promise<void> {
    return this.#unlessBusy(() => this.#withdraw());
  }

  async #withdraw(): Promise<void> {
    const withdrawal = await this.#prepare();
    if (!withdrawal) return;
    const decision = await showWithdrawalConfirmSheet(this.route, withdrawal.fee);
    if (decision === 'confirmed') await this.#openResult(sendWithdrawal(this.route, withdrawal));
    if (decision === 'retry') await this.#withdraw();
    if (decision === 'forgotten') await openSetPayPwd(this.route, { isSet: true, upView: 'withdrawal' });
  }

  /** Tells the user and returns undefined if something is missing or the service rejects the withdrawal. */
  async #prepare(): Promise<Withdrawal | undefined> {
    const { route, amount } = this;
    // Sends the amount as typed, except that "12." becomes "12", ".5" becomes "0.5" and "0500" becomes "500".
    const text = this.text.replace(/^\./, '0.').replace(/^0+(?=\d)|\.$/g, '');
    if (this.#isTooMuch()) return undefined;
    // Somebody else may have made a withdrawal meanwhile.
    const isLoaded = await fetchWithLoading(route, () => this.#loadMissing());
    if (!isLoaded || this.#isTooMuch()) return undefined;
    if (!(await this.#hasTradePassword())) return undefined;
    const { card, fee } = this;
    if (!card) {
      await this.#offerCard();
      return undefined;
    }
    const terms = this.terms.data;
    const wallet = this.wallet.data;
    if (!fee || !terms || !wallet) return undefined;
    // NaN if the fee is unknown.
    const isFeeKnown = fee.arrival > 0;
    if (!isFeeKnown) {
      showToast(unknownFee);
      void this.terms.load();
      return undefined;
    }
    const withdrawal = { amount, text, fee, terms, card, wallet };
    const response = await fetchWithLoading(route, () => checkWithdrawal(withdrawal));
    if (response?.code === outdatedTermsCode) void this.#loadTerms();
    if (response?.ok) return withdrawal;
    if (response) showResultToast(response.message || '服务器错误');
    return undefined;
  }

  /** Returns true if the amount is too large, and tells the user. */
  #isTooMuch(): boolean {
    if (this.isOverTotal) showToast('输入金额不能大于总可提现金额');
    return this.isOverTotal;
  }

  async #offerCard(): Promise<void> {
    const choice = await showActionDialog(this.route, {
      title: '',
      message: '请先添加银行卡，再进行提现操作',
      confirmText: '立即设置',
      cancelText: '取消',
      radius: 4,
    });
    if (choice === 'confirmed') await this.chooseCard();
  }

  /** Reloads the wallet, and loads everything that is still missing. Returns whether all data is available. */
  async #loadMissing(): Promise<boolean> {
    const others = [this.scene, this.firstCard].filter(({ data }) => data === undefined);
    const responses = await Promise.all([
      this.terms.data !== undefined || this.#loadTerms(),
      ...[this.wallet, ...others].map((one) => one.load()),
    ]);
    return responses.every(Boolean);
  }

  async #hasTradePassword(): Promise<boolean> {
    if (hasTradePassword(this.scene.data ?? null)) return true;
    const message = '请先设置交易密码，再进行提现操作！';
    await offerTradePassword(this.route, '设置交易密码', message);
    return false;
  }

  async #openResult(outcome: ReturnType<typeof sendWithdrawal>): Promise<void> {
    const { text } = this;
    const record = await outcome;
    // If the user has typed another amount meanwhile, leave it.
    if (!record || this.text !== text) return;
    this.text = '';
    const { id, type, result } = record;
    this.route.after(1000, () => {
      if (id && type) void this.route.push('/payment_detail', { id, type });
      else if (result) void this.route.push('/widthdrawal_successful_view', { result });
    });
  }
}

async function fetchFirstCard() {
  const response = await fetchBankCardPage('SUPPLIER', { pageNum: 1, pageSize: 10 });
  return response?.ok ? { ...response, data: response.data.list[0] ?? null } : response;
}
