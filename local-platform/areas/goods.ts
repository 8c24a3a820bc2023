import type { Platform } from '../createPlatform.ts';
import { pickupStoreProduct } from '../goods/pickupStoreProduct.ts';
import { page } from '../page.ts';
import { pick } from '../pick.ts';
import { orders } from './orders.ts';
import { sites } from './sites.ts';

/** What sites supply, and what of it they have in stock. */
export function goods({ mall, use }: Platform) {
  const { categories, ownSite } = use(sites);

  mall.post('/product/api/page/condition/categories', '0', ({ body }) =>
    page(
      categories.map((category) => pick(category, 'id', 'categoryCode', 'categoryName', 'createTime')),
      body,
    ),
  );

  const { handedOut, station } = use(orders);
  const kept = handedOut.map((goods, place) => pickupStoreProduct(station, goods, 24 - 10 * place));
  mall.post('/store/api/page/condition/site/pickup-store', '0', ({ account, body }) => {
    const { id } = ownSite(account, body.siteId);
    return page(
      kept.filter(({ siteId }) => siteId === id),
      body,
    );
  });
}
