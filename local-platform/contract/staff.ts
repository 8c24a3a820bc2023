import { literal } from 'zod';
import type { Endpoints } from './Endpoint.ts';
import { accountId, id, noValue, page, phone, scenesId, text } from './shapes.ts';

const member = {
  accountName: phone,
  /** The same as `accountName`. */
  telephoneNum: phone,
  memberName: text,
  identity: literal(2),
  scenesId,
  orgId: text,
};

/** The people who work at a site. */
export const staff: Endpoints = {
  'POST /user/user-center/adapter/v1/staff/getList': {
    body: {
      accountId: id,
      scenesId,
      orgId: text,
      status: literal('active'),
      identity: literal(2),
      ...page,
      orderType: literal(1),
    },
  },
  // Code "15": not added, because the phone number already has an account.
  'POST /user/user-center/adapter/v1/staff': { body: member },
  'PUT /user/user-center/adapter/v1/staff': {
    body: { ...member, accountId, workEndTime: noValue, workStartTime: noValue },
  },
  'DELETE /user/user-center/adapter/v1/staff/:accountId': { type: 'form', body: { scenesId } },
};
