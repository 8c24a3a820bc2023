import type { ReactNode } from 'react';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { LongText } from '#kv_ui/LongText.tsx';
import { PriceText } from '#kv_ui/PriceText.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './MovementView.module.css';

interface MovementViewProps {
  icon: string;
  title: string;
  amount: number | null;
  isIncome: boolean;
  /** Whether the header is a separate card. */
  isOnCard?: boolean;
  /** `Fact` components. */
  children: ReactNode;
}

/** Shows the details of a payment or receipt. */
export function MovementView({ icon, title, amount, isIncome, isOnCard, children }: MovementViewProps) {
  const amountStyle = isIncome ? 'orange56Bold' : 'ink56Roboto';
  return (
    <>
      <section className={`${styles.head} ${isOnCard ? styles.card : ''}`}>
        <LocalImage src={icon} width={120} height={120} />
        <h2 style={textStyle('ink32Medium')}>
          <LongText>{title}</LongText>
        </h2>
        <PriceText
          symbol={isIncome ? '+' : ''}
          amount={amount ?? 0}
          textStyle={amountStyle}
          integerStyle={amountStyle}
        />
      </section>
      <dl className={styles.facts}>{children}</dl>
    </>
  );
}

export const Fact = ({ label, children }: { label: string; children: ReactNode }) => (
  <div>
    <dt>{label}</dt>
    <dd>
      <LongText>{children}</LongText>
    </dd>
  </div>
);
