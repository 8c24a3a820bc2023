import { observer } from 'mobx-react-lite';
import cashIcon from '#assets/images/cash_money.webp';
import arrow from '#assets/images/mine/mine_arrow_right.webp';
import clearIcon from '#assets/images/other/ic_clear_input.webp';
import { twoDecimals } from '#common/format/amounts.ts';
import { keepFocus } from '#kv_component_library/fields/keepFocus.ts';
import { TextInput } from '#kv_component_library/fields/TextInput.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { TipBubble } from '#kv_component_library/popups/TipBubble.tsx';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { useLightStatusBar } from '#kv_component_library/views/useLightStatusBar.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { BankMark } from '../bankCards/BankMark.tsx';
import { lastFour } from '../bankCards/banks.ts';
import { WithdrawalController } from './WithdrawalController.ts';
import styles from './WithdrawalView.module.css';
import { minChargedBalance } from './withdrawalFee.ts';
import { amountUpTo } from './withdrawalInputRule.ts';
import { Yuan } from './Yuan.tsx';

function WithdrawalView() {
  const { wallet, terms, firstCard, amount, pending, submit } = useController(WithdrawalController);
  const canSubmit = amount > 0 && !pending;
  useLightStatusBar();
  return (
    <>
      <PageHeader
        title="提现"
        titleStyle="white36Semibold"
        background="var(--navy)"
        backIconColor="white"
        backIconSize={38}
      />
      <PageBody ground="white">
        <section className={styles.income}>
          <LocalImage src={cashIcon} width={120} height={120} />
          <p style={textStyle('white28')}>收入总额</p>
          <Yuan
            symbol=""
            amount={wallet.data ? (wallet.data.balance ?? 0) : Number.NaN}
            look="white56Semibold"
          />
        </section>
        <section className={styles.panel}>
          <RetryLine of={[wallet, terms, firstCard]} />
          <CardRow />
          <AmountField />
          <Withdrawable />
          <Arrival />
          {pending && (
            <p role="status" className={styles.pending}>
              正在确认提现 <Yuan amount={pending.amount} look="brown28" /> 的结果，请勿重复提现
            </p>
          )}
          <RoundedTextButton
            label={pending ? '确认中' : '提现'}
            fill={canSubmit ? 'navy' : 'line'}
            textStyle={canSubmit ? 'apricot36Regular' : 'muted36Regular'}
            height={96}
            className={styles.submit}
            onTap={canSubmit ? submit : undefined}
          />
          <Terms />
        </section>
      </PageBody>
    </>
  );
}

const CardRow = observer(function CardRow() {
  const { card, hasNoCard, chooseCard } = useController(WithdrawalController);
  return (
    <button type="button" className={styles.cardRow} onClick={chooseCard}>
      到账银行卡
      <span className={styles.card}>
        {card && (
          <>
            <BankMark bankName={card.bankName} size={48} />
            <span className={styles.cardName}>
              <span>{card.bankName}</span>({lastFour(card.accNum)})
            </span>
          </>
        )}
        {hasNoCard && (
          <span style={textStyle('muted28')}>
            您还未添加银行卡，<span style={textStyle('primary28')}>立即添加</span>
          </span>
        )}
      </span>
      <LocalImage src={arrow} width={48} height={48} />
    </button>
  );
});

const AmountField = observer(function AmountField() {
  const { text, type, maxAmount, isOverTotal } = useController(WithdrawalController);
  return (
    <>
      <h2 style={textStyle('ink28Medium')}>提现金额</h2>
      <div data-field className={`${styles.amount} ${isOverTotal ? styles.exceeded : text && styles.filled}`}>
        <span style={textStyle('ink64Semibold')}>¥</span>
        <TextInput
          label="提现金额"
          hint=""
          inputMode="decimal"
          value={text}
          onChange={type}
          rule={amountUpTo(maxAmount)}
        />
        {isOverTotal && <span style={textStyle('coral26')}>超出可提现金额</span>}
        {text && (
          <button ref={keepFocus} type="button" aria-label="清空" onClick={() => type('')}>
            <LocalImage src={clearIcon} width={64} height={64} />
          </button>
        )}
      </div>
    </>
  );
});

const Withdrawable = observer(function Withdrawable() {
  const { withdrawable, fillAll, terms } = useController(WithdrawalController);
  const { withdrawCommissionEnable, withdrawFreeAmount } = terms.data ?? {};
  return (
    <div className={styles.withdrawable}>
      <p>
        可提现金额
        <TipBubble label="可提现金额" width={560}>
          可提现金额：为账户总余额中可提现的部分。剩余部分金额待提现账期到后自动转入可提现金额中，用于提现。
        </TipBubble>
        <Yuan symbol="" amount={withdrawable ?? Number.NaN} />
        <button type="button" style={textStyle('bronze28Medium')} onClick={fillAll}>
          全部提现
        </button>
      </p>
      {withdrawCommissionEnable && !!withdrawFreeAmount && (
        <p style={textStyle('muted26')}>
          当日剩余免费额度：
          <Yuan amount={withdrawFreeAmount} look="muted26" />
        </p>
      )}
    </div>
  );
});

/** The amount that arrives on the card, and the fee. */
const Arrival = observer(function Arrival() {
  const { amount, fee, isOverTotal, wallet, withdrawable = 0, terms } = useController(WithdrawalController);
  if (!fee || amount === 0 || isOverTotal) return null;
  const { withdrawCommissionEnable, withdrawFreeAmount } = terms.data ?? {};
  // Small withdrawals are free, too, but not because of an exemption.
  const isExempt = !withdrawCommissionEnable || !!withdrawFreeAmount || withdrawable < minChargedBalance;
  return (
    <dl className={styles.arrival}>
      <div>
        <dt>
          到账金额
          {wallet.data?.multiChannelFlag && (
            <TipBubble label="到账金额" width={350}>
              本次提现可能会分多笔资金到账，请留意查收
            </TipBubble>
          )}
        </dt>
        <dd>
          <Yuan amount={fee.arrival} />
        </dd>
      </div>
      <div>
        <dt>服务费</dt>
        {fee.payable === 0 && isExempt ? (
          <dd style={textStyle('bronze28Medium')}>本次提现免费</dd>
        ) : (
          <dd>
            {fee.total > fee.payable && (
              <s style={textStyle('hint28')}>
                <Yuan amount={fee.total} look="hint28" />
              </s>
            )}
            <Yuan amount={fee.payable} />
          </dd>
        )}
      </div>
    </dl>
  );
});

const Terms = observer(function Terms() {
  const { terms } = useController(WithdrawalController);
  // The rate is in thousandths.
  const percentage = (terms.data?.withdrawCommissionRate ?? Number.NaN) / 10;
  return (
    <ul className={styles.terms}>
      <li>
        平台将收取提现金额的{twoDecimals(percentage)}
        %作为数字账户技术服务费，服务费不足0.10元，将按0.10元收取，优先从可提现余额中扣除；
      </li>
      <li>可提现余额不足以扣除服务费，则从提现金额中扣除，实际到账金额为提现金额扣除服务费后的金额；</li>
      <li>若存在问题，请联系专属客服。</li>
    </ul>
  );
});

export default page(WithdrawalView, [WithdrawalController]);
