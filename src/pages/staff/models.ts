import { type Infer, model, required, text, textOrEmpty } from '#common/models/model.ts';

/** Someone whom the owner lets work at the site, with an account of their own. */
export const StaffMember = model('StaffMember', {
  accountId: textOrEmpty,
  bizAccountId: required(text),
  /** The phone number with which they sign in. */
  accountName: textOrEmpty,
  memberName: textOrEmpty,
});
export type StaffMember = Infer<typeof StaffMember>;
