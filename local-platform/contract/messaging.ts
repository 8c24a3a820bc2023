/*
 * Pairs endpoint keys, each a method and a path, with the Zod shapes of their request bodies.
 * Shared pieces from shapes.ts are spread into them, so a change there also changes these
 * requests.
 */
import { literal, strictObject, string } from 'zod';
import type { Endpoints } from './Endpoint.ts';
import { id, noValue, page, phone, text } from './shapes.ts';

const client = 'messaging';
/**
 * The two account endpoints take `businessType` as the number 4. The others want null or the text
 * "1", so they can't reuse this object.
 */
const user = { businessType: literal(4), sourceUserId: id };

/** The login of the messaging service, notices of the platform, and people to chat with. */
export const messaging: Endpoints = {
  'POST /im/account/import-account': { client, body: { ...user, userName: phone } },
  'POST /im/account/login-signature': { client, body: user },
  'POST /im/message/get-system-message': {
    client,
    body: {
      businessType: noValue,
      ...page,
      sourceUserId: noValue,
      userUid: string().regex(/^(prod|pre|test|dev)_\d+_\w+$/),
      isFilterAccountMessage: literal(false),
    },
  },
  'POST /bff/vehicle-owner-bff/api/business-common/page/condition/single-chat-members': {
    client,
    body: {
      ...page,
      condition: strictObject({
        sourceUserId: noValue,
        businessType: literal('1'),
        truckNumber: text.optional(),
        userName: text.optional(),
      }),
    },
  },
};
