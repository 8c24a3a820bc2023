/*
 * Maps each path to a function that imports its page when called, and types the arguments that the
 * page accepts.
 */
import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';
import type { MallGoodsSku } from './shop/models.ts';

/**
 * The form's `id` is optional because adding goods opens it without arguments, while showing a
 * product needs an `id` to load by.
 */
export const routes = {
  '/shopGoodsManagePage': (): LazyPage => import('./shop/ShopGoodsManagePage.tsx'),
  '/product-show': (): LazyPage<{ id: string; goods?: MallGoodsSku }> => import('./shop/ProductShowPage.tsx'),
  '/shopGoodsModifyPage': (): LazyPage<{ id?: string; goods?: MallGoodsSku }> =>
    import('./form/ShopGoodsModifyPage.tsx'),
  '/inventoryManagementPage': (): LazyPage => import('./inventory/InventoryManagementPage.tsx'),
  '/storage_records': (): LazyPage => import('./inventory/StorageRecordsPage.tsx'),
  '/trovikGoodsPage': (): LazyPage => import('./supply/PlatformGoodsPage.tsx'),
  '/trovikGoodsDetailsPage': (): LazyPage<{ siteId: string; platformProductId: string | null }> =>
    import('./supply/PlatformGoodsDetailsPage.tsx'),
};
