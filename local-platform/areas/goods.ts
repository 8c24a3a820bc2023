import type { Platform } from '../createPlatform.ts';
import { pickupStoreProduct } from '../goods/pickupStoreProduct.ts';
import { page } from '../page.ts';
import { pick } from '../pick.ts';
import { orders } from './orders.ts';
import { sites } from './sites.ts';

/** What sites supply, and what of it they have in stock. */
export function goods({ bff, data, mall, use }: Platform) {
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

  bff.get('/gas-station-bff/api/count/sites/:siteId/stock', '0', ({ account, params }) => {
    const { purchaseOilState } = ownSite(account, params.siteId);
    if (!purchaseOilState) return [];
    const [diesel] = categories;
    return [
      {
        categoryCode: diesel?.categoryCode,
        categoryId: diesel?.id,
        categoryName: diesel?.categoryName,
        purchaseStock: 68000,
        purchaseAmount: 482800,
        confirmStock: 64150,
        confirmAmount: 467654.5,
        currentStock: 3850,
      },
    ];
  });

  data.get('/mall-site/site/estimate-write-off', 200, ({ account, query }) => {
    const { purchaseOilState } = ownSite(account, query.siteId);
    return purchaseOilState ? '4200' : 0;
  });
}
