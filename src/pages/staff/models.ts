import { type Infer, model, required, text, textOrEmpty } from '#common/models/model.ts';

/** A member of the site's staff, with an account of their own. */
export const StaffMember = model('StaffMember', {
  accountId: textOrEmpty,
  bizAccountId: required(text),
  /** The phone number with which they log in. */
  accountName: textOrEmpty,
  memberName: textOrEmpty,
});
export type StaffMember = Infer<typeof StaffMember>;
