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
  /** Ids of the withdrawals that were recorded before this one; null if they weren't known. */
  others: nullable(listOf(text)),
  /** How much money had left the wallet before this withdrawal. */
  spent: number,
  /** True if no record was found, but one may still appear. */
  isMissing: required(flag),
});
export type SentWithdrawal = Infer<typeof SentWithdrawal>;

const SentWithdrawals = model('SentWithdrawals', {
  list: required(listOf(SentWithdrawal)),
  /** Ids of records whose withdrawal is known. They can't belong to another one. */
  madeRecords: required(listOf(text)),
});

/**
 * Withdrawals with an unknown outcome, of all owners who use this phone. They are kept if the app is closed
 * or the login expires, because both happen while users wait for their money.
 */
const preference = modelPreference('sentWithdrawals', 'phone', SentWithdrawals);

/** In ms. A record appears within a day, but the phone's clock may be moved forward by several days meanwhile. */
const month = 30 * 86_400_000;

function read(): Infer<typeof SentWithdrawals> {
  const { list, madeRecords } = preference.read() ?? { list: [], madeRecords: [] };
  return {
    list: list.filter(({ isMissing, sentAt }) => !isMissing || Date.now() - sentAt < month),
    madeRecords,
  };
}

const ownWithdrawals = () => read().list.filter(({ userId }) => userId === mainAccount().bizAccountId);

/** Returns the site's withdrawal that is in flight or being checked. */
export const pendingWithdrawal = () => ownWithdrawals().find(({ isMissing }) => !isMissing);

export const missingWithdrawals = () => ownWithdrawals().filter(({ isMissing }) => isMissing);

export const isSucceededRecord = (recordId: string): boolean => read().madeRecords.includes(recordId);

const allBut = ({ userId, sentAt }: SentWithdrawal) =>
  read().list.filter((one) => one.userId !== userId || one.sentAt !== sentAt);

/** Saves the withdrawal, replacing its previous state. */
export const savePending = (sent: SentWithdrawal): Promise<void> =>
  preference.save({ ...read(), list: [...allBut(sent), sent] });

/** Called when the service has rejected the withdrawal, so there is nothing to check. */
export const removePending = (sent: SentWithdrawal): Promise<void> =>
  preference.save({ ...read(), list: allBut(sent) });

export async function markSucceeded(sent: SentWithdrawal, recordId: string): Promise<void> {
  const madeRecords = [...read().madeRecords, recordId].slice(-100);
  await preference.save({ list: allBut(sent), madeRecords });
}
