import { type Infer, model, text } from '#common/models/model.ts';

/** A licence or certificate of the platform's operator. */
export const Qualification = model('Qualification', {
  title: text,
  content: text,
  /** URL of the document. */
  fileDownloadUrl: text,
});
export type Qualification = Infer<typeof Qualification>;
