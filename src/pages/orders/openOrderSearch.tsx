import { observer } from 'mobx-react-lite';
import noData from '#assets/images/other/conversation_no_data.webp';
import { ClearableTextField } from '#kv_component_library/fields/ClearableTextField.tsx';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { useLightStatusBar } from '#kv_component_library/views/useLightStatusBar.ts';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { ChainOrderController } from './ChainOrderController.ts';
import type { OrderListItem } from './models.ts';
import { OrderSearchController } from './OrderSearchController.ts';
import { OrderSearchResults } from './OrderSearchResults.tsx';
import styles from './openOrderSearch.module.css';

/** Opens the search on top of the order page. Its text and results are dropped when it closes. */
export function openOrderSearch(opener: Opener): void {
  const controllers = [OrderSearchController];
  void opener.show({ name: 'OrderSearchOverlay', view: <OrderSearchOverlay />, controllers });
}

const OrderSearchOverlay = observer(function OrderSearchOverlay() {
  const route = useRoute();
  const orders = useController(ChainOrderController);
  const search = useController(OrderSearchController);
  const found = search.found.data;
  useLightStatusBar();
  const open = (order: OrderListItem) => void orders.openOrder(order, route);
  return (
    <section className={styles.layer} aria-label="搜索订单">
      <header className={styles.bar}>
        <ClearableTextField
          label="搜索内容"
          showSearchIcon
          data-autofocus
          className={styles.field}
          value={search.text}
          onChange={(text) => {
            search.text = text;
          }}
          onSubmit={() => search.search(orders.filter)}
        />
        <button type="button" className={styles.cancel} onClick={() => route.close()}>
          取消
        </button>
      </header>
      {found &&
        (found.orders.length ? (
          // A new key scrolls other results to the top.
          <OrderSearchResults key={found.text} orders={found.orders} onOpen={open} />
        ) : (
          <div className={styles.nothing}>
            <EmptyNotice picture={noData} text="暂无搜索结果，换个词试试？" />
          </div>
        ))}
    </section>
  );
});
