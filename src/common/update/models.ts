import { looseText } from '#common/models/lenient.ts';
import { flag, id, integer, model, number, type Of, text } from '#common/models/model.ts';

export const LatestVersionInfo = model('LatestVersionInfo', {
  createBy: text,
  createTime: text,
  updateBy: text,
  updateTime: text,
  delFlag: integer,
  version: integer,
  id,
  appSideType: integer,
  /** "1.2.10" */
  versionNumber: text,
  versionUrl: text,
  /** Of the package, in hexadecimal digits. */
  versionMd5: text,
  /** What is new, in HTML. */
  versionIllustrate: text,
  /** 1: the app can't be used without this update. */
  isForceUpdate: integer,
  activatedTime: text,
  systemType: integer,
});
export type LatestVersionInfo = Of<typeof LatestVersionInfo>;

/** Tells users of a version that is still to come. */
export const PreUpdateRecord = model('PreUpdateRecord', {
  id,
  scenesId: id,
  /** The announced version. */
  versionNum: text,
  executionTime: text,
  /** HTML. */
  content: text,
  /** There is a page with more about it, at `url`. */
  skipFlag: flag,
  url: looseText,
  versionNumber: text,
  createBy: text,
  createTime: text,
  updateBy: text,
  updateTime: text,
  delFlag: number,
  /** Only then it is shown. */
  executionFlag: flag,
});
export type PreUpdateRecord = Of<typeof PreUpdateRecord>;
