import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { SystemMessage } from '#pages/messages/notices/models.ts';
import { noticeLine } from './noticeLine.tsx';

const lineOf = (msgType: number, msgContent: string) =>
  renderToStaticMarkup(noticeLine(SystemMessage.read({ msgType, msgContent })))
    .replace(/<em>/g, '[')
    .replace(/<\/em>/g, ']')
    .replace(/<\/?span[^>]*>/g, '');

const withdrawal = { withdrawAmount: 100, bankName: '工商银行', bankCardNumber: '4567' };
const payment = { truckNumber: '陕A8K326', siteConfirmPrice: 12.5 };

test.each([
  [
    2,
    { action: 'supplier_withdraw_success', ...withdrawal },
    '【账户通知】 提现成功，提现金额：[100.00]元，提现账户：[工商银行（4567）]',
  ],
  [
    2,
    { action: 'mall_order_pay_supplier', ...payment },
    '【账户通知】[陕A8K326] 下单支付成功，支付金额[¥12.50]元',
  ],
  [
    2,
    { action: 'mall_order_pay_supplier', ...payment, orderGoodsType: 'orderSupplierGoods' },
    '【账户通知】[陕A8K326] 下单支付成功，实收金额[¥12.50]元',
  ],
  [0, { action: 'site_bind_cloud_voice', title: '云喇叭', content: '已绑定' }, '【系统通知】已绑定'],
  [1, { action: 'site_cooperative_apply_approval', title: '已审批', content: '…' }, '【业务通知】已审批'],
  [3, { action: 'app_per_update_create_message_skip_flag', content: '<p>…' }, '【系统通知】预更新通知'],
  [1, { title: '订单通知', content: '已取消', orderNumber: 'DD1' }, '【系统通知】DD1订单，已被取消'],
  [1, { title: '订单', content: '已取消' }, '【系统通知】订单 已取消'],
  [2, { title: '支付通知', content: '…' }, '【账户通知】支付通知'],
  [2, { title: '预支运费结算通知', content: '已结算' }, '【账户通知】已结算'],
])('shows a notice of type %i in one line: %j', (msgType, body, line) =>
  expect(lineOf(msgType, JSON.stringify(body))).toBe(line),
);

test('shows no line for invalid or empty notices', () => {
  for (const text of ['你好', '"你好"', 'null', '[]', '{}', '{"action":"site_bind_cloud_voice"}']) {
    expect(lineOf(0, text)).toBe('');
  }
});
