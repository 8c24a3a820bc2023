import type { LazyPage, NoArguments } from '#kv_component_library/navigation/Pages.ts';

export const routes = {
  '/writeOffPage': (): LazyPage => import('./WriteOffPage.tsx'),
  '/qrScanView': (): LazyPage<NoArguments, string> => import('./QrScanView.tsx'),
};
