import { makeAutoObservable } from 'mobx';
import { settings } from '#common/settings.ts';
import { fetchLatestVersion } from '#common/update/api.ts';
import { compareVersions } from '#common/update/compareVersions.ts';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
import { readAppVersion } from '#native/appVersion.ts';
import { updatesItself } from '#native/updatesItself.ts';

export class AboutCargoOwnerController {
  version = '';
  readonly hasUpdate = new Loaded(async () => {
    const latest = await fetchLatestVersion();
    return { ok: true, data: compareVersions(this.version, latest?.versionNumber ?? '0') < 0 };
  });

  constructor() {
    makeAutoObservable(this);
  }

  async start(): Promise<void> {
    this.version = await readAppVersion(settings.version);
    if (updatesItself) await this.hasUpdate.load();
  }
}
