import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';

export const routes: RouteRow[] = [
  { name: '/html_view', page: () => import('./HtmlViewPage.tsx') },
  { name: '/contract_detail_view', page: () => import('./ContractDetailView.tsx') },
  { name: '/document_viewer', page: () => import('./DocumentViewer.tsx') },
];
