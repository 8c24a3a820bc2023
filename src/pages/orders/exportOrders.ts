import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { okOrShowError } from '#common/request/okOrShowError.ts';
import { showWeChatShareSheet } from '#common/views/showWeChatShareSheet.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showResultToast } from '#kv_component_library/overlays/toast.tsx';
import { requestOrderExport } from './api.ts';
import { exportName } from './excelExport.ts';
import type { OrderFilter } from './orderQuery.ts';

/** Exports the filtered orders as a spreadsheet and offers to share it. */
export async function exportOrders(route: Route, filter: OrderFilter): Promise<void> {
  const response = await fetchWithLoading(route, () => requestOrderExport(filter));
  if (!okOrShowError(response, '导出失败')) return;
  const address = fileDownloadUrl(response.data);
  if (!address) return showResultToast('导出失败', 'cross');
  await showWeChatShareSheet(route, { name: `${exportName}.xlsx`, address, text: `${exportName} Excel文件` });
}
