import { type Infer, id, model, number, required, text, textOrEmpty } from '#common/models/model.ts';

const fields = {
  /** Province, city and district as one text. */
  region: textOrEmpty,
  address: textOrEmpty,
  /**
   * "SITE" is the address of the site itself, which can't be changed here. "WAREHOUSE" is a warehouse, and
   * everything else a place to collect goods.
   */
  addressType: text,
  siteLat: number,
  siteLon: number,
};

/** An address of the site where drivers can collect goods. */
export const SiteMallAddress = model('SiteMallAddress', { id: required(id), ...fields });
export type SiteMallAddress = Infer<typeof SiteMallAddress>;

/** The same address, fetched by its id. The response may lack the id. */
export const SiteMallAddressDetail = model('SiteMallAddressDetail', { id: textOrEmpty, ...fields });

/** Returns the address in the format of goods: "陕西省西安市雁塔区/高新路88号". Drivers see it without the "/". */
export const addressForGoods = ({ region, address }: SiteMallAddress): string =>
  [region, address].filter(Boolean).join('/');

type Kinded = Pick<SiteMallAddress, 'addressType'>;

export const isSiteItself = ({ addressType }: Kinded): boolean => addressType === 'SITE';

export function addressKind(address: Kinded): string {
  if (isSiteItself(address)) return '站点地址';
  return address.addressType === 'WAREHOUSE' ? '仓库地址' : '提货地址';
}

export const addressTypeOf = (kind: string | undefined) => (kind === '仓库地址' ? 'WAREHOUSE' : 'DELIVERY');
