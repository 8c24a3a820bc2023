import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';
import { withAppFonts } from './fonts.ts';
import SplashPage from './splash/SplashPage.tsx';

/** Each area declares its own pages; these lie above the areas. */
const areas = import.meta.glob<{ routes: RouteRow[] }>(
  ['/src/pages/*/routes.ts', '/src/common/*/routes.ts'],
  {
    eager: true,
  },
);

const tabs = ['/home', '/chain_order', '/mine'] as const;

export const routeTable: readonly RouteRow[] = [
  { name: '/splash', page: async () => ({ default: SplashPage }) },
  { name: '/main', page: () => withAppFonts(() => import('./main/MainPage.tsx')) },
  ...tabs.map((name) => ({
    name,
    page: async () => ({ default: (await import('./main/MainPage.tsx')).tabPage(name) }),
  })),
  ...Object.values(areas).flatMap((area) => area.routes),
];
