import type { ReactNode } from 'react';
import warnIcon from '#assets/images/mine/warn_icon.webp';
import { confirmCallHotline } from '#common/views/confirmCallHotline.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { ArrowMenuRow } from '#kv_ui/ArrowMenuRow.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import type { CategoryStockSummary } from '#pages/goods/models.ts';
import { formatInventoryAmount, formatInventoryVolume } from './formatInventory.ts';
import styles from './InventorySummaryCard.module.css';

interface InventorySummaryCardProps {
  stock: CategoryStockSummary;
  /** The amount that pending orders will need; undefined until it is loaded. */
  estimatedWriteOff: number | undefined;
  onHeaderTap: () => void;
}

/** The stock of a site that buys its own fuel: past, current, and needed soon. */
export function InventorySummaryCard({ stock, estimatedWriteOff, onHeaderTap }: InventorySummaryCardProps) {
  const route = useRoute();
  const volume = (value: number | null) => formatInventoryVolume(value, stock.categoryCode);
  return (
    <section className={styles.card}>
      <ArrowMenuRow title="库存管理" onTap={onHeaderTap} />
      <dl className={styles.figures}>
        <Figure label="当前库存">
          <span style={textStyle('orange28')}>
            {shortened(stock.categoryName, 40)}{' '}
            <span style={textStyle('orange28Roboto')}>{volume(stock.currentStock)}</span>
          </span>
        </Figure>
        <Figure label="预计核销量">
          <span style={textStyle('ink28Roboto')}>
            {estimatedWriteOff === undefined ? '--' : volume(estimatedWriteOff)}
          </span>
        </Figure>
        <Figure label="累计采购金额">¥{formatInventoryAmount(stock.purchaseAmount)}</Figure>
        <Figure label="累计入库量">{volume(stock.purchaseStock)}</Figure>
        <Figure label="累计核销量">{volume(stock.confirmStock)}</Figure>
        <Figure label="累计核销金额">¥{formatInventoryAmount(stock.confirmAmount)}</Figure>
      </dl>
      {(estimatedWriteOff ?? 0) > (stock.currentStock ?? 0) && (
        <div className={styles.warning}>
          <LocalImage src={warnIcon} width={36} height={36} />
          <span style={textStyle('danger28')}>您当前库存不足，请联系专员</span>
          <RoundedTextButton
            className={styles.call}
            label="立即联系"
            fill="primary"
            height={64}
            textStyle="white26Medium"
            onTap={() => confirmCallHotline(route, '请拨打平台客服电话')}
          />
        </div>
      )}
    </section>
  );
}

const Figure = ({ label, children }: { label: string; children: ReactNode }) => (
  <div>
    <dt style={textStyle('secondary24')}>{label}</dt>
    <dd>{children}</dd>
  </div>
);
