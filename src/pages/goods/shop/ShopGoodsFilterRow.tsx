/*
 * Shows the current filter on two buttons and passes each choice to the controller, which merges
 * it into the filter and reloads the list.
 */
import { observer } from 'mobx-react-lite';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { type Choice, DropdownList } from '#kv_component_library/popups/DropdownList.tsx';
import { showDropdown } from '#kv_component_library/popups/showDropdown.tsx';
import { ActionButtonBar } from '#kv_ui/ActionButtonBar.tsx';
import { openCategoryChoice } from './openCategoryChoice.tsx';
import { ShopGoodsController } from './ShopGoodsController.ts';

const states: Choice[] = [
  { value: 'ONLINE', label: '销售中' },
  { value: 'OFFLINE', label: '库存中' },
];

/** Two filter buttons above the shop's goods: by sale state and by category. */
export const ShopGoodsFilterRow = observer(function ShopGoodsFilterRow() {
  const route = useRoute();
  const { filter, filterBy, categories } = useController(ShopGoodsController);
  const { state, categoryId } = filter;
  // Both buttons stay pale until a category is chosen. Choosing all categories stores "", which
  // already counts as a choice, whereas a change of the sale state alone leaves them pale.
  const isPale = categoryId === undefined;

  const chooseState = async (below: Element) => {
    const list = <DropdownList choices={states} chosen={state ?? ''} />;
    const chosen = await showDropdown<Choice>(route, list, { label: '商品状态', below });
    if (chosen) filterBy({ state: chosen.value });
  };

  const chooseCategory = async (below: Element) => {
    const chosen = await openCategoryChoice(route, { categories, chosen: categoryId ?? '' }, below);
    // The check is for undefined because "" stands for all categories. A truthiness test would
    // make it impossible to remove a category filter.
    if (chosen !== undefined) filterBy({ categoryId: chosen });
  };

  // The category button falls back to 全部品类 also while the categories are still loading.
  return (
    <ActionButtonBar
      height={70}
      items={[
        { label: states.find(({ value }) => value === state)?.label, isPale, choose: chooseState },
        {
          label: categories.data?.find(({ id }) => id === categoryId)?.categoryName ?? '全部品类',
          isPale,
          choose: chooseCategory,
        },
      ]}
    />
  );
});
