import { invalidateQueries } from '#kv_component_library/navigation/invalidation.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { isOnSale, type MallGoodsSku } from './models.ts';

/**
 * Opens the form for goods that have just been loaded. Goods on sale can't be changed, so shows a message
 * instead. The user may still see an older state.
 */
export async function openGoodsForm(opener: Opener, id: string, goods: MallGoodsSku): Promise<void> {
  if (isOnSale(goods)) showToast('商品销售中，请先下架');
  else await opener.push('/shopGoodsModifyPage', { id, goods });
  // Others may have changed the goods since the page below was loaded.
  invalidateQueries('goods');
}
