import { type Infer, integer, listOf, model, required, text, textOrEmpty } from '#common/models/model.ts';

const TruckInfo = model('TruckInfo', {
  truckNumber: textOrEmpty,
  /** Type of drive: 1 = oil, 2 = gas, 3 = methanol, 4 = electricity. */
  powerState: integer,
});
export type TruckInfo = Infer<typeof TruckInfo>;

/** A person on the platform with whom the site may chat. */
export const TruckOwnerItem = model('TruckOwnerItem', {
  /** Id in the messaging service. */
  userId: required(text),
  userName: textOrEmpty,
  /** See `memberRoles`. */
  businessType: integer,
  /** Number of waybills that a vehicle owner has accepted. */
  waybillCount: integer,
  truckDetails: listOf(TruckInfo),
});
export type TruckOwnerItem = Infer<typeof TruckOwnerItem>;
