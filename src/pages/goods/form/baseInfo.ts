import { allDecimals } from '#common/format/amounts.ts';
import { flag, type Infer, model, required, textOrEmpty } from '#common/models/model.ts';
import type { MallGoodsSku } from '../shop/models.ts';

/** The text in the fields of the form's first step. */
export const BaseInfo = model('BaseInfo', {
  name: textOrEmpty,
  price: textOrEmpty,
  startQuantity: textOrEmpty,
  unit: textOrEmpty,
  /** Whether the unit is the site's own instead of one of the platform's. */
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

/** Whether the goods have the values of these fields. The values are always saved together. */
export const hasBaseInfo = (goods: MallGoodsSku): boolean =>
  !!goods.siteMallGoodsSkuName && [goods.unitPrice, goods.startQuantity, goods.stock].every(Number.isFinite);

/** Returns the units whose name contains the typed text. */
export const filterUnits = (typed: string, units: readonly string[]): string[] =>
  typed.trim() ? units.filter((unit) => unit.toLowerCase().includes(typed.trim().toLowerCase())) : [];

export const unknownUnit = '未匹配到该单位，若需要请选择“自定义单位”';

/**
 * Validates the text. Returns the changes for the goods, or an error message. If the platform's units aren't
 * loaded, any unit is accepted.
 */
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
