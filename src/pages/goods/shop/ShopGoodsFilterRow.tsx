import { observer } from 'mobx-react-lite';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { DropdownGrid } from '#kv_component_library/popups/DropdownGrid.tsx';
import { type Choice, DropdownList } from '#kv_component_library/popups/DropdownList.tsx';
import { showDropdown } from '#kv_component_library/popups/showDropdown.tsx';
import { ActionButtonBar } from '#kv_ui/ActionButtonBar.tsx';
import { ShopGoodsController } from './ShopGoodsController.ts';

const states: Choice[] = [
  { value: 'ONLINE', label: '销售中' },
  { value: 'OFFLINE', label: '库存中' },
];
const allCategories: Choice = { value: '', label: '全部品类' };

/** Two buttons above the shop's goods: whether drivers can order them, and what they are. */
export const ShopGoodsFilterRow = observer(function ShopGoodsFilterRow() {
  const route = useRoute();
  const { filter, filterBy, categories } = useController(ShopGoodsController);
  const { state, categoryId } = filter;

  const chooseState = async (below: Element) => {
    const list = <DropdownList choices={states} chosen={state ?? ''} />;
    const chosen = await showDropdown<Choice>(route, list, { label: '商品状态', below });
    if (chosen) filterBy({ state: chosen.value });
  };

  const chooseCategory = async (below: Element) => {
    const chosen = await showDropdown<Choice>(route, <CategoryGrid />, { label: '商品品类', below });
    if (chosen) filterBy({ categoryId: chosen.value });
  };

  return (
    <ActionButtonBar
      items={[
        { label: states.find(({ value }) => value === state)?.label, choose: chooseState },
        {
          label: categories.data?.find(({ id }) => id === categoryId)?.categoryName ?? allCategories.label,
          isHint: !categoryId,
          choose: chooseCategory,
        },
      ]}
    />
  );
});

/** Follows the categories, which can arrive while this is open. */
const CategoryGrid = observer(function CategoryGrid() {
  const { categories, filter } = useController(ShopGoodsController);
  const choices = (categories.data ?? []).map(({ id, categoryName }) => ({
    value: id ?? '',
    label: categoryName,
  }));
  return <DropdownGrid choices={[allCategories, ...choices]} chosen={filter.categoryId} />;
});
