import { observer } from 'mobx-react-lite';
import { allDecimals, twoDecimals } from '#common/format/amounts.ts';
import { dayText } from '#kv_component_library/dateTime.ts';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { FigureView } from './FigureView.tsx';
import { OrderStatisticsController } from './OrderStatisticsController.ts';
import styles from './openOrderStatisticsSheet.module.css';
import { orderFigures } from './orderFigures.ts';

export function openOrderStatisticsSheet(opener: Opener): void {
  void showBottomSheetDialog(opener, <OrderStatisticsSheet />, {
    title: '订单统计详情',
    height: 900,
    dismissible: true,
    controllers: [OrderStatisticsController],
  });
}

const OrderStatisticsSheet = observer(function OrderStatisticsSheet() {
  const statistics = useController(OrderStatisticsController);
  const { firstDay, lastDay, pickDate } = statistics;
  const detail = statistics.detail.data;
  const { sums, counts } = orderFigures(detail);
  return (
    <>
      <div className={styles.days}>
        <DayButton label="起始时间" day={firstDay} onTap={() => pickDate('firstDay')} />
        <span className={styles.dash} />
        <DayButton label="截止时间" day={lastDay} onTap={() => pickDate('lastDay')} />
      </div>
      <RetryLine of={[statistics.detail]} />
      <div className={styles.card}>
        <div className={styles.sums}>
          {sums.map((figure) => (
            <FigureView key={figure.label} figure={figure} />
          ))}
        </div>
        <div className={styles.counts}>
          {counts.map((figure) => (
            <FigureView key={figure.label} figure={figure} />
          ))}
        </div>
      </div>
      <table className={styles.payments}>
        <thead>
          <tr>
            <th>支付方式</th>
            <th>支付金额(元)</th>
            <th>订单数</th>
          </tr>
        </thead>
        <tbody>
          <tr>
            <td>运费（预支）</td>
            <td>{detail ? twoDecimals(detail.waybillPledgeSiteAdvanceToSiteAmount) : '--'}</td>
            <td>{detail ? allDecimals(detail.waybillPledgeSiteAdvanceOrderCount) : '--'}</td>
          </tr>
          <tr>
            <td>其他</td>
            <td>{detail ? twoDecimals(detail.otherAdvanceToSiteAmount) : '--'}</td>
            <td>{detail ? allDecimals(detail.otherAdvanceOrderCount) : '--'}</td>
          </tr>
        </tbody>
      </table>
    </>
  );
});

function DayButton({ label, day, onTap }: { label: string; day: Date | null; onTap: () => void }) {
  return (
    <button
      type="button"
      aria-label={day ? `${label} ${dayText(day)}` : label}
      style={textStyle(day ? 'ink28' : 'placeholder28')}
      onClick={onTap}
    >
      {day ? dayText(day) : label}
    </button>
  );
}
