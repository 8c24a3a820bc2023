/*
 * Derives reviews from paid orders, choosing texts and pictures by index so that the same orders
 * give the same reviews apart from their new ids.
 */
import { newId } from '../newId.ts';
import { type Order, siteIdOf } from './newOrder.ts';

const opinions = [
  ['5.0', '加油很快，师傅热情，热水随便接。', ['服务热情', '加油速度快']],
  ['4.5', '油品不错，跑长途动力足，下次还来。', ['油品放心']],
  ['5.0', '停车场大，挂车掉头方便，餐厅的臊子面地道。', ['停车方便', '服务热情']],
  ['4.0', '价格实惠，就是傍晚排队的车有点多。', ['价格实惠']],
  ['3.5', '洗手间要再打扫勤一点，其他都好。', ['环境一般']],
  ['5.0', null, ['加油速度快']],
] as const;

/** What drivers have written about two of three finished orders; every other one with pictures. */
export const orderReviews = (orders: readonly Order[], pictures: readonly string[]) =>
  orders
    .filter(({ state }, number) => state === 'paid' && number % 3 !== 0)
    .map((order, number) => {
      // `number` now counts the orders that passed the filter, so the opinions follow in turn and
      // start again after six.
      const [rating, comment, tags] = opinions[number % opinions.length] ?? opinions[0];
      const { actualAmount, categoryCode, createTime, goodsNum, id, orderCode } = order;
      const { truckNumber, unitPrice, userName, userPhone, payTime } = order;
      const reviewId = newId();
      // With three pictures, the reviews 0, 2 and 4 show 1, 3 and 2 of them, and odd ones show
      // none.
      const shown = number % 2 === 0 ? pictures.slice(0, 1 + (number % pictures.length)) : [];
      return {
        siteId: siteIdOf(order),
        tags,
        review: {
          actualAmount,
          categoryCode,
          createTime,
          goodsNum,
          id,
          images: shown.map((imageUrl, sort) => ({ imageUrl, reviewId, sort })),
          orderCode,
          rating,
          reviewId,
          reviewTime: payTime,
          truckNumber,
          unitPrice,
          userName,
          userPhone,
          comment,
        },
      };
    });
