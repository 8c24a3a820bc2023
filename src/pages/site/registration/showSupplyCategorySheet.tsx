import { useState } from 'react';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import type { Query } from '#kv_component_library/state/Query.ts';
import { QueryView } from '#kv_component_library/views/QueryView.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import type { SupplyCategory } from '../models.ts';
import type { SiteCategoryRange } from './api.ts';
import styles from './showSupplyCategorySheet.module.css';

/** Asks which categories a site will supply: at most one kind of energy, and any number of goods for its shop. */
export const showSupplyCategorySheet = (
  opener: Opener,
  range: Query<SiteCategoryRange | null>,
  chosen: readonly SupplyCategory[],
): Promise<SupplyCategory[] | undefined> =>
  showBottomSheetDialog(
    opener,
    <QueryView of={range}>{(offered) => <Categories offered={offered} chosen={chosen} />}</QueryView>,
    { title: '供应品类', height: 946, dismissible: 'byKey' },
  );

interface CategoriesProps {
  offered: SiteCategoryRange;
  chosen: readonly SupplyCategory[];
}

function Categories({ offered, chosen }: CategoriesProps) {
  const route = useRoute<SupplyCategory[]>();
  const { energyTypes: energies, mallTypes: goods } = offered;
  const all = [...energies, ...goods];
  const [marked, setMarked] = useState(() => {
    // Before the first selection, use the platform's suggestions.
    const begin = chosen.length ? chosen : all.filter(({ isChecked }) => isChecked);
    return new Set(begin.map(({ id }) => id));
  });
  const result = all.filter(({ id }) => marked.has(id));

  const toggle = ({ id }: SupplyCategory, excluded: readonly SupplyCategory[] = []) => {
    const next = new Set(marked);
    for (const other of excluded) next.delete(other.id);
    if (marked.has(id)) next.delete(id);
    else next.add(id);
    setMarked(next);
  };

  const chips = (categories: readonly SupplyCategory[], onTap: (category: SupplyCategory) => void) => (
    <div className={styles.chips}>
      {categories.map((category) => (
        <button
          type="button"
          key={category.id}
          style={textStyle(marked.has(category.id) ? 'primary28' : 'slate28')}
          aria-pressed={marked.has(category.id)}
          onClick={() => onTap(category)}
        >
          {category.categoryName}
        </button>
      ))}
    </div>
  );

  return (
    <>
      <div className={styles.kinds}>
        <h3>能源类商品(单选)</h3>
        {chips(energies, (category) => toggle(category, energies))}
        <h3>商铺商品(多选)</h3>
        {chips(goods, (category) => toggle(category))}
      </div>
      <BottomBar>
        <RoundedTextButton label="确定" onTap={result.length ? () => route.close(result) : undefined} />
      </BottomBar>
    </>
  );
}
