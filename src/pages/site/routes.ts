import type { PageCode } from '#kv_component_library/navigation/Pages.ts';
import type { SiteEstablishApply } from './models.ts';

export const routes = {
  '/joinSiteView': (): PageCode => import('./JoinSiteView.tsx'),
  '/siteRegistrationView': (): PageCode => import('./registration/SiteRegistrationView.tsx'),
  '/siteUnderReviewView': (): PageCode<{ apply?: SiteEstablishApply | null }> =>
    import('./SiteUnderReviewView.tsx'),
  '/siteReviewFailedPage': (): PageCode<{ apply?: SiteEstablishApply | null }> =>
    import('./SiteReviewFailedPage.tsx'),
};
