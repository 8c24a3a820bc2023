import { twoDecimals } from './amounts.ts';
import { energyUnitLabel } from './energyUnitLabel.ts';

/** Formats a price with its unit: "¥6.86/L" */
export const energyPrice = (
  price: number | null | undefined,
  categoryCode: string | null | undefined,
): string => `¥${twoDecimals(price)}/${energyUnitLabel(categoryCode)}`;
