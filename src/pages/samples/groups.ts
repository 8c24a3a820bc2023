import type { SampleGroup } from './groupPage.tsx';

const files = import.meta.env.VITE_ENVIRONMENT === '3' ? import.meta.glob<SampleGroup>('./groups/*.tsx') : {};

/** The files of `groups/` by name; what each exports, `SampleGroup` says. Only a development build has any. */
export const groups = Object.fromEntries(
  Object.entries(files).map(([file, load]) => [file.slice('./groups/'.length, -'.tsx'.length), load]),
);
