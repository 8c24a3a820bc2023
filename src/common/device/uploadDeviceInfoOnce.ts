import { DomainName } from '#common/environment.ts';
import { appLog } from '#common/logging/appLog.ts';
import { logException } from '#common/logging/logException.ts';
import { textPreference } from '#common/preferences.ts';
import { putRequest } from '#common/request/request.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';
import { readAppVersion } from '#native/appVersion.ts';
import { readDeviceInfo } from '#native/deviceInfo.ts';
import { type Connection, checkConnectivity } from '#native/network.ts';

/** The app version for which the device was reported during this login. */
const lastVersion = textPreference('_lastVersion', 'login');

const networkNames: Partial<Record<Connection, string>> = { cellular: '移动网络', wifi: 'WIFI' };

/**
 * Reports information about the device to the platform, once per login and app version. A failed report isn't
 * repeated.
 */
export async function uploadDeviceInfoOnce(): Promise<void> {
  const clientVersion = await readAppVersion(settings.version);
  if (clientVersion === lastVersion.read()) {
    appLog('没有登录，也没有更新版本，不用上传设备信息');
    return;
  }
  void lastVersion.save(clientVersion);
  const report = await describeDevice(clientVersion).catch((error) => {
    logException(error);
    return { 'Error:': 'Failed to get platform version.' };
  });
  const response = await putRequest('/user/v3/user/device', report, {
    service: DomainName.userCenter,
    // This report isn't important enough to check whether it arrived.
    checkApplied: null,
    invalidates: null,
  });
  appLog(`设备信息上传：${response?.code}`);
}

async function describeDevice(clientVersion: string) {
  const [device, connection] = await Promise.all([readDeviceInfo(), checkConnectivity()]);
  return {
    accountId: currentAccount().bizAccountId,
    scenesId: settings.scenesId,
    deviceId: device.id,
    clientVersion,
    platform: device.platform,
    deviceType: `${device.brand}:${device.model}`,
    androidId: device.id,
    systemVersion: `${device.platform} ${device.systemVersion}`,
    androidSdkInt: device.androidSdk,
    deviceHeight: Math.trunc(innerHeight * devicePixelRatio),
    deviceWidth: Math.trunc(innerWidth * devicePixelRatio),
    screenDensity: devicePixelRatio,
    // `Intl.Locale` also replaces outdated codes, such as "iw" by "he".
    language: new Intl.Locale(navigator.language).language,
    textSize: device.textSize,
    network: networkNames[connection] ?? '未联接',
    // Apps can't read these values, neither on phones nor in browsers.
    ip: 'Failed to get Wifi IPv4',
    mac: 'unknown',
    defaultImei: '',
    imei: '',
    oaid: '',
    ramSize: device.memory * 1024 * 1024,
    ramText: `${(device.memory / 1024).toFixed(1)}G`,
    vpnConnected: 0,
    proxyType: '',
  };
}
