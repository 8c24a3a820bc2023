import { makeAutoObservable, reaction } from 'mobx';
import { QAppController } from '#common/core/controller/QAppController.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { isAllowed } from '#kv_component_library/permissions/ensurePermission.ts';
import { showAppSettings } from '#kv_component_library/permissions/offerAppSettings.ts';
import { type Permission, readPermission } from '#native/permissions.ts';

interface PermissionNotice {
  title: string;
  /** Purpose of the permission. Shown after "允许" or "禁止". */
  use: string;
  /** Undefined for calls, because they are made with the phone's own dialler. */
  permission?: Permission;
}

const permissions: readonly PermissionNotice[] = [
  { title: '访问位置权限', use: '程序访问位置权限', permission: 'location' },
  { title: '访问相机权限', use: '程序使用摄像功能', permission: 'camera' },
  { title: '访问存储权限', use: '程序写数据到程序外的存储', permission: 'album' },
  { title: '访问电话权限', use: '在拨打联系人手机号时，弹框询问授权拨打系统电话等' },
];

/** Shows which permissions the user has granted. They are only requested when they are needed. */
export class PermissionSettingController {
  notices: { title: string; message: string; denied?: Permission }[] = [];

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    const app = appNavigator.findController(QAppController);
    // Update the list when the user returns from the phone's settings.
    this.route.onDispose(
      reaction(
        () => app?.inBackground,
        (inBackground) => !inBackground && void this.refresh(),
        { fireImmediately: true },
      ),
    );
  }

  async refresh(): Promise<void> {
    this.notices = await Promise.all(
      permissions.map(async ({ title, use, permission }) => {
        const status = permission ? await readPermission(permission) : 'granted';
        return {
          title,
          message: (isAllowed(status) ? '允许' : '禁止') + use,
          denied: isAllowed(status) ? undefined : permission,
        };
      }),
    );
  }

  async openSettings(): Promise<void> {
    const denied = this.notices.flatMap((notice) => notice.denied ?? []);
    await showAppSettings(this.route, denied.length === 1 ? denied[0] : undefined);
    await this.refresh();
  }
}
