import { FormDraft } from '#common/FormDraft.ts';
import { listOf, model, required, text, textOrEmpty } from '#common/models/model.ts';
import { registrationForm } from '#common/session/draft.ts';
import { Registration } from './registration.ts';

const Draft = model('RegistrationDraft', {
  /** Of the application which it changes: after a newer one has been refused, that one counts. */
  version: text,
  registration: required(Registration),
  /** Names the entries that no photo has filled in. */
  typed: required(listOf(textOrEmpty)),
});

export const registrationDraft = () => new FormDraft(registrationForm, Draft);
