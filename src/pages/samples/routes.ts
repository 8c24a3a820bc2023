import { settings } from '#common/settings.ts';
import type { RouteRow } from '#kv_component_library/Navigator.ts';

/** Only a development build has them: open /#/samples. */
export const routes: RouteRow[] =
  settings.environment === 3
    ? [
        { name: '/samples', page: () => import('./SamplesPage.tsx') },
        { name: '/samples/list', page: () => import('./ListSamplePage.tsx') },
      ]
    : [];
