import { type Infer, integer, listOf, model, required, text, textOrEmpty } from '#common/models/model.ts';

const TruckInfo = model('TruckInfo', {
  truckNumber: textOrEmpty,
  /** What drives it: 1 oil, 2 gas, 3 methanol, 4 electricity. */
  powerState: integer,
});
export type TruckInfo = Infer<typeof TruckInfo>;

/** Someone of the platform with whom the site may chat. */
export const TruckOwnerItem = model('TruckOwnerItem', {
  /** Under which the messaging service knows them. */
  userId: required(text),
  userName: textOrEmpty,
  /** See `memberRoles`. */
  businessType: integer,
  /** Of vehicle owners: how many waybills they have taken on. */
  waybillCount: integer,
  truckDetails: listOf(TruckInfo),
});
export type TruckOwnerItem = Infer<typeof TruckOwnerItem>;
