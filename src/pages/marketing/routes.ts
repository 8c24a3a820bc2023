import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';
import type { BargainRecordsArguments } from './bargains/BargainRecordsController.ts';
import type { ReleaseDraft } from './releases/NewReleaseMarketingController.ts';

export const routes = {
  '/newReleaseMarketingView': (): LazyPage<ReleaseDraft> => import('./releases/NewReleaseMarketingPage.tsx'),
  '/releaseMarketRecordsNewView': (): LazyPage => import('./releases/ReleaseMarketRecordsPage.tsx'),
  '/release_market_records': (): LazyPage<BargainRecordsArguments> =>
    import('./bargains/BargainRecordsPage.tsx'),
};
