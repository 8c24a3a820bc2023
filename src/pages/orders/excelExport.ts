import { DomainName, environment } from '#common/environment.ts';
import { orderStates } from './models.ts';
import { stateLabel } from './orderRules.ts';

export const exportName = '订单导出';

const time = { command: 'DATE_TIME_FORMAT', value: 'yyyy年MM月dd日HH时mm分ss秒' };

/*
 * The service runs each `jsFunction` once per row. `map` contains the order, and the value of `rest` becomes
 * the cell. The service only supports old JavaScript without arrow functions and `const`.
 */

const specifications = `
  var data = map.get('goodsSkuData');
  if (data) {
    rest = JSON.parse(data).map(function (entry) {
      return entry.skuArgsName + ':' + entry.skuArgsValue;
    }).join(',');
  }`;

const unlessPaid = (key: string) => `rest = map.get('state') == 'paid' ? '' : map.get('${key}');`;

const unlessCancelled = (key: string) => `rest = map.get('state') == 'cancel' ? '' : map.get('${key}');`;

const onceReceived = (key: string) => `
  var state = map.get('state');
  rest = state == 'cancel' ? '' : state == 'waiting_write_off' ? 0 : map.get('${key}');`;

const ifRefunded = (key: string) => `
  var state = map.get('state');
  rest = state == 'wait_market_confirm' || state == 'refund' ? map.get('${key}') : 0;`;

export const columnList = [
  { title: '订单编号', column: 'orderCode' },
  { title: '商品名称', column: 'siteGoodsSkuName' },
  { title: '商品品类', column: 'categoryName' },
  { title: '规格参数', column: 'orderCode', jsFunction: specifications },
  { title: '商品单价(元)', column: 'unitPrice' },
  { title: '购买数量', column: 'goodsNum' },
  { title: '车牌号', column: 'truckNumber' },
  { title: '购买用户', column: 'userName' },
  { title: '联系方式', column: 'userPhone' },
  { title: '下单时间', column: 'orderTime', ...time },
  { title: '付款时间', column: 'userPayTime', ...time },
  { title: '完成时间', column: 'payTime', ...time },
  { title: '取消时间', column: 'refundTime', ...time },
  { title: '退款原因', column: 'refundReason', jsFunction: unlessPaid('refundReason') },
  { title: '原因说明', column: 'remark', jsFunction: unlessPaid('remark') },
  {
    title: '订单状态',
    column: 'state',
    command: 'REPLACE',
    replaceMap: Object.fromEntries(orderStates.map((state) => [state, stateLabel(state)])),
  },
  { title: '订单金额(元)', column: 'shouldAmount' },
  { title: '优惠', column: 'siteTotalDiscount' },
  { title: '待收金额(元)', column: 'siteConfirmPrice', jsFunction: unlessCancelled('siteConfirmPrice') },
  { title: '实收金额(元)', column: 'siteConfirmPrice', jsFunction: onceReceived('siteConfirmPrice') },
  {
    title: '预支运费金额(元)',
    column: 'waybillPledgeAmount',
    jsFunction: onceReceived('waybillPledgeAmount'),
  },
  { title: '退款金额(元)', column: 'siteConfirmPrice', jsFunction: ifRefunded('siteConfirmPrice') },
];

/** Returns the request for the export service: the URL of the list, and the columns of the spreadsheet. */
export const excelExport = (path: string, param: object) => ({
  apiPath: environment.baseUrls[DomainName.base] + path,
  columnList,
  fileName: exportName,
  webPath: exportName,
  param,
  syncEd: false,
});
