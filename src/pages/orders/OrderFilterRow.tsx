import { observer } from 'mobx-react-lite';
import { composeFilterLabel } from '#common/format/composeFilterLabel.ts';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { timeRangeItem } from '#kv_component_library/pickers/timeRangeItem.tsx';
import { DropdownGrid } from '#kv_component_library/popups/DropdownGrid.tsx';
import { type Choice, DropdownList } from '#kv_component_library/popups/DropdownList.tsx';
import { showDropdown } from '#kv_component_library/popups/showDropdown.tsx';
import { MissingOptions } from '#kv_component_library/views/MissingOptions.tsx';
import { ActionButtonBar } from '#kv_ui/ActionButtonBar.tsx';
import { ChainOrderController } from './ChainOrderController.ts';
import { orderStates } from './models.ts';
import styles from './OrderFilterRow.module.css';
import { stateLabel } from './orderRules.ts';

/** Three filter buttons above the order list: time, goods and state. */
export const OrderFilterRow = observer(function OrderFilterRow() {
  const route = useRoute();
  const orders = useController(ChainOrderController);
  const { siteGoodsType, status, statusLabel, beginTime, endTime, goodsLabel } = orders.filter;
  const isEnergy = siteGoodsType === 'energy';

  const chooseGoods = async (below: Element) => {
    void orders.goodsOptions.load();
    const chosen = await showDropdown<Choice>(route, <GoodsList />, { label: '商品', below });
    if (chosen) orders.filterBy({ goodsSkuId: chosen.value, goodsLabel: chosen.value && chosen.label });
  };

  const chooseCategory = async (below: Element) => {
    void orders.categories.load();
    const chosen = await showDropdown<Choice>(route, <CategoryGrid />, { label: '商品品类', below });
    if (!chosen) return;
    orders.filterBy({ categoryId: chosen.value, goodsLabel: chosen.label || '商品品类' });
  };

  const chooseStatus = async (below: Element) => {
    const chosen = await showDropdown<Choice>(route, <StatusList />, { label: '订单状态', below });
    if (!chosen) return;
    const status = orderStates.filter((state) => !chosen.value || state === chosen.value);
    orders.filterBy({ status, statusLabel: chosen.label });
  };

  return (
    <ActionButtonBar
      isApart
      items={[
        timeRangeItem(route, { start: beginTime, end: endTime }, ({ start, end }) =>
          orders.filterBy({ beginTime: start, endTime: end }),
        ),
        {
          label: goodsLabel || (isEnergy ? allGoods : allCategories).label,
          isPale: !goodsLabel,
          choose: isEnergy ? chooseGoods : chooseCategory,
        },
        { label: statusLabel, isPale: status.length > 1, choose: chooseStatus },
      ]}
    />
  );
});

const allGoods: Choice = { value: '', label: '全部商品' };
const allCategories: Choice = { value: '', label: '全部品类' };
const states: Choice[] = [
  { value: '', label: '全部状态' },
  ...orderStates.map((value) => ({ value, label: stateLabel(value) })),
];

/** An observer, because the goods may load while the panel is open. */
const GoodsList = observer(function GoodsList() {
  const { goodsOptions, filter } = useController(ChainOrderController);
  const goods = (goodsOptions.data ?? []).map((option) => ({
    value: option.goodsSkuId ?? '',
    label: composeFilterLabel(option.goodsSkuArgsName, option.goodsSpuName),
  }));
  return (
    <div className={styles.goods}>
      <DropdownList choices={[allGoods, ...goods]} chosen={filter.goodsSkuId} />
      <MissingOptions of={goodsOptions} />
    </div>
  );
});

const CategoryGrid = observer(function CategoryGrid() {
  const orders = useController(ChainOrderController);
  const categories = (orders.categories.data ?? []).map(({ categoryId, categoryName }) => ({
    value: categoryId ?? '',
    label: categoryName ?? '',
  }));
  return (
    <>
      <MissingOptions of={orders.categories} />
      <DropdownGrid choices={[allCategories, ...categories]} chosen={orders.filter.categoryId ?? ''} />
    </>
  );
});

const StatusList = observer(function StatusList() {
  const { status } = useController(ChainOrderController).filter;
  return <DropdownList choices={states} chosen={status.length === 1 ? (status[0] ?? '') : ''} />;
});
