import { allDecimals, twoDecimals } from '#common/format/amounts.ts';

type Units = readonly (readonly [above: number, name: string])[];

const yuan: Units = [
  [100_000_000, '亿元'],
  [10_000, '万元'],
];
const litres: Units = [
  [1_000_000, '兆L'],
  [1_000, '千L'],
];
const kilograms: Units = [
  [1_000_000, '千吨'],
  [1_000, '吨'],
];

export const formatInventoryAmount = (amount: number | null): string => format(amount ?? 0, yuan, '元');

/** Diesel is measured in litres, everything else in kilograms. */
export const formatInventoryVolume = (volume: number | null, categoryCode: string | null): string =>
  categoryCode === 'CY' ? format(volume ?? 0, litres, 'L') : format(volume ?? 0, kilograms, 'kg');

function format(value: number, units: Units, smallest: string): string {
  const unit = units.find(([above]) => value > above);
  return unit ? twoDecimals(value / unit[0]) + unit[1] : allDecimals(value) + smallest;
}
