import { looseText } from '#common/models/lenient.ts';
import { model, type Of, required, text } from '#common/models/model.ts';

/** Someone whom the owner lets work at the site, with an account of their own. */
export const StaffMember = model('StaffMember', {
  accountId: looseText,
  bizAccountId: required(text),
  /** The phone number with which they sign in. */
  accountName: looseText,
  memberName: looseText,
});
export type StaffMember = Of<typeof StaffMember>;
