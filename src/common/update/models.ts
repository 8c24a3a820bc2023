import { flag, type Infer, integer, model, text, textOrEmpty } from '#common/models/model.ts';

export const LatestVersionInfo = model('LatestVersionInfo', {
  /** "1.2.10" */
  versionNumber: text,
  versionUrl: text,
  /** Of the package, in hexadecimal digits. */
  versionMd5: text,
  /** What is new, in HTML. */
  versionIllustrate: text,
  /** 1: the app can't be used without this update. */
  isForceUpdate: integer,
});
export type LatestVersionInfo = Infer<typeof LatestVersionInfo>;

/** Tells users of a version that is still to come. */
export const PreUpdateRecord = model('PreUpdateRecord', {
  /** The announced version. */
  versionNum: text,
  /** HTML. */
  content: text,
  /** There is a page with more about it, at `url`. */
  skipFlag: flag,
  url: textOrEmpty,
  /** Only then it is shown. */
  executionFlag: flag,
});
export type PreUpdateRecord = Infer<typeof PreUpdateRecord>;
