import type { Platform } from '../createPlatform.ts';
import { page } from '../page.ts';
import { pick } from '../pick.ts';
import { sites } from './sites.ts';

/** What sites supply. */
export function goods({ mall, use }: Platform) {
  const { categories } = use(sites);

  mall.post('/product/api/page/condition/categories', '0', ({ body }) =>
    page(
      categories.map((category) => pick(category, 'id', 'categoryCode', 'categoryName', 'createTime')),
      body,
    ),
  );
}
