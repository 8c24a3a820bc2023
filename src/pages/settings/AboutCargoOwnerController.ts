import { makeAutoObservable } from 'mobx';
import { fetchDictionary } from '#common/request/fetchDictionary.ts';
import { settings } from '#common/settings.ts';
import { fetchLatestVersion } from '#common/update/api.ts';
import { compareVersions } from '#common/update/compareVersions.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { Query } from '#kv_component_library/state/Query.ts';
import { readAppVersion } from '#native/appVersion.ts';

export class AboutCargoOwnerController {
  version = '';
  readonly hasUpdate = new Query('untagged', async () => {
    const response = await fetchLatestVersion();
    if (!response.ok) return response;
    return { ok: true, data: compareVersions(this.version, response.data?.versionNumber || '0') < 0 };
  });

  /** Licences and certificates of the platform's operator. The page that lists them uses this query. */
  readonly qualifications = new Query('untagged', () => fetchDictionary('kavrin_qualification'), {
    errorMessage: '查询失败',
    isPlainToast: true,
  });

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  async start(): Promise<void> {
    void this.qualifications.load();
    this.version = await readAppVersion(settings.version);
    await this.hasUpdate.load();
  }

  /** Opens the list after a refetch. If that fails, the previous data is shown. */
  async openQualifications(): Promise<void> {
    const response = await fetchWithLoading(this.route, this.qualifications.load);
    if (response !== null) await this.route.push('/qualification_list');
  }
}
