import type { SampleGroup } from './groupPage.tsx';

const files = import.meta.env.VITE_ENVIRONMENT === '3' ? import.meta.glob<SampleGroup>('./groups/*.tsx') : {};

/** The files in `groups/` by name. See `SampleGroup` for their exports. Empty except in development builds. */
export const groups = Object.fromEntries(
  Object.entries(files).map(([file, load]) => [file.slice('./groups/'.length, -'.tsx'.length), load]),
);
