import { onPhone } from './platform.ts';

const systems = { android: 'Android', ios: 'iOS', web: 'Web' };

/** Returns information about the phone, or about the browser. */
export async function readDeviceInfo() {
  const { Device } = await import('@capacitor/device');
  const [{ identifier }, info, textSize] = await Promise.all([
    // Browsers have no device id, so this is a random one that the browser stores.
    Device.getId(),
    Device.getInfo(),
    readTextSize(),
  ]);
  return {
    id: identifier,
    platform: systems[info.platform],
    brand: info.manufacturer,
    model: info.model,
    systemVersion: info.osVersion,
    androidSdk: info.androidSDKVersion ?? 0,
    /** The text size in the phone's settings, relative to the normal size. */
    textSize,
    /** Approximate memory in MiB; 0 if unknown. */
    memory: ((navigator as { deviceMemory?: number }).deviceMemory ?? 0) * 1024,
  };
}

async function readTextSize(): Promise<number> {
  if (!onPhone) return 1;
  const { TextZoom } = await import('@capacitor/text-zoom');
  return (await TextZoom.getPreferred()).value;
}
