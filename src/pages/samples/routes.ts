import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';
import { groups } from './groups.ts';

/** Only a development build has them: open /#/samples, or /#/samples/dialogs for the file groups/dialogs.tsx. */
export const routes: RouteRow[] =
  import.meta.env.VITE_ENVIRONMENT === '3'
    ? [
        { name: '/samples', page: () => import('./SamplesPage.tsx') },
        { name: '/samples/list', page: () => import('./ListSamplePage.tsx') },
        ...Object.entries(groups).map(([name, load]) => ({
          name: `/samples/${name}`,
          page: async () => (await import('./groupPage.tsx')).groupPage(await load()),
        })),
      ]
    : [];
