import { listOf, model, required, text, textOrEmpty } from '#common/models/model.ts';
import { modelPreference } from '#common/preferences.ts';
import { draftKey } from '#common/session/draft.ts';
import { Registration } from './registration.ts';

const Draft = model('RegistrationDraft', {
  /** Of the application which it changes: after a newer one has been refused, that one counts. */
  version: text,
  registration: required(Registration),
  /** Names the entries that no photo has filled in. */
  typed: required(listOf(textOrEmpty)),
});

/**
 * What the applicant has entered and not yet sent. It outlives the login, which can expire meanwhile, and the app:
 * phones end apps while their camera is open.
 */
export const registrationDraft = () => modelPreference(draftKey(), 'phone', Draft);
