import type { Platform } from '../createPlatform.ts';
import { orderRows } from '../orders/orderRows.ts';
import { fields } from '../services.ts';
import { spreadsheet } from '../spreadsheet.ts';
import { files } from './files.ts';
import { orders } from './orders.ts';

/** An order list as a spreadsheet. */
export function orderExport({ bff, use }: Platform) {
  const { addFile } = use(files);
  const { all, find } = use(orders);

  bff.post('/management-bff/api/business-manage/export-excel', '0', ({ account, body }) => {
    const param = fields(body.param);
    const found = find(account, param);
    const byStatus = [param.status].flat().flatMap((state) => found.filter((one) => one.state === state));
    const rows = orderRows(body.columnList, byStatus, new Set(all.flatMap(Object.keys)));
    const type = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';
    return addFile(new Blob([spreadsheet(rows)], { type }));
  });
}
