import { compareVersions } from './compareVersions.ts';
import type { LatestVersionInfo, PreUpdateRecord } from './models.ts';

/**
 * What a check shows, the notice first. While a still newer version is announced, only an update that the app
 * can't do without is worth the user's time.
 */
export function chooseDialogs(
  appVersion: string,
  latest: Pick<LatestVersionInfo, 'versionNumber' | 'isForceUpdate'> | null,
  notice: Pick<PreUpdateRecord, 'versionNum'> | null,
): { showsNotice: boolean; showsUpdate: boolean } {
  const offered = latest?.versionNumber || '0';
  const announced = notice?.versionNum || '0';
  const showsNotice = [appVersion, offered].every((version) => compareVersions(version, announced) < 0);
  const isNewer = compareVersions(appVersion, offered) < 0;
  return { showsNotice, showsUpdate: isNewer && (!showsNotice || latest?.isForceUpdate === 1) };
}
