import { accounts } from './accounts.ts';
import type { Endpoints } from './Endpoint.ts';
import { finance } from './finance.ts';
import { general } from './general.ts';
import { goods } from './goods.ts';
import { messaging } from './messaging.ts';
import { orders } from './orders.ts';
import { prices } from './prices.ts';
import { sites } from './sites.ts';
import { staff } from './staff.ts';
import { surroundings } from './surroundings.ts';

/**
 * All endpoints of the platform that the app uses, and the values that it sends. The services may accept others.
 * `models.ts` in the areas of src/pages describes the responses.
 *
 * Words of the services:
 *
 * - write off: redeem an order
 * - energy: fuel. single: goods of the site's own shop. supplier_product: goods of the platform that the site hands out
 * - accountId: an account's id in the user service. Other services have another id for it, called bizAccountId or
 *   userId. For most requests, it has to be that of the site's owner, also if a member of staff is logged in
 * - digitalAccountId, walletId: the id of the site's money, from the request for its balance
 */
export const contract: Endpoints = {
  ...general,
  ...accounts,
  ...staff,
  ...sites,
  ...surroundings,
  ...orders,
  ...goods,
  ...prices,
  ...finance,
  ...messaging,
};
