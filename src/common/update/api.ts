import { DomainName, environment } from '#common/environment.ts';
import { PrettyLog } from '#common/logging/PrettyLog.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { HttpClient } from '#common/request/HttpClient.ts';
import { postChange, postRequest } from '#common/request/request.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';
import type { FetchResult } from '#kv_component_library/state/BaseQuery.ts';
import { readAppVersion } from '#native/appVersion.ts';
import { LatestVersionInfo, PreUpdateRecord } from './models.ts';

/**
 * Requests for versions are sent without a login, so that users can update even if the services reject their
 * requests.
 */
const versionClient = new HttpClient({
  connectTimeout: 30_000,
  sendTimeout: 30_000,
  receiveTimeout: 60_000,
  log: new PrettyLog(),
});

/**
 * Returns the newest version, even if it is the current one, or null if there is none. Throws if there is no
 * response.
 */
export async function fetchLatestVersion(): Promise<NonNullable<FetchResult<LatestVersionInfo | null>>> {
  const response = await versionClient.send({
    method: 'POST',
    url: `${environment.baseUrls[DomainName.businessCenter]}/app-manage/getLastVersion`,
    body: { appSideType: 4, systemType: 1, versionNumber: await readAppVersion(settings.version) },
    isIdempotent: true,
  });
  const { code, data } = Object(response) as { code?: unknown; data?: unknown };
  if (code !== '0') return { ok: false, message: '检查更新失败，请稍后重试' };
  return { ok: true, data: data ? LatestVersionInfo.read(data) : null };
}

/** Returns the notice that should be shown at the moment, if there is one. */
export async function fetchPreUpdate(): Promise<PreUpdateRecord | null> {
  const response = await postRequest(
    '/app-pre-update/page/condition/list',
    { data: { scenesId: settings.scenesId }, pageNum: 1, pageSize: 1 },
    { service: DomainName.businessCenter, data: pageOf(PreUpdateRecord) },
  );
  const notices = (response?.ok && response.data?.list) || [];
  return notices.find((notice) => notice.executionFlag) ?? null;
}

/** Writes an entry to the platform's operation log. */
export function logUpdateEvent(content: string): void {
  void postChange(
    '/adapter/v3/operate-log',
    {
      content,
      module: '更新',
      operate: '更新',
      operatorId: currentAccount().bizAccountId,
      scenesId: settings.scenesId,
      tenantId: settings.tenantId,
    },
    { service: DomainName.userCenter, checkApplied: null, invalidates: null },
  );
}
