import { array, literal, number, strictObject, string } from 'zod';
import type { Endpoints } from './Endpoint.ts';
import { either, id, page, text, time, typedAmount } from './shapes.ts';

const wallet = { accountType: literal('MEMBER'), systemType: literal('SUPPLIER'), userId: id };

const exactAmount = string().regex(/^\d+\.\d\d$/, 'must be an amount as in "7.50"');
const withdrawal = {
  ...wallet,
  bankCardId: id,
  withdrawCommission: exactAmount,
  /** The amount for which the user pays no fee today. */
  withdrawFreeAmount: exactAmount,
  withdrawCommissionRate: number(),
};

const movements = {
  systemType: literal('SUPPLIER'),
  userId: id,
  accountTypeList: array(literal(['MEMBER', 'CREDIT_ACCOUNT'])).length(2),
  businessTypeList: array(
    literal([
      'PRODUCTION_MEANS_PAYMENT',
      'MARKET_ORDER_WRITE_OFF',
      'MARKET_ORDER_USER_REFUND',
      'WITHDRAW_EXPENSE',
      'CREDIT_ACCOUNT_OUT',
      'FREIGHT_PAY_PAID_SETTLE',
      'SUPPLIER_PREPAYMENT',
    ]),
  ).min(1),
};
const month = { year: string().regex(/^\d{4}$/), month: string().regex(/^([1-9]|1[0-2])$/) };
const period = { startTime: time.endsWith(' 00:00:01'), endTime: time.endsWith(' 23:59:59') };

/** The site's money, withdrawals, and accounts for fleets. */
export const finance: Endpoints = {
  // Returns what the platform allows a site, such as discounts and withdrawals.
  'GET /user/user-center/adapter/v1/orgs/org-configs/:bizAccountId': { success: 0 },

  'POST /settlement/transaction/api/condition/digital-accounts/balance': { body: wallet },
  'POST /settlement/transaction/api/business/credit-accounts/balance': {
    body: { ...wallet, accountType: literal('CREDIT_ACCOUNT') },
  },
  'GET /settlement/transaction/api/digital-accounts/:walletId/balance': {},

  // Returns the first bank card, or null.
  'GET /settlement/transaction/api/condition/digital-accounts/:walletId/bank-cards': {},
  'POST /settlement/transaction/api/page/condition/digital-accounts/:walletId/digital-card-relations': {
    body: {
      ...page,
      digitalAccountId: id,
      condition: strictObject({ ...wallet, systemType: literal(['SUPPLIER', 'VEHICLE_OWNER']) }),
    },
  },

  'GET /settlement/transaction/api/business/user-withdraw-config': {
    type: 'form',
    query: { userId: id, systemType: literal('SUPPLIER') },
  },
  // Checks a withdrawal before the user enters the trade password. Code "WITHDRAW_CHECK_ERR_03": the fees have changed.
  'POST /settlement/transaction/api/financial/withdrawal-check': {
    body: { ...withdrawal, withdrawAmount: number() },
  },
  // Withdraws money to a bank card. Same code.
  'POST /settlement/transaction/api/withdraw-records': {
    body: {
      ...withdrawal,
      withdrawAmount: typedAmount,
      actualWithdrawAmount: exactAmount,
      /** The user's name, like `operateName`. "" if the app couldn't load it. */
      createBy: string(),
      operateName: string(),
      imId: id,
    },
  },

  // Income and expenses, their sums, and the details of one.
  'POST /bff/gas-station-bff/api/business/page/condition/digital-accounts/trade-record': {
    body: either({ ...movements, ...month, ...page }, { ...movements, ...period, ...page }),
  },
  'POST /settlement/transaction/api/business/page/condition/digital-accounts/trade-record/statistics': {
    body: either({ ...movements, ...month }, { ...movements, ...period }),
  },
  'POST /bff/gas-station-bff/api/business/condition/digital-accounts/trade-record/detail': {
    body: { id: text, type: text },
  },

  // Money that the platform pays the site in advance.
  'GET /mall/site/api/sites/:siteId/site-deposit-prepay-records/balance': {
    type: 'form',
    query: { businessType: literal(['prepay', 'deposit']) },
  },
  'POST /mall/site/api/page/condition/site-deposit-prepay-records': {
    body: {
      ...page,
      condition: strictObject({
        siteId: id,
        types: array(literal([1, 2])).length(2),
        businessType: literal('prepay'),
      }),
    },
  },
  'GET /mall/site/api/business/sites/:siteId/site-deposit-prepay-records/:id': { type: 'form' },

  // Requests that let fleets pay with Alipay.
  'GET /mall/site/api/alipay/auth-info': { type: 'form' },
  'POST /mall/site/api/alipay/auth-code': { body: { authCode: text } },
  'POST /settlement/transaction/api/condition/virtual-accounts': {
    body: { ...wallet, queryType: literal(2) },
  },
  'POST /mall/site/api/alipay/enterprise-invite': {
    body: { enterpriseCode: text, enterpriseId: number(), enterpriseName: text, openId: text },
  },
  'POST /mall/site/api/alipay/agreement-sign': { body: { enterpriseId: id } },
};
