import { invalidateQueries } from '#kv_component_library/navigation/invalidation.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { isOnSale, type MallGoodsSku } from './models.ts';

/** Lets the user change goods that have just been read; who sees older ones learns why those on sale don't open. */
export async function openGoodsForm(opener: Opener, id: string, goods: MallGoodsSku): Promise<void> {
  if (isOnSale(goods)) showToast('商品销售中，请先下架');
  else await opener.push('/shopGoodsModifyPage', { id, goods });
  // Others may have changed them since the page below was read.
  invalidateQueries('goods');
}
