import type { PageCode } from '#kv_component_library/navigation/Pages.ts';
import type { BargainRecordsArguments } from './bargains/BargainRecordsController.ts';
import type { ReleaseDraft } from './releases/NewReleaseMarketingController.ts';

export const routes = {
  '/newReleaseMarketingView': (): PageCode<ReleaseDraft> => import('./releases/NewReleaseMarketingPage.tsx'),
  '/releaseMarketRecordsNewView': (): PageCode => import('./releases/ReleaseMarketRecordsPage.tsx'),
  '/release_market_records': (): PageCode<BargainRecordsArguments> =>
    import('./bargains/BargainRecordsPage.tsx'),
};
