import type { ReactNode } from 'react';
import completeIcon from '#assets/images/home/order_complete.webp';
import confirmingIcon from '#assets/images/home/withdrawal_paying_icon.webp';
import waitingIcon from '#assets/images/home/write_off_icon.webp';
import cancelledIcon from '#assets/images/order/icon_with_drawal_cancel_order.webp';
import { twoDecimals } from '#common/format/amounts.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { LongText } from '#kv_ui/LongText.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './OrderDetails.module.css';

const stateIcons = new Map<string | null, string>([
  ['waiting_write_off', waitingIcon],
  ['wait_market_confirm', waitingIcon],
  ['waiting_confirm', confirmingIcon],
  ['cancel', cancelledIcon],
]);

/** The state of an order with its icon. */
export const OrderStateBox = ({ state, label }: { state: string | null; label: string }) => (
  <section className={styles.state} style={textStyle('ink36Semibold')}>
    <p>
      <LocalImage src={stateIcons.get(state) ?? completeIcon} width={56} height={56} />
      {label}
    </p>
    {state === 'waiting_confirm' && <p style={textStyle('secondary28Regular')}>请等待司机确认订单信息</p>}
  </section>
);

interface EnergyHeadProps {
  name: string | null;
  orderCode: string | null;
  unitPrice: number | null;
  unit: string;
}

/** Name, code and price of energy that was bought at a pump. */
export const EnergyHead = ({ name, orderCode, unitPrice, unit }: EnergyHeadProps) => (
  <section className={styles.pair}>
    <div>
      <h2 style={textStyle('ink32Semibold')}>{shortened(name)}</h2>
      <p>订单编号: {shortened(orderCode)}</p>
    </div>
    <span style={textStyle('ink28')}>
      ¥{twoDecimals(unitPrice)}/{unit}
    </span>
  </section>
);

interface DetailRowProps {
  label: string;
  value: ReactNode;
  isSum?: boolean;
}

/** Must be inside a `dl`. */
export const DetailRow = ({ label, value, isSum }: DetailRowProps) => (
  <div className={styles.row}>
    <dt style={textStyle('placeholder28Regular')}>{label}</dt>
    <dd style={textStyle(isSum ? 'orange32Semibold' : 'slate28Medium')}>
      <LongText>{value}</LongText>
    </dd>
  </div>
);

interface MoneyBoxProps {
  title: string;
  children: ReactNode;
}

/** A box that shows the parts of an amount. */
export const MoneyBox = ({ title, children }: MoneyBoxProps) => (
  <section className={styles.money}>
    <h2 style={textStyle('ink28Medium')}>{title}</h2>
    <dl>{children}</dl>
  </section>
);

/** The driver's payments, one per line. */
export const PaymentRow = ({ label, payments }: { label: string; payments: readonly string[] }) =>
  payments.length > 0 && (
    <DetailRow label={label} value={payments.map((payment) => <span key={payment}>{payment}</span>)} />
  );
