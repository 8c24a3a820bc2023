/*
 * Keeps the addresses of sites in one list in memory and answers requests to list, read, add,
 * change and delete them. Each request passes `ownSite` first and searches with the site ID it
 * returns, so an address ID of a different site isn't found. Entries from a request go through
 * `readEntries` before they reach the list. Other areas add a new site's own address here and can
 * register reasons against a deletion.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import { newId } from '../newId.ts';
import { page } from '../page.ts';
import type { Fields } from '../services.ts';
import { timestamp } from '../timestamp.ts';
import { type Site, sites } from './sites.ts';

type Address = ReturnType<typeof newAddress>;

function newAddress(siteId: string, entries: ReturnType<typeof readEntries>) {
  return { id: newId(), siteId, source: 'SITE', createTime: timestamp(), ...entries };
}

/**
 * Returns just these five fields, so a request can't replace `id` or `siteId`. "SITE" is refused
 * as a type, which reserves it for the addresses made by `siteItself`.
 */
function readEntries({ region, address, addressType, siteLat, siteLon }: Fields) {
  if (typeof region !== 'string' || !region) throw new ApiError('请选择地址所在地区');
  if (typeof address !== 'string' || !address.trim()) throw new ApiError('请输入详细地址');
  if (addressType !== 'WAREHOUSE' && addressType !== 'DELIVERY') throw new ApiError('请选择地址类型');
  if (typeof siteLat !== 'number' || typeof siteLon !== 'number') throw new ApiError('请在地图上选择位置');
  // The cast widens the type to string, because `newAddress` takes its parameter type from here
  // and must also accept "SITE".
  return { region, address, addressType: addressType as string, siteLat, siteLon };
}

/** The addresses of sites, where drivers collect goods. */
export function addresses({ mall, use }: Platform) {
  const { ownSite, station, fillingStation } = use(sites);

  // Copies the values under a new ID, so the address has a different ID from its site.
  const siteItself = ({ id, region, address, siteLat, siteLon }: Site) =>
    newAddress(id, { region, address, addressType: 'SITE', siteLat, siteLon });
  const all: Address[] = [
    siteItself(station),
    newAddress(station.id, {
      addressType: 'WAREHOUSE',
      region: '陕西省西安市雁塔区',
      address: '丈八东路27号高新仓储中心3号库',
      siteLat: 34.2057,
      siteLon: 108.9124,
    }),
    newAddress(station.id, {
      addressType: 'DELIVERY',
      region: '陕西省西安市长安区',
      address: '郭杜街道西部物流园南门向东200米，车用尿素与润滑油自提点（大车请走北门）',
      siteLat: 34.1572,
      siteLon: 108.8716,
    }),
    siteItself(fillingStation),
  ];
  /** Functions that return an error message if an address can't be deleted because goods are collected there. */
  const deletionErrors: ((addressId: string) => string | undefined)[] = [];

  function find(siteId: string, addressId: unknown) {
    const found = all.find((one) => one.siteId === siteId && one.id === addressId);
    if (!found) throw new ApiError('该地址不存在或已被删除');
    return found;
  }

  // Used for changes and deletions, to keep the site's own address as it is.
  function findChangeable(siteId: string, addressId: unknown) {
    const found = find(siteId, addressId);
    if (found.addressType === 'SITE') throw new ApiError('站点地址不能修改或删除');
    return found;
  }

  mall.post('/site/api/condition/sites/:siteId/site-mall-addresses', ({ account, params, body }) => {
    const { id } = ownSite(account, params.siteId);
    const own = all.filter(({ siteId }) => siteId === id);
    return page(own, body, 500).list;
  });

  mall.get('/site/api/sites/:siteId/site-mall-addresses/:id', ({ account, params }) =>
    find(ownSite(account, params.siteId).id, params.id),
  );

  mall.post('/site/api/sites/:siteId/site-mall-addresses', ({ account, params, body }) => {
    // The arguments are evaluated first, so a refused site or entry leaves the list unchanged.
    all.push(newAddress(ownSite(account, params.siteId).id, readEntries(body)));
  });

  mall.put('/site/api/sites/:siteId/site-mall-addresses/:id', ({ account, params, body }) => {
    // Changes the entry in place and keeps its ID and creation time. The body must contain all
    // five fields, even if only one is new.
    Object.assign(findChangeable(ownSite(account, params.siteId).id, params.id), readEntries(body));
  });

  mall.delete('/site/api/sites/:siteId/site-mall-addresses/:id', ({ account, params }) => {
    const address = findChangeable(ownSite(account, params.siteId).id, params.id);
    // Calls all functions before it throws the first reason found, in the order they were
    // registered.
    for (const reason of deletionErrors.map((errorOf) => errorOf(address.id)))
      if (reason) throw new ApiError(reason);
    all.splice(all.indexOf(address), 1);
  });

  // `deletionErrors` is the array itself, so functions pushed later take effect too.
  return {
    addressesOf: (siteId: string) => all.filter((one) => one.siteId === siteId),
    /** Adds the address of a new site. */
    addSiteItself: (site: Site) => void all.push(siteItself(site)),
    deletionErrors,
  };
}
