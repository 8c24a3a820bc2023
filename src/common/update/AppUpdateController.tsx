import { makeAutoObservable, observableRef } from 'mobx';
import type { ReactNode } from 'react';
import { ensureReloadable } from '#common/ensureReloadable.ts';
import { logException } from '#common/logging/logException.ts';
import { textPreference } from '#common/preferences.ts';
import { RequestFailure } from '#common/request/RequestFailure.ts';
import { isSpecialReviewAccount } from '#common/session/isSpecialReviewAccount.ts';
import { settings } from '#common/settings.ts';
import { sleep } from '#common/sleep.ts';
import { dayText } from '#kv_component_library/dateTime.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSnackBar } from '#kv_component_library/overlays/snackBar.tsx';
import { showErrorToast, showResultToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { readAppVersion } from '#native/appVersion.ts';
import { canInstallUpdates } from '#native/canInstallUpdates.ts';
import { hasInstaller, openInstaller, requestInstallPermission } from '#native/installer.ts';
import { storageErrorOr } from '#native/StorageError.ts';
import { fetchLatestVersion, fetchPreUpdate, logUpdateEvent } from './api.ts';
import { chooseDialogs } from './chooseDialogs.ts';
import { CorruptedPackage, downloadPackage } from './download/downloadPackage.ts';
import type { LatestVersionInfo, PreUpdateRecord } from './models.ts';
import { PreUpdateDialog } from './PreUpdateDialog.tsx';
import { showUpdateOverlay } from './showUpdateOverlay.tsx';
import { UpdateDialog } from './UpdateDialog.tsx';

/** The version whose notice the user has closed. Kept after a logout. */
const seenNotice = textPreference('_preUpgradeVersion', 'phone');
/* These two are only written, so an update that the user has postponed is offered again at each check. */
const lastOfferDay = textPreference('_upgradeTime', 'phone');
const ignoredVersion = textPreference('ignoreUpdate', 'phone');
/**
 * The version for which the page was reloaded in a browser. If the host doesn't have the new version yet, the
 * page isn't reloaded again.
 */
const reloadedFor = textPreference('reloadedForVersion', 'phone');

/** Written to the operation log if a dialog should open that is already open. */
const alreadyOpenLogs = { update: '下载弹窗已经弹出', notice: '预更新弹窗已经弹出' };

/** Checks for new versions, offers them in a dialog above all pages, and downloads and installs them. */
export class AppUpdateController {
  /** The offered version. */
  latest: LatestVersionInfo | null = null;
  /** A downloaded package. It can be installed again. */
  downloaded: { version: string | null; path: string } | null = null;
  downloading = false;
  /** Download progress from 0 to 1. */
  progress = 0;
  /** The open dialog. There is at most one. */
  #dialog: { kind: keyof typeof alreadyOpenLogs; close: () => void } | undefined;
  readonly #unlessBusy = createBusyGuard();

  constructor() {
    makeAutoObservable(this, { latest: observableRef, downloaded: observableRef }, { autoBind: true });
  }

  /** With `manual`, a notice is shown even if the user has closed it before. */
  async checkForUpdate({ manual = false } = {}): Promise<void> {
    const isReviewed = isSpecialReviewAccount();
    if (isReviewed || !canInstallUpdates) {
      if (manual) showToast(isReviewed ? '当前已是最新版' : '请前往App Store更新');
      return;
    }
    const fetchVersions = () =>
      Promise.all([readAppVersion(settings.version), fetchLatestVersion(), fetchPreUpdate()]);
    try {
      const [appVersion, response, notice] = await (manual ? runWithLoading(fetchVersions) : fetchVersions());
      if (manual && !response.ok) showErrorToast(response.message);
      const latest = response.ok ? response.data : null;
      const { showsNotice, showsUpdate } = chooseDialogs(appVersion, latest, notice);
      if (notice && showsNotice) {
        if (manual || notice.versionNum !== seenNotice.read()) this.#showNotice(notice);
        await sleep(1000);
      }
      if (latest && showsUpdate && (manual || latest.versionNumber !== reloadedFor.read())) {
        this.#showUpdate(latest);
      }
    } catch (error) {
      // Without a connection, the next check runs when the user returns to the app.
      if (!(error instanceof RequestFailure)) logException(error);
      if (manual) showErrorToast(error instanceof RequestFailure ? error.message : '');
    }
  }

  async downloadOrInstall(): Promise<void> {
    if (this.downloading || !this.latest) return;
    if (!hasInstaller) {
      if (!ensureReloadable()) return;
      await reloadedFor.save(this.latest.versionNumber ?? '');
      return location.reload();
    }
    try {
      // Ask before the download, because Android 11 kills the app when the user grants this permission.
      const isAllowed = await this.#unlessBusy(requestInstallPermission);
      if (isAllowed === false) showToast('未允许安装未知应用，无法更新');
      if (!isAllowed) return;
      await openInstaller(await this.#preparePackage(this.latest));
    } catch (error) {
      logException(error);
      if (error instanceof CorruptedPackage) {
        showSnackBar('❌ 网络连接不稳定，下载文件已损坏。\n  请重新下载', 5);
      } else {
        showResultToast(storageErrorOr(error, '下载失败,请重新下载!'));
      }
      // The phone may have deleted the package, or the platform may have replaced it. Start from the beginning.
      this.downloaded = null;
      void this.checkForUpdate();
    }
  }

  /** Returns the URL of the downloaded package, and downloads it if necessary. */
  async #preparePackage(latest: LatestVersionInfo): Promise<string> {
    const { versionNumber: version, versionUrl: url, versionMd5: md5 } = latest;
    if (this.downloaded?.version === version) {
      logUpdateEvent(`手动安装:${this.downloaded.path}`);
      return this.downloaded.path;
    }
    const start = Date.now();
    this.progress = 0;
    this.downloading = true;
    try {
      const path = await downloadPackage({
        url: url ?? '',
        md5: md5 ?? undefined,
        name: 'Vesmo后市场.apk',
        onProgress: this.setProgress,
      });
      this.downloaded = { version, path };
      showToast(`下载完成：耗时${Date.now() - start}ms`);
      logUpdateEvent('下载完成：自动安装');
      return path;
    } finally {
      this.downloading = false;
    }
  }

  setProgress(progress: number): void {
    this.progress = progress;
  }

  #showUpdate(latest: LatestVersionInfo): void {
    this.latest = latest;
    const close = () => {
      this.#close();
      if (this.latest?.isForceUpdate !== 1) void ignoredVersion.save(this.latest?.versionNumber ?? '0');
    };
    this.#open('update', '发现新版本', <UpdateDialog update={this} onClose={close} />);
    void lastOfferDay.save(dayText(new Date()));
  }

  #showNotice(notice: PreUpdateRecord): void {
    const close = () => {
      this.#close();
      void seenNotice.save(notice.versionNum ?? '');
    };
    this.#open('notice', '预更新通知', <PreUpdateDialog notice={notice} onClose={close} />);
  }

  #open(kind: keyof typeof alreadyOpenLogs, label: string, content: ReactNode): void {
    if (!this.#dialog) this.#dialog = { kind, close: showUpdateOverlay(label, content) };
    else if (this.#dialog.kind === kind) logUpdateEvent(alreadyOpenLogs[kind]);
  }

  #close(): void {
    this.#dialog?.close();
    this.#dialog = undefined;
  }
}

export const appUpdate = new AppUpdateController();
