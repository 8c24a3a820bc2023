import { type Infer, model, text } from '#common/models/model.ts';

/** A licence or certificate of the platform's operator. */
export const Qualification = model('Qualification', {
  title: text,
  content: text,
  /** Where the document lies. */
  fileDownloadUrl: text,
});
export type Qualification = Infer<typeof Qualification>;
