import { DomainName } from '#common/environment.ts';
import { mergeEdits } from '#common/models/mergeEdits.ts';
import { listOf, nullable } from '#common/models/model.ts';
import { fetchAndCheck } from '#common/request/fetchAndCheck.ts';
import { path } from '#common/request/HttpClient.ts';
import {
  deleteRequest,
  ensureOnline,
  getRequest,
  postChange,
  postRequest,
  putRequest,
} from '#common/request/request.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { SiteMallAddress, SiteMallAddressDetail } from './models.ts';

const service = DomainName.mallCenter;

/** No site has more addresses. */
export const addressPageSize = 500;

export const fetchAddresses = (query: PageParams) =>
  postRequest(path`/site/api/condition/sites/${ownSiteId()}/site-mall-addresses`, query, {
    service,
    data: listOf(SiteMallAddress),
  });

export const fetchAddress = (id: string, showError = false) =>
  getRequest(path`/site/api/sites/${ownSiteId()}/site-mall-addresses/${id}`, {
    service: DomainName.marketCenter,
    data: nullable(SiteMallAddressDetail),
    showError,
  });

/** Checks with the site's addresses whether a change was applied. */
const checkAddresses = (isApplied: (addresses: readonly SiteMallAddress[]) => boolean) =>
  fetchAndCheck(() => fetchAddresses({ pageNum: 1, pageSize: addressPageSize }), isApplied);

type Entries = Omit<SiteMallAddress, 'id'>;

const equals = (stored: SiteMallAddress, { region, address, addressType }: Entries) =>
  stored.region === region && stored.address === address && stored.addressType === addressType;

export const addAddress = (entries: Entries) =>
  postChange(
    path`/site/api/sites/${ownSiteId()}/site-mall-addresses`,
    { ...entries, source: 'SITE' },
    {
      service,
      invalidates: 'address',
      entityKey: `${entries.region}${entries.address}`,
      checkApplied: checkAddresses((addresses) => addresses.some((stored) => equals(stored, entries))),
    },
  );

export async function updateAddress(edited: SiteMallAddress, previousVersions: readonly SiteMallAddress[]) {
  const { id } = edited;
  if (!(await ensureOnline())) return null;
  const newest = await fetchAddress(id, true);
  if (!newest?.ok) return newest;
  // These fields only make sense together: a street doesn't exist in another town.
  const fieldGroups = [['region', 'address', 'siteLat', 'siteLon']] as const;
  const changed = mergeEdits(newest.data ?? edited, { edited, previousVersions, fieldGroups });
  return putRequest(
    path`/site/api/sites/${ownSiteId()}/site-mall-addresses/${id}`,
    { ...changed, source: 'SITE' },
    {
      service,
      invalidates: 'address',
      checkApplied: checkAddresses((addresses) =>
        addresses.some((stored) => stored.id === id && equals(stored, changed)),
      ),
    },
  );
}

export const deleteAddress = (id: string) =>
  deleteRequest(path`/site/api/sites/${ownSiteId()}/site-mall-addresses/${id}`, undefined, {
    service,
    invalidates: 'address',
    checkApplied: checkAddresses((addresses) => addresses.every((stored) => stored.id !== id)),
  });
