import { observer } from 'mobx-react-lite';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { DropdownGrid } from '#kv_component_library/popups/DropdownGrid.tsx';
import type { Choice, DropdownList } from '#kv_component_library/popups/DropdownList.tsx';
import { showDropdown } from '#kv_component_library/popups/showDropdown.tsx';
import type { Query } from '#kv_component_library/state/Query.ts';
import { MissingOptions } from '#kv_component_library/views/MissingOptions.tsx';
import type { GoodsCategory } from '../models.ts';

interface CategoryChoice {
  /** All that the shop has, without an entry for "all". */
  categories: Query<GoodsCategory[] | null>;
  /** The id of the present one; "" for all. */
  chosen: string;
  /** How they stand there: as tiles if it isn't said. */
  Choices?: typeof DropdownList;
}

/** Asks below a filter bar which category of shop goods to show; answers its id, "" for all. */
export async function openCategoryChoice(
  opener: Opener,
  choice: CategoryChoice,
  below: Element,
): Promise<string | undefined> {
  if (!choice.categories.data) void choice.categories.load();
  const categories = <Categories {...choice} />;
  return (await showDropdown<Choice>(opener, categories, { label: '商品品类', below }))?.value;
}

/** Follows the categories, which can arrive while this is open. */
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
