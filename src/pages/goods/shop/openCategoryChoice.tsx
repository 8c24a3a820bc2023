import { observer } from 'mobx-react-lite';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { DropdownGrid } from '#kv_component_library/popups/DropdownGrid.tsx';
import type { Choice, DropdownList } from '#kv_component_library/popups/DropdownList.tsx';
import { showDropdown } from '#kv_component_library/popups/showDropdown.tsx';
import type { Query } from '#kv_component_library/state/Query.ts';
import { MissingOptions } from '#kv_component_library/views/MissingOptions.tsx';
import type { GoodsCategory } from '../models.ts';

interface CategoryChoice {
  /** The categories of the shop, without an entry for "all". */
  categories: Query<GoodsCategory[] | null>;
  /** Id of the current category; "" for all. */
  chosen: string;
  /** The component that shows the options. By default, a grid. */
  Choices?: typeof DropdownList;
}

/** Asks in a drop-down panel for a category of the shop. Returns its id, or "" for all. */
export async function openCategoryChoice(
  opener: Opener,
  choice: CategoryChoice,
  below: Element,
): Promise<string | undefined> {
  if (!choice.categories.data) void choice.categories.load();
  const categories = <Categories {...choice} />;
  return (await showDropdown<Choice>(opener, categories, { label: '商品品类', below }))?.value;
}

/** An observer, because the categories may load while the panel is open. */
const Categories = observer(function Categories(choice: CategoryChoice) {
  const { categories, chosen, Choices = DropdownGrid } = choice;
  const choices = (categories.data ?? []).map(({ id, categoryName }) => ({
    value: id ?? '',
    label: categoryName ?? '',
  }));
  return (
    <>
      <MissingOptions of={categories} />
      <Choices choices={[{ value: '', label: '全部品类' }, ...choices]} chosen={chosen} />
    </>
  );
});
