import { makeAutoObservable, observableRef } from 'mobx';
import { fetchDictionary } from '#common/request/fetchDictionary.ts';
import { RequestFailure } from '#common/request/RequestFailure.ts';
import { settings } from '#common/settings.ts';
import { fetchLatestVersion } from '#common/update/api.ts';
import { compareVersions } from '#common/update/compareVersions.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { readAppVersion } from '#native/appVersion.ts';
import { updatesItself } from '#native/updatesItself.ts';
import { Qualification } from './models.ts';

export class AboutCargoOwnerController {
  version = '';
  /** Null until that is known. */
  hasUpdate: boolean | null = null;
  qualifications: Qualification[] = [];

  constructor() {
    makeAutoObservable(this, { qualifications: observableRef }, { autoBind: true });
  }

  start(): void {
    void runWithLoading(this.checkLatestVersion);
    void this.loadQualifications();
  }

  async checkLatestVersion(): Promise<void> {
    this.version = await readAppVersion(settings.version);
    this.hasUpdate = updatesItself && (await this.#isOutdated());
  }

  async loadQualifications(): Promise<void> {
    const answer = await fetchDictionary('kavrin_qualification');
    if (answer?.ok) {
      this.qualifications = (answer.data ?? []).map(({ metadata }) => Qualification.read(metadata ?? {}));
    } else if (answer) {
      showToast(answer.message || '查询失败');
    }
  }

  async openQualifications(): Promise<void> {
    const isWaiting = appNavigator.beginWait();
    await this.loadQualifications();
    if (!isWaiting()) return;
    await appNavigator.push('/qualification_list', { qualifications: this.qualifications });
  }

  async #isOutdated(): Promise<boolean> {
    try {
      const latest = await fetchLatestVersion();
      return compareVersions(this.version, latest?.versionNumber ?? '0') < 0;
    } catch (error) {
      // Without a connection, nothing newer is known.
      if (error instanceof RequestFailure) return false;
      throw error;
    }
  }
}
