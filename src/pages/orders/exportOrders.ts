import { accepted } from '#common/request/accepted.ts';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { showWeChatShareSheet } from '#common/views/showWeChatShareSheet.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { askFirst } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showOutcome } from '#kv_component_library/overlays/toast.tsx';
import { requestOrderExport } from './api.ts';
import { exportName } from './excelExport.ts';
import type { OrderFilter } from './orderQuery.ts';

/** Has a spreadsheet made of the orders that the filter lets through, and offers to send it to someone. */
export async function exportOrders(route: Route, filter: OrderFilter): Promise<void> {
  const answer = await askFirst(route, () => requestOrderExport(filter));
  if (!accepted(answer, '导出失败')) return;
  const address = fileDownloadUrl(answer.data);
  if (!address) return showOutcome('导出失败', 'cross');
  await showWeChatShareSheet(route, { name: `${exportName}.xlsx`, address, text: `${exportName} Excel文件` });
}
