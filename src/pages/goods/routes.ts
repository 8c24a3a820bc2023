import type { PageCode } from '#kv_component_library/navigation/Pages.ts';
import type { MallGoodsSku } from './shop/models.ts';

export const routes = {
  '/shopGoodsManagePage': (): PageCode => import('./shop/ShopGoodsManagePage.tsx'),
  '/product-show': (): PageCode<{ id: string; goods?: MallGoodsSku }> => import('./shop/ProductShowPage.tsx'),
  '/shopGoodsModifyPage': (): PageCode<{ id?: string; goods?: MallGoodsSku }> =>
    import('./form/ShopGoodsModifyPage.tsx'),
  '/inventoryManagementPage': (): PageCode => import('./inventory/InventoryManagementPage.tsx'),
  '/storage_records': (): PageCode => import('./inventory/StorageRecordsPage.tsx'),
  '/trovikGoodsPage': (): PageCode => import('./supply/PlatformGoodsPage.tsx'),
  '/trovikGoodsDetailsPage': (): PageCode<{ siteId: string; platformProductId: string | null }> =>
    import('./supply/PlatformGoodsDetailsPage.tsx'),
};
