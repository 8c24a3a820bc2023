import type { ReactNode } from 'react';
import { shortened } from '#kv_ui/shortened.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './OrderFacts.module.css';

interface OrderFactsProps {
  /** The driver's name. */
  name: string;
  phone: string | null;
  /** Space between the name and the phone number, in design units. */
  gap?: number;
  facts: readonly { label: string; value: string | null; isMain?: boolean }[];
  /** Pictures or other details of the goods. */
  children?: ReactNode;
}

/** The data of an order that the staff check with the driver. */
export const OrderFacts = ({ name, phone, gap = 0, facts, children }: OrderFactsProps) => (
  <>
    <p className={styles.buyer} style={{ gap: `calc(${gap} * var(--w))` }}>
      <span style={textStyle('slate28Regular')}>{shortened(name)}</span>
      <span style={textStyle('secondary28Regular')}>{phone}</span>
    </p>
    {children}
    <dl className={styles.facts}>
      {facts.map(({ label, value, isMain }) => (
        <div key={label}>
          <dt style={textStyle('secondary28Regular')}>{label}</dt>
          <dd style={textStyle(isMain ? 'ink28Medium' : 'slate28Regular')}>{shortened(value)}</dd>
        </div>
      ))}
    </dl>
  </>
);
