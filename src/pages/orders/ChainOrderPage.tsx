import { observer } from 'mobx-react-lite';
import noData from '#assets/images/other/conversation_no_data.webp';
import searchIcon from '#assets/images/other/ic_search_grey.webp';
import { FloatingEntryButton } from '#common/views/FloatingEntryButton.tsx';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { GreyPage } from '#kv_ui/GreyPage.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { SegmentTabBar } from '#kv_ui/SegmentTabBar.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { ChainOrderController } from './ChainOrderController.ts';
import styles from './ChainOrderPage.module.css';
import { exportOrders } from './exportOrders.ts';
import { orderKinds } from './models.ts';
import { OrderCard } from './OrderCard.tsx';
import { OrderFilterRow } from './OrderFilterRow.tsx';
import { OrderStatisticsBlock } from './OrderStatisticsBlock.tsx';
import { openOrderSearch } from './openOrderSearch.tsx';

/** The second tab: the orders that drivers have placed at the site. */
export const ChainOrderPage = observer(function ChainOrderPage() {
  const route = useRoute();
  const orders = useController(ChainOrderController);
  const canAdvance = orders.site.data?.viewAdvanceFlag;
  return (
    <GreyPage>
      <header className={styles.header}>
        <button
          type="button"
          className={styles.search}
          style={textStyle('inputHint26')}
          onClick={() => openOrderSearch(route)}
        >
          <LocalImage src={searchIcon} width={52} height={52} />
          请输入搜索内容
        </button>
        <button type="button" onClick={() => route.push('/history_order')}>
          历史订单
        </button>
      </header>
      {orders.hasKinds && (
        <SegmentTabBar
          look="underlined"
          titles={orderKinds.map(({ label }) => label)}
          selected={orderKinds.findIndex(({ value }) => value === orders.filter.siteGoodsType)}
          onSelect={(index) => orders.selectKind(orderKinds[index]?.value)}
        />
      )}
      <hr className={styles.line} />
      <OrderFilterRow />
      <RefreshListView
        list={orders.list}
        className={styles.list}
        head={<OrderStatisticsBlock />}
        row={(order) => (
          <OrderCard key={order.id} order={order} onOpen={orders.openOrder} onCancel={orders.cancelOrder} />
        )}
        onPullDown={orders.loadSummary}
        empty={<EmptyNotice picture={noData} text="暂无数据" />}
      />
      <div className={`${styles.export} ${canAdvance ? styles.besideEntry : ''}`}>
        <RoundedTextButton
          label="导出订单"
          fill="primary"
          textStyle="white32Medium"
          onTap={() => exportOrders(route, orders.filter)}
        />
      </div>
      {canAdvance && <FloatingEntryButton onTap={() => route.push('/target_order_view')} />}
    </GreyPage>
  );
});
