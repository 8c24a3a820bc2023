import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';

export const routes: RouteRow[] = [
  { name: '/joinSiteView', page: () => import('./JoinSiteView.tsx') },
  { name: '/siteRegistrationView', page: () => import('./registration/SiteRegistrationView.tsx') },
  { name: '/siteUnderReviewView', page: () => import('./SiteUnderReviewView.tsx') },
  { name: '/siteReviewFailedPage', page: () => import('./SiteReviewFailedPage.tsx') },
];
