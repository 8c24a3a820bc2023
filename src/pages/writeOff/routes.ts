import type { Nothing, PageCode } from '#kv_component_library/navigation/Pages.ts';

export const routes = {
  '/writeOffPage': (): PageCode => import('./WriteOffPage.tsx'),
  '/qrScanView': (): PageCode<Nothing, string> => import('./QrScanView.tsx'),
};
