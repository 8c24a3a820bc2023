import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';
import type { ContractDetail } from './ContractDetailView.tsx';
import type { WebPage } from './openWebPage.ts';

export const routes = {
  '/html_view': (): LazyPage<{ title: string; url?: string; html?: string }> => import('./HtmlViewPage.tsx'),
  '/contract_detail_view': (): LazyPage<ContractDetail> => import('./ContractDetailView.tsx'),
  '/document_viewer': (): LazyPage<WebPage> => import('./DocumentViewer.tsx'),
};
