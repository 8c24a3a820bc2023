import { flag, type Infer, listOf, model, nullable, number, required, text } from '#common/models/model.ts';
import { modelPreference } from '#common/preferences.ts';
import { mainAccount } from '#common/session/accounts.ts';

const SentWithdrawal = model('SentWithdrawal', {
  userId: required(text),
  amount: required(number),
  fee: required(number),
  cardEnd: required(text),
  /** In ms. */
  sentAt: required(number),
  /** The withdrawals that were recorded before; null when that wasn't known. */
  others: nullable(listOf(text)),
  /** Of the wallet's money, before. */
  spent: number,
  /** It has been looked for in vain, but can still come late. */
  isMissing: required(flag),
});
export type SentWithdrawal = Infer<typeof SentWithdrawal>;

const SentWithdrawals = model('SentWithdrawals', {
  list: required(listOf(SentWithdrawal)),
  /** The records of those that were made: none of them belongs to another one. */
  madeRecords: required(listOf(text)),
});

/**
 * Of all owners who use this phone, those of which it isn't known whether they were made. They outlive the app and a
 * login that expires: both happen while users wait for their money.
 */
const preference = modelPreference('sentWithdrawals', 'phone', SentWithdrawals);

/** ms. Nothing comes late after a day, but the phone's clock can be set forward by some days meanwhile. */
const month = 30 * 86_400_000;

function read(): Infer<typeof SentWithdrawals> {
  const { list, madeRecords } = preference.read() ?? { list: [], madeRecords: [] };
  return {
    list: list.filter(({ isMissing, sentAt }) => !isMissing || Date.now() - sentAt < month),
    madeRecords,
  };
}

const ownWithdrawals = () => read().list.filter(({ userId }) => userId === mainAccount().bizAccountId);

/** The site's own that is still on its way or being looked for. */
export const pendingWithdrawal = () => ownWithdrawals().find(({ isMissing }) => !isMissing);

export const missingWithdrawals = () => ownWithdrawals().filter(({ isMissing }) => isMissing);

export const isSucceededRecord = (recordId: string): boolean => read().madeRecords.includes(recordId);

const allBut = ({ userId, sentAt }: SentWithdrawal) =>
  read().list.filter((one) => one.userId !== userId || one.sentAt !== sentAt);

/** Keeps this in place of what was known of it before. */
export const savePending = (sent: SentWithdrawal): Promise<void> =>
  preference.save({ ...read(), list: [...allBut(sent), sent] });

/** The service has refused it: there is nothing to look for. */
export const removePending = (sent: SentWithdrawal): Promise<void> =>
  preference.save({ ...read(), list: allBut(sent) });

export async function markSucceeded(sent: SentWithdrawal, recordId: string): Promise<void> {
  const madeRecords = [...read().madeRecords, recordId].slice(-100);
  await preference.save({ list: allBut(sent), madeRecords });
}
