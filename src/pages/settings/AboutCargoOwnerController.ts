import { makeAutoObservable } from 'mobx';
import { settings } from '#common/settings.ts';
import { fetchLatestVersion } from '#common/update/api.ts';
import { compareVersions } from '#common/update/compareVersions.ts';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
import { readAppVersion } from '#native/appVersion.ts';

export class AboutCargoOwnerController {
  version = '';
  readonly hasUpdate = new Loaded('others', async () => {
    const answer = await fetchLatestVersion();
    if (!answer.ok) return answer;
    return { ok: true, data: compareVersions(this.version, answer.data?.versionNumber || '0') < 0 };
  });

  constructor() {
    makeAutoObservable(this);
  }

  async start(): Promise<void> {
    this.version = await readAppVersion(settings.version);
    await this.hasUpdate.load();
  }
}
