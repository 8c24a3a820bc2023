import { DomainName } from '#common/environment.ts';
import { mergeEdits } from '#common/models/mergeEdits.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { checkListed, checkNotListed } from '#common/request/checkListed.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { deleteRequest, postChange, postRequest, putRequest } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import { StaffMember } from './models.ts';

const service = DomainName.userCenter;

/** Selects all accounts of the site except the owner's. */
const staffIdentity = 2;

export const staffPageSize = 20;
/** No site has more staff. */
const allStaff = 100;

export function fetchStaffList({ pageNum, pageSize }: PageParams) {
  const { bizAccountId: accountId, baseInfo } = mainAccount();
  return postRequest(
    '/adapter/v1/staff/getList',
    {
      accountId,
      scenesId: settings.scenesId,
      orgId: baseInfo.orgId,
      status: 'active',
      identity: staffIdentity,
      pageNum,
      pageSize,
      orderType: 1,
    },
    { service, data: pageOf(StaffMember) },
  );
}

/** With an `id`, only this account counts, because the same person may be listed twice. */
const checkStaff = (phone: string, name: string, id = '') =>
  checkListed(
    fetchStaffList,
    ({ accountId, accountName, memberName }) =>
      accountName === phone && memberName === name && (!id || accountId === id),
  );

export const addStaff = (phone: string, memberName: string) =>
  postChange(
    '/adapter/v1/staff',
    {
      accountName: phone,
      telephoneNum: phone,
      memberName,
      identity: staffIdentity,
      scenesId: settings.scenesId,
      orgId: mainAccount().baseInfo.orgId,
    },
    { service, invalidates: 'staff', entityKey: phone, checkApplied: checkStaff(phone, memberName) },
  );

/**
 * Updates a member, but keeps the current values of fields that the owner hasn't edited, because members can
 * change their phone numbers themselves.
 */
export async function updateStaff(edited: StaffMember, previousVersions: readonly StaffMember[]) {
  const { accountId } = edited;
  const response = await fetchStaffList({ pageNum: 1, pageSize: allStaff });
  if (!response?.ok) return response;
  const newest = response.data.list.find((one) => one.accountId === accountId) ?? edited;
  const { accountName, memberName } = mergeEdits(newest, { edited, previousVersions });
  return putRequest(
    '/adapter/v1/staff',
    {
      accountId,
      accountName,
      telephoneNum: accountName,
      memberName,
      workEndTime: null,
      workStartTime: null,
      identity: staffIdentity,
      scenesId: settings.scenesId,
      orgId: mainAccount().baseInfo.orgId,
    },
    {
      service,
      invalidates: 'staff',
      entityKey: accountId,
      checkApplied: checkStaff(accountName, memberName, accountId),
    },
  );
}

export const deleteStaff = (accountId: string) =>
  deleteRequest(
    path`/adapter/v1/staff/${accountId}`,
    { scenesId: settings.scenesId },
    {
      service,
      content: HttpContent.xWwwFormUrlEncoded,
      invalidates: 'staff',
      checkApplied: checkNotListed(fetchStaffList, (member) => member.accountId === accountId),
    },
  );
