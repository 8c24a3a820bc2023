import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';
import type { SiteEstablishApply } from './models.ts';

export const routes = {
  '/joinSiteView': (): LazyPage => import('./JoinSiteView.tsx'),
  '/siteRegistrationView': (): LazyPage => import('./registration/SiteRegistrationView.tsx'),
  '/siteUnderReviewView': (): LazyPage<{ apply?: SiteEstablishApply | null }> =>
    import('./SiteUnderReviewView.tsx'),
  '/siteReviewFailedPage': (): LazyPage<{ apply?: SiteEstablishApply | null }> =>
    import('./SiteReviewFailedPage.tsx'),
};
