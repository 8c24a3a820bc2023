import { allDecimals } from '#common/format/amounts.ts';
import { flag, type Infer, model, required, textOrEmpty } from '#common/models/model.ts';
import type { MallGoodsSku } from '../shop/models.ts';

/** What is typed about goods, as it stands in the fields. */
export const BaseInfo = model('BaseInfo', {
  name: textOrEmpty,
  price: textOrEmpty,
  startQuantity: textOrEmpty,
  unit: textOrEmpty,
  /** The unit need not be one of the platform's. */
  hasOwnUnit: required(flag),
  stock: textOrEmpty,
});
export type BaseInfo = Infer<typeof BaseInfo>;

const digits = (amount: number | null): string => (Number.isFinite(amount) ? allDecimals(amount) : '');

export const baseInfoOf = (goods: MallGoodsSku): BaseInfo => ({
  name: goods.siteMallGoodsSkuName ?? '',
  price: digits(goods.unitPrice),
  startQuantity: digits(goods.startQuantity ?? 1),
  unit: goods.unit ?? '',
  hasOwnUnit: goods.unitType === 'CUSTOM',
  stock: digits(goods.stock),
});

/** The goods have what these fields ask for: their values are always stored together. */
export const hasBaseInfo = (goods: MallGoodsSku): boolean =>
  !!goods.siteMallGoodsSkuName && [goods.unitPrice, goods.startQuantity, goods.stock].every(Number.isFinite);

/** The platform's units to offer for what is typed so far; all are known by any part of their name. */
export const filterUnits = (typed: string, units: readonly string[]): string[] =>
  typed.trim() ? units.filter((unit) => unit.toLowerCase().includes(typed.trim().toLowerCase())) : [];

export const unknownUnit = '未匹配到该单位，若需要请选择“自定义单位”';

/** The goods with what was typed, or what is wrong with it. Without the platform's units any will do. */
export function readBaseInfo(
  info: BaseInfo,
  units: readonly string[],
): { fault: string } | { change: Partial<MallGoodsSku> } {
  const name = info.name.trim();
  const typedUnit = info.unit.trim();
  const knownUnit = units.find((unit) => unit.toLowerCase() === typedUnit.toLowerCase());
  const fault =
    (!name && '商品名称不能为空') ||
    (!info.price && '商品售价不能为空') ||
    (!/^\d*(\.\d+)?$/.test(info.price) && '请输入正确的商品售价') ||
    (!info.startQuantity && '起购件数不能为空') ||
    (!Number(info.startQuantity) && '起购件数不能小于1') ||
    (!typedUnit && '计量单位不能为空') ||
    (!info.stock && '剩余库存不能为空') ||
    (!info.hasOwnUnit && units.length > 0 && !knownUnit && unknownUnit);
  if (fault) return { fault };
  return {
    change: {
      siteMallGoodsSkuName: name,
      unitPrice: Number(info.price),
      startQuantity: Number(info.startQuantity),
      unit: info.hasOwnUnit ? typedUnit : (knownUnit ?? typedUnit),
      unitType: info.hasOwnUnit ? 'CUSTOM' : 'SYSTEM',
      stock: Number(info.stock),
    },
  };
}
