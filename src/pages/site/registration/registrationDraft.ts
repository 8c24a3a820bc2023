import { FormDraft } from '#common/FormDraft.ts';
import { listOf, model, required, text, textOrEmpty } from '#common/models/model.ts';
import { registrationForm } from '#common/session/draft.ts';
import { Registration } from './registration.ts';

const Draft = model('RegistrationDraft', {
  /**
   * Identifies the application to which the draft belongs. If a newer one was rejected since, the draft is
   * discarded.
   */
  version: text,
  registration: required(Registration),
  /** Names of the fields that were typed by the user. */
  typed: required(listOf(textOrEmpty)),
});

export const registrationDraft = () => new FormDraft(registrationForm, Draft);
