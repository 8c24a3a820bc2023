import { observable } from 'mobx';
import { type ApiResponse, ensureOnline } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { findStartPage, type StartPage } from '../findStartPage.ts';
import { isUnsent, underReviewPage } from '../models.ts';
import { submitSiteEstablishApply } from './api.ts';
import { isStored, type Registration } from './registration.ts';

/** Whose applications are on their way. It outlives the form, which can be left and opened anew meanwhile. */
const senders = observable.set<string>();

export const isBeingSent = (): boolean => senders.has(mainAccount().bizAccountId);

/** Where the applicant belongs afterwards. */
interface SentRegistration extends StartPage {
  /** The platform has what was to be sent. */
  isSent: boolean;
}

/** Has the application reviewed, unless it already is. */
export async function sendRegistration(
  registration: Registration,
): Promise<ApiResponse<SentRegistration> | null> {
  const applicant = mainAccount().bizAccountId;
  senders.add(applicant);
  try {
    return await send(registration);
  } finally {
    senders.delete(applicant);
  }
}

async function send(registration: Registration): Promise<ApiResponse<SentRegistration> | null> {
  if (!(await ensureOnline())) return null;
  const startPage = await findStartPage();
  if (!startPage?.ok) return startPage;
  const { apply } = startPage.data;
  if (!apply || !isUnsent(apply)) {
    // From another phone, or by a first try that seemed to have failed. Once approved, nothing is left to send.
    const isSent = !apply || startPage.data.page !== underReviewPage || isStored(registration, apply);
    return { ...startPage, data: { ...startPage.data, isSent } };
  }
  const response = await submitSiteEstablishApply(apply, registration);
  if (!response?.ok) return response;
  return { ...response, data: { page: underReviewPage, apply, isSent: true } };
}
