import type { StockChangeRecord } from './models.ts';

const reasons = new Map([
  ['SALE', '商品购买'],
  ['REFUND', '商品退回'],
  ['SITE', '站点调整'],
  ['PLATFORM', '平台调整'],
]);

/** Why the stock has changed; a reason that the app doesn't know yet shows as it is. */
export const changeReason = ({ businessType }: Pick<StockChangeRecord, 'businessType'>): string =>
  reasons.get(businessType) ?? businessType;

export const isDecrease = ({
  beginQuantity,
  endQuantity,
}: Pick<StockChangeRecord, 'beginQuantity' | 'endQuantity'>): boolean =>
  (beginQuantity ?? 0) > (endQuantity ?? 0);
