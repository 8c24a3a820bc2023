/*
 * Invents reviews for existing orders at startup and serves them per site. `newReviews` runs once,
 * so orders that are paid later get no review. Each entry holds the site and the tags beside the
 * review, because the list returns only the review, while the label count needs the tags. Other
 * areas get the average rating through `pointsOf`.
 */
import type { Platform } from '../createPlatform.ts';
import { newId } from '../newId.ts';
import { type Order, siteIdOf } from '../orders/newOrder.ts';
import { page } from '../page.ts';
import { pick } from '../pick.ts';
import canister from '../pictures/canister.svg?raw';
import carton from '../pictures/carton.svg?raw';
import drum from '../pictures/drum.svg?raw';
import store from '../pictures/store.svg?raw';
import { files } from './files.ts';
import { orders } from './orders.ts';
import { sites } from './sites.ts';

/**
 * Each entry holds a rating, a comment, which may be null, and tags. The ratings are strings, as
 * the responses show them.
 */
const opinions = [
  ['5.0', '加油很快，师傅热情，热水随便接。', ['服务热情', '加油速度快']],
  ['4.5', '油品不错，跑长途动力足，下次还来。', ['油品放心']],
  ['5.0', '停车场大，挂车掉头方便，餐厅的臊子面地道。', ['停车方便', '服务热情']],
  ['4.0', '价格实惠，就是傍晚排队的车有点多。', ['价格实惠']],
  ['3.5', '洗手间要再打扫勤一点，其他都好。', ['环境一般']],
  ['5.0', null, ['加油速度快']],
] as const;

/** The drivers' reviews of their orders. */
export function reviews({ mall, use }: Platform) {
  const { ownSite } = use(sites);
  const pictures = [store, canister, carton, drum].map(use(files).addPicture);
  const all = newReviews(use(orders).all, pictures);
  const reviewsOf = (id: string) => all.filter(({ siteId }) => siteId === id);

  mall.post('/site/api/page/condition/orders/reviews', ({ account, body }) =>
    page(
      reviewsOf(ownSite(account, body.siteId).id).map(({ review }) => review),
      body,
    ),
  );

  mall.post('/site/api/count/orders/reviews-label', ({ account, body }) => {
    // Duplicates are kept here, because the counts below depend on them.
    const tags = reviewsOf(ownSite(account, body.siteId).id).flatMap((one) => [...one.tags]);
    // The set gives each label once, in the order of first appearance. The ids are new in each
    // response, so they can't identify a label later.
    return [...new Set(tags)].map((tagName) => ({
      tagId: newId(),
      tagName,
      tagNum: tags.filter((tag) => tag === tagName).length,
    }));
  });

  return {
    /** Returns the rating as "4.7", or null if the site has no reviews. */
    pointsOf(siteId: string) {
      const ratings = reviewsOf(siteId).map(({ review }) => Number(review.rating));
      // Without this, an empty list would divide 0 by 0 and show "NaN".
      if (!ratings.length) return null;
      // Ratings of 5.0, 4.5 and 4.0 add up to 13.5 and give "4.5".
      return (ratings.reduce((sum, rating) => sum + rating, 0) / ratings.length).toFixed(1);
    },
  };
}

/** Creates reviews for two of three completed orders. Every second one has pictures. */
const newReviews = (orders: readonly Order[], pictures: readonly string[]) =>
  orders
    .filter(({ state }, number) => state === 'paid' && number % 3 !== 0)
    .map((order, number) => {
      // Here `number` counts only the orders that passed the filter, so the opinions take turns
      // without gaps.
      const [rating, comment, tags] = opinions[number % opinions.length] ?? opinions[0];
      const reviewId = newId();
      // With four pictures, review 0 gets one, review 2 gets three, review 4 gets one again, and
      // odd ones get none.
      const shown = number % 2 === 0 ? pictures.slice(0, 1 + (number % pictures.length)) : [];
      const review = {
        // biome-ignore format: a list of keys, not one line each
        ...pick(
          order, 'id', 'orderCode', 'categoryCode', 'createTime', 'goodsNum', 'unitPrice', 'actualAmount',
          'truckNumber', 'userName', 'userPhone',
        ),
        reviewId,
        reviewTime: order.payTime,
        rating,
        comment,
        images: shown.map((imageUrl, sort) => ({ imageUrl, reviewId, sort })),
      };
      return { siteId: siteIdOf(order), tags, review };
    });
