import { reaction } from 'mobx';
import type { Query } from '#kv_component_library/state/Query.ts';
import type { GoodsCategory } from '../models.ts';

/** A category goes with its last goods: who had chosen it would think that there are no others. */
export const resetRemovedCategory = (
  categories: Query<GoodsCategory[] | null>,
  chosen: () => string | undefined,
  resetFilter: () => void,
): (() => void) =>
  reaction(
    () => !!chosen() && !!categories.data?.every(({ id }) => id !== chosen()),
    (isRemoved) => isRemoved && resetFilter(),
  );
