/*
 * Keeps the advance payments of sites as a list of records and answers requests for balances,
 * lists and single records. Balances aren't stored but calculated from the records each time, so a
 * new record is enough to change them. Other areas read `balanceOf` and call `writeOff`, which
 * adds a deduction here and books it in the finance area as well.
 */
import { ApiError } from '../ApiError.ts';
import { rounded, sumOf } from '../amounts.ts';
import type { Platform } from '../createPlatform.ts';
import { receiptDocument, receiptPicture } from '../finance/receipt.ts';
import { newId } from '../newId.ts';
import { page } from '../page.ts';
import { fields } from '../services.ts';
import { daysAgo } from '../timestamp.ts';
import { files } from './files.ts';
import { finance } from './finance.ts';
import { type Site, sites } from './sites.ts';

/** 1 = paid to the site in advance, 2 = returned by the site, 3 = deducted from the site's earnings. */
type Kind = 1 | 2 | 3;

/** Payments for sites that are paid in advance. The platform keeps what their orders earn afterwards. */
export function advancePayments({ mall, use }: Platform) {
  const { addFile } = use(files);
  const { book } = use(finance);
  const { ownSite, fillingStation } = use(sites);

  const newRecord = (siteId: string, type: Kind, amount: number, tradeTime: string, receipt?: Blob) => ({
    id: newId(),
    siteId,
    type,
    amount,
    tradeTime,
    createTime: tradeTime,
    title: null,
    receiptFile: receipt ? addFile(receipt) : null,
  });

  /** The newest come first. */
  const records: ReturnType<typeof newRecord>[] = [];

  // Amounts are stored as positive numbers; the kind decides whether they are added or subtracted.
  const sum = (siteId: string, type: Kind) =>
    sumOf(
      records.filter((one) => one.siteId === siteId && one.type === type),
      'amount',
    );

  // What the platform has paid on balance, before deductions. The demo records give 160,000 -
  // 10,000 = 150,000.
  const totalOf = (siteId: string) => sum(siteId, 1) - sum(siteId, 2);
  // Rounded because a subtraction can bring back floating-point errors: 0.3 - 0.1 gives
  // 0.19999999999999998, which becomes 0.2.
  const balanceOf = (siteId: string) => rounded(totalOf(siteId) - sum(siteId, 3));

  const payer = 'Vesmo货运平台有限公司';
  const payee = fillingStation.supplierEnterpriseName;
  // Listed from oldest to newest, because `unshift` puts each one in front of the last.
  for (const [days, type, amount, draw] of [
    [171, 1, 60_000, receiptPicture],
    [118, 1, 50_000, receiptDocument],
    [95, 2, 10_000, undefined],
    [62, 1, 50_000, receiptPicture],
  ] as const) {
    const time = daysAgo(days);
    // Without a drawing function there is no receipt, and `receiptFile` becomes null.
    records.unshift(newRecord(fillingStation.id, type, amount, time, draw?.({ payer, payee, amount, time })));
  }

  mall.get('/site/api/sites/:siteId/site-deposit-prepay-records/balance', ({ account, params, query }) => {
    const { id, cooperationMode } = ownSite(account, params.siteId);
    return query.businessType === 'deposit'
      ? { depositTotalAmount: cooperationMode === 'PREPAY' ? 20000 : 0 }
      : { prepayTotalAmount: totalOf(id), prepayBalanceAmount: balanceOf(id) };
  });

  mall.post('/site/api/page/condition/site-deposit-prepay-records', ({ account, body }) => {
    const { businessType, siteId, types } = fields(body.condition);
    const { id } = ownSite(account, siteId);
    // Accepts one type or an array. With a different business type or no types, the page is empty.
    const requestedTypes = businessType === 'prepay' ? [types].flat() : [];
    const found = records.filter((one) => one.siteId === id && requestedTypes.includes(one.type));
    return page(found, body);
  });

  mall.get('/site/api/business/sites/:siteId/site-deposit-prepay-records/:id', ({ account, params }) => {
    const { id } = ownSite(account, params.siteId);
    // The site must match too, so the ID of another site's record isn't found.
    const found = records.find((one) => one.siteId === id && one.id === params.id);
    if (!found) throw new ApiError('预付款记录不存在');
    return found;
  });

  return {
    balanceOf,

    /** Deducts the earnings of an order, because the platform has already paid for them. */
    writeOff(site: Site, amount: number, time: string): void {
      // The amount isn't compared with the balance: deducting 500 from 300 leaves -200. The record
      // comes first because the booking refers to its ID.
      const record = newRecord(site.id, 3, amount, time);
      records.unshift(record);
      book(site.userId, {
        businessType: 'SUPPLIER_PREPAYMENT',
        operateType: 'OUT',
        tradeAmount: amount,
        sourceId: record.id,
        createTime: time,
        detail: {},
      });
    },
  };
}
