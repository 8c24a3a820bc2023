import type { Platform } from '../createPlatform.ts';
import { newId } from '../newId.ts';
import { orderReviews } from '../orders/orderReviews.ts';
import { page } from '../page.ts';
import canister from '../pictures/canister.svg?raw';
import carton from '../pictures/carton.svg?raw';
import drum from '../pictures/drum.svg?raw';
import store from '../pictures/store.svg?raw';
import { files } from './files.ts';
import { orders } from './orders.ts';
import { sites } from './sites.ts';

/** What drivers have written about their orders. */
export function reviews({ mall, use }: Platform) {
  const { ownSite } = use(sites);
  const pictures = [store, canister, carton, drum].map(use(files).addPicture);
  const all = orderReviews(use(orders).all, pictures);
  const reviewsOf = (site: { id: string }) => all.filter(({ siteId }) => siteId === site.id);

  mall.post('/site/api/page/condition/orders/reviews', '0', ({ account, body }) =>
    page(
      reviewsOf(ownSite(account, body.siteId)).map(({ review }) => review),
      body,
    ),
  );

  mall.post('/site/api/count/orders/reviews-label', '0', ({ account, body }) => {
    const tags = reviewsOf(ownSite(account, body.siteId)).flatMap((one) => [...one.tags]);
    return [...new Set(tags)].map((tagName) => ({
      tagId: newId(),
      tagName,
      tagNum: tags.filter((tag) => tag === tagName).length,
    }));
  });

  return {
    /** "4.7"; null for a site about which nobody has written. */
    pointsOf(siteId: string) {
      const ratings = reviewsOf({ id: siteId }).map(({ review }) => Number(review.rating));
      if (!ratings.length) return null;
      return (ratings.reduce((sum, rating) => sum + rating, 0) / ratings.length).toFixed(1);
    },
  };
}
