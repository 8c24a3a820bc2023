/*
 * Checks the goods data that a site submits and builds the stored record from it. `readEntries`
 * compares the input with the catalogue and the site's own addresses and throws an `ApiError` at
 * the first problem. Its result goes into `newShopGoods`, which adds the ids, the state and the
 * creation time.
 */
import { ApiError } from '../ApiError.ts';
import type { addresses } from '../areas/addresses.ts';
import type { catalogue, SkuArgument } from '../areas/catalogue.ts';
import { newId } from '../newId.ts';
import type { Fields } from '../services.ts';

export type ShopGoods = ReturnType<typeof newShopGoods>;

export const newShopGoods = (
  siteId: string,
  state: unknown,
  entries: ReturnType<typeof readEntries>,
  createTime: string,
) => ({
  id: newId(),
  siteId,
  siteMallGoodsId: newId(),
  siteMallGoodsType: 'SINGLE',
  source: 'SITE',
  state: state === 'ONLINE' ? 'ONLINE' : 'OFFLINE',
  createTime,
  ...entries,
});

/** Reads and validates the fields of goods that a site can set. */
export function readEntries(
  body: Fields,
  { category, findSku, units }: ReturnType<typeof catalogue>,
  places: ReturnType<ReturnType<typeof addresses>['addressesOf']>,
) {
  const kind = category(body.categoryId);
  const sku = findSku(kind.id, body.skuData, (entry, value) => {
    // A value with `otherFlag` accepts any text that isn't empty. Other values must equal the
    // catalogue's argument exactly.
    const isTyped = value.otherFlag && !!entry.skuArgsValue;
    return (
      entry.specificationId === value.specificationId && (isTyped || entry.skuArgsValue === value.arguments)
    );
  });
  // The ids sent along must belong to the SKU that was found by its specifications, otherwise the
  // request contradicts itself.
  if (sku.goodsSkuId !== body.goodsSkuId || sku.goodsSpuId !== body.goodsSpuId) {
    throw new ApiError('商品与平台商品库不一致，请重新选择品类和规格');
  }
  const unitType = body.unitType === 'CUSTOM' ? 'CUSTOM' : 'SYSTEM';
  const unit = text(body.unit, '请输入计量单位');
  // Only system units have to be in the catalogue's list; a custom unit just can't be blank.
  if (unitType === 'SYSTEM' && !units.includes(unit)) throw new ApiError('计量单位不存在，请重新选择');
  const address = places.find(({ id }) => id === body.siteMallAddressId);
  if (!address) throw new ApiError('提货地址不存在，请重新选择');
  const mainPictures = pictures(body.mainPictures, 5);
  if (!mainPictures.length) throw new ApiError('请上传商品主图');
  const detailPictures = pictures(body.detailPictures, 10);
  // The description is required only if there are no detail pictures. With pictures it is stored
  // as null, even if one was sent.
  return {
    ...sku,
    categoryId: kind.id,
    categoryName: `${kind.firstCategoryName}/${kind.categoryName}`,
    firstCategoryId: kind.firstCategoryId,
    firstCategoryName: kind.firstCategoryName,
    secondCategoryId: kind.id,
    secondCategoryName: kind.categoryName,
    skuData: [body.skuData].flat() as SkuArgument[],
    siteMallGoodsSkuName: text(body.siteMallGoodsSkuName, '请输入商品名称'),
    unitPrice: number(body.unitPrice, '商品价格', 0.01, 2),
    startQuantity: number(body.startQuantity, '起购数量', 1, 0),
    stock: number(body.stock, '库存', 0, 0),
    unit,
    unitType,
    siteMallAddressId: address.id,
    sitMallAddressStr: `${address.region}/${address.address}`,
    mainPictures,
    detailPictures,
    description: detailPictures.length ? null : text(body.description, '请填写商品详情'),
  };
}

function text(value: unknown, missing: string): string {
  const given = String(value ?? '');
  if (!given.trim()) throw new ApiError(missing);
  return given;
}

function number(value: unknown, what: string, least: number, places: number): number {
  // A missing value becomes NaN because `Number(null)` would be 0, a valid stock. The negated
  // comparison then rejects NaN too. With two places, 12.5 passes, but 12.345 doesn't survive the
  // rounding and is refused.
  const given = Number(value ?? Number.NaN);
  if (!(given >= least) || given !== Number(given.toFixed(places))) throw new ApiError(`请输入正确的${what}`);
  return given;
}

function pictures(value: unknown, most: number): string[] {
  // Accepts a single id as well as a list. Empty ids are dropped before counting.
  const ids = [value ?? []].flat().map(String).filter(Boolean);
  if (ids.length > most) throw new ApiError(`图片最多${most}张`);
  return ids;
}
