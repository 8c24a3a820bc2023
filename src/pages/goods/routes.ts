import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';

export const routes: RouteRow[] = [
  { name: '/shopGoodsManagePage', page: () => import('./shop/ShopGoodsManagePage.tsx') },
  { name: '/product-show', page: () => import('./shop/ProductShowPage.tsx') },
  { name: '/shopGoodsModifyPage', page: () => import('./form/ShopGoodsModifyPage.tsx') },
  { name: '/inventoryManagementPage', page: () => import('./inventory/InventoryManagementPage.tsx') },
  { name: '/storage_records', page: () => import('./inventory/StorageRecordsPage.tsx') },
  { name: '/trovikGoodsPage', page: () => import('./supply/PlatformGoodsPage.tsx') },
  { name: '/trovikGoodsDetailsPage', page: () => import('./supply/PlatformGoodsDetailsPage.tsx') },
];
