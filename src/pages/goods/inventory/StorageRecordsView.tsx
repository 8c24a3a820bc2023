import { observer } from 'mobx-react-lite';
import emptyPicture from '#assets/images/other/conversation_no_data.webp';
import { twoDecimals } from '#common/format/amounts.ts';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { ListCard } from '#kv_ui/ListCard.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './Inventory.module.css';
import type { OilPurchaseRecord } from './models.ts';
import { StorageRecordsController } from './StorageRecordsController.ts';

/** The purchases for the fuel tank. Used as a page, and as a tab of the inventory. */
export const StorageRecordsView = observer(function StorageRecordsView() {
  const { total, list, add } = useController(StorageRecordsController);
  const { purchaseNum, purchaseAmount } = total.data ?? {};
  return (
    <>
      <dl className={styles.totals}>
        <div>
          <dt style={textStyle('paleBlue26')}>累计入库量</dt>
          <dd style={textStyle('white44Semibold')}>{total.data ? `${twoDecimals(purchaseNum)}L` : '--'}</dd>
        </div>
        <div>
          <dt style={textStyle('paleBlue26')}>累计采购金额</dt>
          <dd style={textStyle('white44Semibold')}>
            {total.data ? `¥${twoDecimals(purchaseAmount)}` : '--'}
          </dd>
        </div>
      </dl>
      <RefreshListView
        list={list}
        hasCards
        className={styles.overPicture}
        // If the list has failed, its own retry button also reloads the total.
        head={list.state !== 'failed' && <RetryLine of={[total]} />}
        row={(record) => <PurchaseCard key={record.id} record={record} />}
        onPullDown={total.load}
        empty={<EmptyNotice picture={emptyPicture} text="暂无记录" />}
      />
      <BottomBar isRaised>
        <RoundedTextButton label="添加入库记录" radius={10} onTap={add} />
      </BottomBar>
    </>
  );
});

function PurchaseCard({ record }: { record: OilPurchaseRecord }) {
  return (
    <ListCard className={`${styles.card} ${styles.purchase}`}>
      <div className={styles.line}>
        <h2>{shortened(record.categoryName, 40)}</h2>
        <span>
          采购金额{' '}
          <strong style={textStyle('orange30Semibold')}>¥{twoDecimals(record.purchaseAmount)}</strong>
        </span>
      </div>
      <p>入库量：{twoDecimals(record.purchaseNum)}L</p>
      <p>购油时间：{record.purchaseTime}</p>
    </ListCard>
  );
}
