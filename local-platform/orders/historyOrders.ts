/*
 * Computes sample orders from their index alone, so repeated calls differ only in the times, which
 * count back from now.
 */
import { rounded } from '../amounts.ts';
import { day, timestamp } from '../timestamp.ts';

/** Orders from before the platform had sites, newest first; their `state` is a text to show. */
export const historyOrders = () =>
  Array.from({ length: 34 }, (_, number) => {
    const isGas = number % 4 === 3;
    const unitPrice = isGas ? 4.65 : 7.15;
    // Spreads the quantities between 80 and 269: index 3 gives 80 + 159 = 239.
    const goodsNum = 80 + ((number * 53) % 190);
    const shouldAmount = Math.round(unitPrice * 100 * goodsNum) / 100;
    const totalMinus = number % 3 === 0 ? 0 : 10 + number;
    // Each order is three days older than the one before, from 400 to 499 days ago, which keeps
    // the newest first.
    const ordered = Date.now() - (400 + number * 3) * day;
    return {
      orderCode: `LS${String(2_026_000_418 - number * 7)}`,
      truckNumber: ['陕A8K326', '陕K39B62', '晋M58H07', '甘L46D30'][number % 4],
      phone: ['13991230016', '15029018843', '18792406631', '17729053318'][number % 4],
      goodsName: isGas ? 'LNG' : '柴油',
      unitPrice,
      goodsNum,
      shouldAmount,
      actualAmount: rounded(shouldAmount - totalMinus),
      totalMinus,
      createTime: timestamp(new Date(ordered)),
      payTime: timestamp(new Date(ordered + 60_000)),
      state: number % 9 === 4 ? '已取消' : '已核销',
    };
  });
