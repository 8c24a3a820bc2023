import type { PageCode } from '#kv_component_library/navigation/Pages.ts';
import type { ContractDetail } from './ContractDetailView.tsx';
import type { WebPage } from './openWebPage.ts';

export const routes = {
  '/html_view': (): PageCode<{ title: string; url?: string; html?: string }> => import('./HtmlViewPage.tsx'),
  '/contract_detail_view': (): PageCode<ContractDetail> => import('./ContractDetailView.tsx'),
  '/document_viewer': (): PageCode<WebPage> => import('./DocumentViewer.tsx'),
};
