import { makeAutoObservable } from 'mobx';
import { type AccountSceneInfo, hasTradePassword } from '#common/session/accountSceneInfo.ts';
import { currentAccount, isOwner, type LoginAccount, mainAccount } from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';
import { formatFileSize } from '#kv_component_library/formatFileSize.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showResultToast, showSuccessToast } from '#kv_component_library/overlays/toast.tsx';
import { confirmThen } from '#kv_component_library/state/confirmThen.ts';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { readAppVersion } from '#native/appVersion.ts';
import { readCacheSize } from '#native/cacheSize.ts';
import { fetchSceneInfo } from '#pages/account/api.ts';
import { openSetPayPwd } from '#pages/security/openSetPayPwd.ts';
import { openQrScanner } from '#pages/writeOff/openQrScanner.ts';
import { unbindCloudSpeaker } from './api.ts';

const createSceneQuery = (account: () => LoginAccount) =>
  new Query('account', () => fetchSceneInfo(account), { errorMessage: '服务器错误' });

type SceneQuery = ReturnType<typeof createSceneQuery>;

export type SettingState = 'set' | 'unset' | 'unknown';

function settingState(
  { data }: SceneQuery,
  isSet: (scene: AccountSceneInfo | null) => boolean,
): SettingState {
  if (data === undefined) return 'unknown';
  return isSet(data) ? 'set' : 'unset';
}

export class SettingController {
  /** Passwords and other settings of the logged-in account. */
  readonly own = createSceneQuery(currentAccount);
  /** The same for the owner of the site, because the trade password and the speaker belong to them. */
  readonly owner = isOwner() ? this.own : createSceneQuery(mainAccount);
  version = '';
  /** "" in browsers, which have no temporary files. */
  cacheSize = '';
  readonly #unlessBusy = createBusyGuard();

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  get loginPassword(): SettingState {
    return settingState(this.own, (data) => data?.haveScenesPassword === 1);
  }

  get tradePassword(): SettingState {
    return settingState(this.owner, hasTradePassword);
  }

  get cloudSpeaker(): SettingState {
    return settingState(this.owner, (data) => data?.bindCloudSpeaker === 1);
  }

  start(): void {
    for (const query of new Set([this.own, this.owner])) void query.load();
    void this.#describeApp();
  }

  async openLoginPassword(): Promise<void> {
    if (!(await this.#ensureLoaded(this.own))) return;
    await this.route.push(
      this.loginPassword === 'set' ? '/set_login_pwd_choice_view' : '/set_login_pwd_view',
    );
  }

  async openTradePassword(): Promise<void> {
    if (!(await this.#ensureLoaded(this.owner))) return;
    await openSetPayPwd(this.route, { upView: 'setting', isSet: this.tradePassword === 'set' });
  }

  async onCloudSpeakerTap(): Promise<void> {
    if (!(await this.#ensureLoaded(this.owner))) return;
    if (this.cloudSpeaker === 'set') await this.#unbindCloudSpeaker();
    else await openQrScanner(this.route);
  }

  async #unbindCloudSpeaker(): Promise<void> {
    const deviceId = this.owner.data?.cloudSpeakerDeviceId ?? '';
    const unbind = () => unbindCloudSpeaker(deviceId);
    const response = await this.#unlessBusy(
      confirmThen(this.route, '确定要解除绑定云喇叭？请谨慎操作！', unbind),
    );
    if (response?.ok) showSuccessToast('云喇叭解绑成功');
    else if (response) showResultToast(response.message || '云喇叭解绑失败');
  }

  /** Reloads stale data, because it determines whether a password is set for the first time or changed. */
  async #ensureLoaded(query: SceneQuery): Promise<boolean> {
    const isFresh = () => query.data !== undefined && !query.isStale;
    if (isFresh()) return true;
    const response = await fetchWithLoading(this.route, query.load);
    return response !== null && isFresh();
  }

  async #describeApp(): Promise<void> {
    this.version = await readAppVersion(settings.version);
    const bytes = await readCacheSize();
    if (bytes !== null) this.cacheSize = formatFileSize(bytes);
  }
}
