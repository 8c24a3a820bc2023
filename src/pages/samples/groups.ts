import type { SampleGroup } from './groupPage.tsx';

/** The files of `groups/` by name; what each exports, `SampleGroup` says. */
export const groups = Object.fromEntries(
  Object.entries(import.meta.glob<SampleGroup>('./groups/*.tsx')).map(([file, load]) => [
    file.slice('./groups/'.length, -'.tsx'.length),
    load,
  ]),
);
