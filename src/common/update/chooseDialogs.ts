import { compareVersions } from './compareVersions.ts';
import type { LatestVersionInfo, PreUpdateRecord } from './models.ts';

/**
 * Decides which dialogs to show after a check. The notice comes first. If it announces an even newer version,
 * an update is only offered if it is mandatory.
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
