import { reaction } from 'mobx';
import type { Query } from '#kv_component_library/state/Query.ts';
import type { GoodsCategory } from '../models.ts';

/**
 * Resets the filter if the selected category disappears together with its last goods. Otherwise users would
 * think that the shop is empty.
 */
export const resetRemovedCategory = (
  categories: Query<GoodsCategory[] | null>,
  chosen: () => string | undefined,
  resetFilter: () => void,
): (() => void) =>
  reaction(
    () => !!chosen() && !!categories.data?.every(({ id }) => id !== chosen()),
    (isRemoved) => isRemoved && resetFilter(),
  );
