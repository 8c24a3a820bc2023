import type { Platform } from '../createPlatform.ts';
import { type Driver, drivers } from '../drivers.ts';
import { page } from '../page.ts';
import { pick } from '../pick.ts';
import { fields } from '../services.ts';

/** The people with whom a site may chat. */
export function members({ bff }: Platform) {
  bff.withoutLogin.post(
    '/vehicle-owner-bff/api/business-common/page/condition/single-chat-members',
    ({ body }) => {
      const { truckNumber, userName } = fields(body.condition);
      const matches = ({ userName: name, trucks }: Driver) =>
        (!userName || name.includes(String(userName))) &&
        (!truckNumber || trucks.some((truck) => truck.truckNumber === truckNumber));
      return page(
        drivers.filter(matches).map((driver) => ({
          ...pick(driver, 'userId', 'userName', 'businessType', 'waybillCount'),
          truckDetails: driver.trucks,
        })),
        body,
      );
    },
  );
}
