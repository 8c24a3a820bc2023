/** The accounts that a company must open outside the app before it can be paid through Alipay. */
export const enterpriseAccounts = [
  { name: '企业支付宝', flag: 'alipayEnterpriseOpenFlag', use: '用于企业收付款与资金归集' },
  { name: '乐企', flag: 'leqiOpenFlag', use: '税务直连，支持数电发票开具' },
] as const;
