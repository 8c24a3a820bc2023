import { makeAutoObservable, observableRef } from 'mobx';
import { accepted } from '#common/request/accepted.ts';
import {
  AccountSceneInfo,
  fetchAccountSceneInfo,
  hasTradePassword,
} from '#common/session/accountSceneInfo.ts';
import { currentAccount, mainAccount } from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';
import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { readAppVersion } from '#native/appVersion.ts';
import { readCacheSize } from '#native/cacheSize.ts';
import { watchConnectivity } from '#native/network.ts';
import { openSetPayPwd } from '#pages/security/openSetPayPwd.ts';
import { openQrScanner } from '#pages/writeOff/openQrScanner.ts';
import { unbindCloudSpeaker } from './api.ts';
import { formatFileSize } from './formatFileSize.ts';

export class SettingController {
  /** What is set up for the signed-in account; null until the service has told. */
  own: AccountSceneInfo | null = null;
  /** The same for the owner of the site: the trade password and the speaker are theirs. */
  owner: AccountSceneInfo | null = null;
  version = '';
  /** "" where the app has none. */
  cacheSize = '';

  constructor(readonly route: Route) {
    makeAutoObservable(this, { route: false, own: observableRef, owner: observableRef }, { autoBind: true });
  }

  get hasLoginPassword(): boolean | null {
    return this.own && this.own.haveScenesPassword === 1;
  }

  get hasTradePassword(): boolean | null {
    return this.owner && hasTradePassword(this.owner);
  }

  get hasCloudSpeaker(): boolean | null {
    return this.owner && this.owner.bindCloudSpeaker === 1;
  }

  start(): void {
    // It tells the connection at once and after each change: what fails without a network is asked again.
    this.route.add(watchConnectivity(() => void this.#loadMissing()));
    void this.#describeApp();
  }

  async loadAccountStates(): Promise<void> {
    // For the owner of the site both are the same account.
    const names = new Set([currentAccount().accountName, mainAccount().accountName]);
    const ask = () => Promise.all(Array.from(names, (name) => this.#fetchState(name)));
    const [own, owner = own] = await runWithLoading(ask);
    if (own) this.own = own;
    if (owner) this.owner = owner;
  }

  async openLoginPassword(): Promise<void> {
    if (!(await this.#knowsAccounts())) return;
    await appNavigator.push(this.hasLoginPassword ? '/set_login_pwd_choice_view' : '/set_login_pwd_view');
    await this.#loadAgain();
  }

  async openTradePassword(): Promise<void> {
    if (!(await this.#knowsAccounts())) return;
    await openSetPayPwd({ upView: 'setting', isSet: this.hasTradePassword === true });
    await this.#loadAgain();
  }

  async onCloudSpeakerTap(): Promise<void> {
    if (!(await this.#knowsAccounts())) return;
    if (this.hasCloudSpeaker) {
      await this.#unbindCloudSpeaker();
    } else {
      const deviceId = await openQrScanner();
      if (deviceId) this.#keepCloudSpeaker(deviceId);
    }
  }

  async #unbindCloudSpeaker(): Promise<void> {
    const isSure = await showActionDialog({
      title: '提示',
      message: '确定要解除绑定云喇叭？请谨慎操作！',
      confirmText: '确定',
      cancelText: '取消',
      radius: 4,
    });
    if (!isSure) return;
    const answer = await unbindCloudSpeaker(this.owner?.cloudSpeakerDeviceId ?? '');
    if (answer?.ok) {
      this.#keepCloudSpeaker('');
      showSuccessToast('云喇叭解绑成功');
    } else if (answer) {
      showToast(answer.message || '云喇叭解绑失败');
    }
  }

  #keepCloudSpeaker(cloudSpeakerDeviceId: string): void {
    const bindCloudSpeaker = cloudSpeakerDeviceId ? 1 : 0;
    if (this.owner) this.owner = { ...this.owner, bindCloudSpeaker, cloudSpeakerDeviceId };
  }

  /** Asks once more after a failure: a password that is set can't be set for the first time. */
  async #knowsAccounts(): Promise<boolean> {
    const isWaiting = appNavigator.beginWait();
    await this.#loadMissing();
    return isWaiting() && this.own !== null && this.owner !== null;
  }

  async #loadMissing(): Promise<void> {
    if (!this.own || !this.owner) await this.loadAccountStates();
  }

  /** Null when the service doesn't tell. */
  async #fetchState(accountName: string): Promise<AccountSceneInfo | null> {
    const answer = await fetchAccountSceneInfo(accountName);
    if (this.route.isOver || !accepted(answer)) return null;
    return answer.data ?? AccountSceneInfo.read({});
  }

  /** A new login password ends the login, and this page with it. */
  async #loadAgain(): Promise<void> {
    if (!this.route.isOver) await this.loadAccountStates();
  }

  async #describeApp(): Promise<void> {
    this.version = await readAppVersion(settings.version);
    const bytes = await readCacheSize();
    if (bytes !== null) this.cacheSize = formatFileSize(bytes);
  }
}
