import { observer } from 'mobx-react-lite';
import emptyPicture from '#assets/images/other/conversation_no_data.webp';
import { allDecimals } from '#common/format/amounts.ts';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { timeRangeItem } from '#kv_component_library/pickers/timeRangeItem.tsx';
import { DropdownList } from '#kv_component_library/popups/DropdownList.tsx';
import { ActionButtonBar } from '#kv_ui/ActionButtonBar.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { ListCard } from '#kv_ui/ListCard.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import { openCategoryChoice } from '#pages/goods/shop/openCategoryChoice.tsx';
import styles from './Inventory.module.css';
import { InventoryController, type StockChanges } from './InventoryController.ts';
import type { StockChangeRecord } from './models.ts';
import { changeReason, isDecrease } from './stockRules.ts';

/** Additions and withdrawals of the shop's stock, the newest first. */
export const StockChangesView = observer(function StockChangesView({ of }: { of: StockChanges }) {
  const route = useRoute();
  const { categories } = useController(InventoryController);
  const { startTime, endTime, categoryId } = of.filter;

  const items = [
    timeRangeItem(route, { start: startTime, end: endTime }, ({ start, end }) =>
      of.filterBy({ startTime: start, endTime: end }),
    ),
  ];
  if (categoryId !== undefined) {
    items.push({
      label: categories.data?.find(({ id }) => id === categoryId)?.categoryName ?? '全部品类',
      isPale: true,
      async choose(below) {
        const choice = { categories, chosen: categoryId, Choices: DropdownList };
        const chosen = await openCategoryChoice(route, choice, below);
        if (chosen !== undefined) of.filterBy({ categoryId: chosen });
      },
    });
  }
  return (
    <>
      <ActionButtonBar items={items} isApart />
      <RefreshListView
        list={of.list}
        hasCards
        row={(record) => <StockChangeCard key={record.id} record={record} />}
        empty={<EmptyNotice picture={emptyPicture} text="暂无记录" />}
      />
    </>
  );
});

function StockChangeCard({ record }: { record: StockChangeRecord }) {
  const { firstCategoryName, secondCategoryName, beginQuantity, endQuantity, quantity } = record;
  return (
    <ListCard className={styles.card}>
      <h2>{shortened(record.siteMallGoodsSkuName)}</h2>
      <div className={styles.line}>
        <span>
          {shortened(firstCategoryName, 40)}/{shortened(secondCategoryName, 40)}
        </span>
        <span>
          {changeReason(record)}：变更前 <b>{allDecimals(beginQuantity)}</b> 变更后{' '}
          <b>{allDecimals(endQuantity)}</b>
        </span>
      </div>
      <div className={styles.line}>
        <time>{record.createTime}</time>
        <span>
          变更数量{' '}
          <b style={textStyle(isDecrease(record) ? 'danger36Semibold' : 'green36Semibold')}>
            {isDecrease(record) ? '-' : '+'}
            {allDecimals(quantity)}
          </b>
        </span>
      </div>
    </ListCard>
  );
}
