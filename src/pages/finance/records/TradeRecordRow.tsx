import { PriceText } from '#kv_ui/PriceText.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import type { TradeRecord } from '../models.ts';
import { WithdrawStatus } from '../withdrawal/models.ts';
import { describeRecord } from './recordTypes.ts';
import styles from './TradeRecordRow.module.css';

interface TradeRecordRowProps {
  record: TradeRecord;
  onOpen: () => void;
}

export function TradeRecordRow({ record, onOpen }: TradeRecordRowProps) {
  const { tradeAmount, createTime, withdrawStatus } = record;
  const hasFailed = withdrawStatus === WithdrawStatus.failed;
  const { label, status, isIncome } = describeRecord(record);
  const amountStyle = isIncome ? 'amber32Roboto' : 'ink32Roboto';
  return (
    <button type="button" className={styles.row} onClick={onOpen}>
      <span className={styles.line}>
        <span style={textStyle(hasFailed ? 'danger32Semibold' : 'ink32Medium')}>
          {label}
          {status && <small className={styles.status}>{status}</small>}
        </span>
        {tradeAmount !== null && (
          <PriceText
            symbol={isIncome ? '+' : ''}
            amount={tradeAmount}
            textStyle={amountStyle}
            integerStyle={amountStyle}
          />
        )}
      </span>
      <span style={textStyle(hasFailed ? 'danger24' : 'muted24')}>{createTime}</span>
    </button>
  );
}
