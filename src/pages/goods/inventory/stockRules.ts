import type { StockChangeRecord } from './models.ts';

const reasons = new Map([
  ['SALE', '商品购买'],
  ['REFUND', '商品退回'],
  ['SITE', '站点调整'],
  ['PLATFORM', '平台调整'],
]);

/** Returns the reason for a change. An unknown code is shown unchanged. */
export const changeReason = ({ businessType }: Pick<StockChangeRecord, 'businessType'>): string =>
  reasons.get(businessType) ?? businessType;

export const isDecrease = ({
  beginQuantity,
  endQuantity,
}: Pick<StockChangeRecord, 'beginQuantity' | 'endQuantity'>): boolean =>
  (beginQuantity ?? 0) > (endQuantity ?? 0);
