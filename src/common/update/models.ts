import { flag, type Infer, integer, model, text, textOrEmpty } from '#common/models/model.ts';

export const LatestVersionInfo = model('LatestVersionInfo', {
  /** For example "1.2.10". */
  versionNumber: text,
  versionUrl: text,
  /** Checksum of the package in hexadecimal. */
  versionMd5: text,
  /** HTML that describes what is new. */
  versionIllustrate: text,
  /** 1 means that the app can't be used without this update. */
  isForceUpdate: integer,
});
export type LatestVersionInfo = Infer<typeof LatestVersionInfo>;

/** A notice about a coming version. */
export const PreUpdateRecord = model('PreUpdateRecord', {
  /** The announced version. */
  versionNum: text,
  /** HTML. */
  content: text,
  /** Whether there is a page with more information at `url`. */
  skipFlag: flag,
  url: textOrEmpty,
  /** Whether the notice should be shown. */
  executionFlag: flag,
});
export type PreUpdateRecord = Infer<typeof PreUpdateRecord>;
