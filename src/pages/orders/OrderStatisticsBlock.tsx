import { observer } from 'mobx-react-lite';
import amountIcon from '#assets/images/home/chain_order_amount.webp';
import discountIcon from '#assets/images/home/chain_order_count.webp';
import arrow from '#assets/images/mine/mine_arrow_right.webp';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { ChainOrderController } from './ChainOrderController.ts';
import { FigureView } from './FigureView.tsx';
import styles from './OrderStatisticsBlock.module.css';
import { openOrderStatisticsSheet } from './openOrderStatisticsSheet.tsx';
import { orderFigures } from './orderFigures.ts';

const sumIcons = [amountIcon, discountIcon];

/** The totals of the filtered energy orders. */
export const OrderStatisticsBlock = observer(function OrderStatisticsBlock() {
  const route = useRoute();
  const { filter, counts, countedState, hasSiteAdvance } = useController(ChainOrderController);
  if (filter.siteGoodsType !== 'energy') return null;
  const { sums, counts: figures } = orderFigures(counts.data, countedState);
  return (
    <section className={styles.block} aria-label="订单统计">
      <header className={styles.head}>
        <h2 style={textStyle('ink32Semibold')}>订单统计</h2>
        {hasSiteAdvance && (
          <button
            type="button"
            className={styles.link}
            style={textStyle('secondary28')}
            onClick={() => openOrderStatisticsSheet(route)}
          >
            统计详情
            <LocalImage src={arrow} width={40} height={40} />
          </button>
        )}
      </header>
      <RetryLine of={[counts]} />
      <div className={styles.sums}>
        {sums.map((figure, index) => (
          <div key={figure.label} className={styles.sum}>
            <LocalImage src={sumIcons[index] ?? ''} width={96} height={96} />
            <FigureView figure={figure} />
          </div>
        ))}
      </div>
      <div className={styles.figures}>
        {figures.map((figure) => (
          <FigureView key={figure.label} figure={figure} />
        ))}
      </div>
    </section>
  );
});
