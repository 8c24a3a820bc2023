/*
 * Answers an export request with a spreadsheet of a site's orders. The handler searches the orders
 * with `param`, groups them by the requested statuses, and has `orderRows` check the columns
 * before it builds a row. `cell` then fills one column for one order, from a stored field, a
 * replacement table or the functions in `computed`. The finished file goes to `addFile`, whose
 * result is the response.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import type { Order } from '../orders/newOrder.ts';
import { type Fields, fields } from '../services.ts';
import { spreadsheet } from '../spreadsheet.ts';
import { files } from './files.ts';
import { orders } from './orders.ts';

/**
 * The values of the columns with a `jsFunction`, by title. The real service runs the code that it receives;
 * this one doesn't.
 */
const computed: Record<string, (order: Order) => unknown> = {
  规格参数: ({ goodsSkuData }) =>
    JSON.parse(goodsSkuData)
      .map((entry: Fields) => `${entry.skuArgsName}:${entry.skuArgsValue}`)
      .join(','),
  退款原因: ({ state, refundReason }) => (state === 'paid' ? '' : refundReason),
  原因说明: ({ state, remark }) => (state === 'paid' ? '' : remark),
  '待收金额(元)': ({ state, siteConfirmPrice }) => (state === 'cancel' ? '' : siteConfirmPrice),
  '实收金额(元)': ({ state, siteConfirmPrice }) => received(state, siteConfirmPrice),
  '预支运费金额(元)': ({ state, waybillPledgeAmount = 0 }) => received(state, waybillPledgeAmount),
  '退款金额(元)': ({ state, siteConfirmPrice }) =>
    ['wait_market_confirm', 'refund'].includes(state) ? siteConfirmPrice : 0,
};

/**
 * Of a price of 300, a cancelled order shows an empty cell, an order that waits for redemption
 * shows 0, and the other states show 300.
 */
const received = (state: string, amount: number) =>
  state === 'cancel' ? '' : state === 'waiting_write_off' ? 0 : amount;

/** Exports a list of orders as a spreadsheet. */
export function orderExport({ bff, use }: Platform) {
  const { addFile } = use(files);
  const { all, findOrders } = use(orders);

  bff.post('/management-bff/api/business-manage/export-excel', ({ account, body }) => {
    const param = fields(body.param);
    const found = findOrders(account, param);
    // `status` can be one value or a list. The rows follow the order of that list, and within a
    // status the order of the search. Without a status, only the titles remain.
    const byStatus = [param.status].flat().flatMap((state) => found.filter((one) => one.state === state));
    // Some fields are optional, so the keys of all orders are merged. A single order could lack a
    // field that is a valid column.
    const rows = orderRows(body.columnList, byStatus, new Set(all.flatMap(Object.keys)));
    const type = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';
    return addFile(new Blob([spreadsheet(rows)], { type }));
  });
}

/** Returns the rows of the spreadsheet, starting with the titles. `keys` are all fields that an order can have. */
function orderRows(columnList: unknown, orders: readonly Order[], keys: ReadonlySet<unknown>) {
  if (!Array.isArray(columnList) || !columnList.length) throw new ApiError('导出列不能为空');
  const columns = columnList.map(fields);
  // A column with a `jsFunction` needs a known field and also a title in `computed`, because the
  // title selects the function.
  const unknown = columns.find(
    ({ title, column, jsFunction }) => !keys.has(column) || (jsFunction && !computed[String(title)]),
  );
  if (unknown) throw new ApiError(`导出列“${unknown.title}”不存在`);
  return [
    columns.map(({ title }) => String(title)),
    ...orders.map((order) => columns.map((column) => cell(column, order))),
  ];
}

function cell({ title, column, command, replaceMap, jsFunction }: Fields, order: Order): string | number {
  const stored = (order as Fields)[String(column)];
  // `jsFunction` takes precedence over `command`. A stored value without an entry in `replaceMap`
  // gives undefined, which ends as an empty cell.
  const value = jsFunction
    ? computed[String(title)]?.(order)
    : command === 'REPLACE'
      ? fields(replaceMap)[String(stored)]
      : stored;
  // Numbers skip the conversion to text below, so amounts reach the spreadsheet as numbers.
  if (typeof value === 'number') return value;
  const text = String(value ?? '');
  // A time such as 07:08:09 ends up as 07时08分09秒. Text that doesn't have the full pattern of date
  // and time, such as an empty one, stays unchanged.
  return command === 'DATE_TIME_FORMAT'
    ? text.replace(/(.+)-(.+)-(.+) (.+):(.+):(.+)/, '$1年$2月$3日$4时$5分$6秒')
    : text;
}
