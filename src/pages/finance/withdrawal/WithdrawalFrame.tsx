import type { ComponentProps, ReactNode } from 'react';
import { StatusTimeline } from '#kv_ui/StatusTimeline.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { BankMark } from '../bankCards/BankMark.tsx';
import { Fact as MovementFact } from '../MovementView.tsx';
import styles from './WithdrawalFrame.module.css';
import { Yuan } from './Yuan.tsx';

interface WithdrawalFrameProps {
  bankName: string;
  amount: number;
  /** Shown before the amount. */
  sign: string;
  steps: ComponentProps<typeof StatusTimeline>['steps'];
  /** `Fact` components. */
  children: ReactNode;
}

/** Shows the progress and the details of a withdrawal. */
export const WithdrawalFrame = ({ bankName, amount, sign, steps, children }: WithdrawalFrameProps) => (
  <>
    <section className={styles.head}>
      <BankMark bankName={bankName} size={120} />
      <p style={textStyle('white28')}>余额提现-到{bankName}</p>
      <Yuan symbol={sign} amount={amount} look="white56Roboto" />
    </section>
    <section className={styles.state}>
      <h2 style={textStyle('secondary28')}>当前状态</h2>
      <StatusTimeline steps={steps} />
    </section>
    <dl className={styles.facts}>{children}</dl>
  </>
);

/** Shows "--" if there is no value. */
export const Fact = ({ label, children }: ComponentProps<typeof MovementFact>) => (
  <MovementFact label={label}>{children || '--'}</MovementFact>
);
