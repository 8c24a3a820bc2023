import { shortened } from '#kv_ui/shortened.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './BankCardFace.module.css';
import { BankMark } from './BankMark.tsx';
import { bankLook, currentBankName, maskedNumber } from './banks.ts';
import type { BankCard } from './models.ts';

/** A bank card in the colour of its bank, with the bank's mark in the background. */
export const BankCardFace = ({ card: { bankName, cardType, accNum } }: { card: BankCard }) => (
  <article className={styles.card} style={{ backgroundColor: `var(--${bankLook(bankName).colour})` }}>
    <div className={styles.ground}>
      <BankMark bankName={bankName} size={360} isPlain />
    </div>
    <header className={styles.head}>
      <BankMark bankName={bankName} size={72} />
      <div>
        <h2 style={textStyle('white32Semibold')}>{shortened(currentBankName(bankName), 40)}</h2>
        <p style={textStyle('white24')}>{shortened(cardType, 40)}</p>
      </div>
    </header>
    <p className={styles.number} style={textStyle('white44Semibold')}>
      {maskedNumber(accNum)}
    </p>
  </article>
);
