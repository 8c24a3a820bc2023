import { reaction } from 'mobx';
import type { Loaded } from '#kv_component_library/state/Loaded.ts';
import type { GoodsCategory } from '../models.ts';

/** A category goes with its last goods: who had chosen it would think that there are no others. */
export const whenGone = (
  categories: Loaded<GoodsCategory[] | null>,
  chosen: () => string | undefined,
  forget: () => void,
): (() => void) =>
  reaction(
    () => !!chosen() && !!categories.data?.every(({ id }) => id !== chosen()),
    (isGone) => isGone && forget(),
  );
