import { model, required, text } from '#common/models/model.ts';
import { modelPreference } from '#common/preferences.ts';
import { draftKey } from '../models.ts';
import { Registration } from './registration.ts';

const Draft = model('RegistrationDraft', {
  /** That of the application which it changes: after a refusal, what was refused counts. */
  state: text,
  registration: required(Registration),
});

/**
 * What an applicant has entered and not yet sent. It outlives the login, which can expire meanwhile, and the app:
 * phones end apps while their camera is open.
 */
export const draftOf = (applicant: string) => modelPreference(draftKey(applicant), 'phone', Draft);
