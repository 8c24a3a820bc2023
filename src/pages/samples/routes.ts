import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';
import { groups } from './groups.ts';

/** Only in development builds: open /#/samples, or /#/samples/dialogs for the file groups/dialogs.tsx. */
export const routes: Record<`/samples${string}`, () => LazyPage<object>> =
  import.meta.env.VITE_ENVIRONMENT === '3'
    ? {
        '/samples': () => import('./SamplesPage.tsx'),
        '/samples/list': () => import('./ListSamplePage.tsx'),
        ...Object.fromEntries(
          Object.entries(groups).map(([name, load]) => [
            `/samples/${name}`,
            async () => (await import('./groupPage.tsx')).groupPage(await load()),
          ]),
        ),
      }
    : {};
