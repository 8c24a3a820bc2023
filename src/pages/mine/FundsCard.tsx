import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { PriceText } from '#kv_ui/PriceText.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './FundsCard.module.css';
import { MineController } from './MineController.ts';

/** The site's balances. Which ones are shown depends on how the platform pays the site. */
export const FundsCard = observer(function FundsCard() {
  const route = useRoute();
  const mine = useController(MineController);
  const site = mine.siteDetail.data;
  const mode = site?.cooperationMode;
  const hasWallet = mode === 'NORMAL' || mode === 'ALIPAY_ENTERPRISE';
  const wallet = hasWallet ? mine.wallet.data : undefined;
  const prepay = mine.prepay.data;
  const credit = mine.credit.data;
  const depositTotal = mine.deposit.data?.depositTotalAmount ?? 0;
  return (
    <section className={`${styles.card} ${credit?.id ? styles.withCredit : ''}`}>
      <header className={styles.head}>
        <h2 style={textStyle('white32Semibold')}>资金账户</h2>
        {hasWallet && (
          <RoundedTextButton
            className={styles.withdraw}
            label="提现"
            fill="white"
            height={56}
            radius={28}
            textStyle="button26Medium"
            onTap={mine.withdraw}
          />
        )}
      </header>
      <div className={styles.figures}>
        {/* Nearly all sites have a wallet, so reserve its space until the site is loaded. */}
        {(hasWallet || site === undefined) && (
          <>
            <Figure label="账户总余额(元)" amount={wallet && (wallet.balance ?? 0)} />
            <Figure label="可提现余额(元)" amount={wallet && (wallet.withdrawableBalance ?? 0)} />
          </>
        )}
        {mode === 'PREPAY' && (
          <>
            <Figure label="预付款总金额(元)" amount={prepay && (prepay.prepayTotalAmount ?? 0)} />
            <button type="button" onClick={() => route.push('/advance_payment_record_view')}>
              <Figure label="预付款余额(元)" amount={prepay && (prepay.prepayBalanceAmount ?? 0)}>
                <span className={styles.arrow} />
              </Figure>
            </button>
          </>
        )}
        {depositTotal > 0 && <Figure label="保证金(元)" amount={depositTotal} />}
      </div>
      {credit?.id && (
        <div className={styles.credit}>
          <h3 style={textStyle('white28Medium')}>应收款账户</h3>
          <div className={styles.figures}>
            <Figure label="已结算预支运费总额(元)" amount={Math.abs(credit.walletOutcome ?? 0)} />
            <Figure label="待结算预支运费总额(元)" amount={credit.balance ?? 0} />
          </div>
        </div>
      )}
    </section>
  );
});

interface FigureProps {
  label: string;
  /** Undefined until it is loaded. */
  amount: number | undefined;
  children?: ReactNode;
}

const Figure = ({ label, amount, children }: FigureProps) => (
  <p>
    <span className={styles.label}>
      {label}
      {children}
    </span>
    {amount === undefined ? (
      <span style={textStyle('white36Semibold')}>--</span>
    ) : (
      <PriceText symbol="" amount={amount} textStyle="white28Semibold" integerStyle="white36Semibold" />
    )}
  </p>
);
