import { observable } from 'mobx';
import { type ApiResponse, ensureOnline } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { findStartPage, type StartPage } from '../findStartPage.ts';
import { isUnsent, underReviewPage } from '../models.ts';
import { submitSiteEstablishApply } from './api.ts';
import { isStored, type Registration } from './registration.ts';

/**
 * Ids of the users whose applications are being submitted. Kept outside the form, because the user can close
 * it and open it again meanwhile.
 */
const senders = observable.set<string>();

export const isBeingSent = (): boolean => senders.has(mainAccount().bizAccountId);

/** The result of submitting, with the page on which the applicant continues. */
interface SentRegistration extends StartPage {
  /** Whether the platform has received this application. */
  isSent: boolean;
}

/** Submits the application, unless one is already under review. */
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
    // The application was already submitted, from another phone or by an earlier attempt that seemed to have
    // failed. If it is approved, nothing is left to send.
    const isSent = !apply || startPage.data.page !== underReviewPage || isStored(registration, apply);
    return { ...startPage, data: { ...startPage.data, isSent } };
  }
  const response = await submitSiteEstablishApply(apply, registration);
  if (!response?.ok) return response;
  return { ...response, data: { page: underReviewPage, apply, isSent: true } };
}
