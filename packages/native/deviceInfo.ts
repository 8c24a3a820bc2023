import { onPhone } from './platform.ts';

const systems = { android: 'Android', ios: 'iOS', web: 'Web' };

/** What the phone tells about itself, or the browser in its place. */
export async function readDeviceInfo() {
  const { Device } = await import('@capacitor/device');
  const [{ identifier }, info, textSize] = await Promise.all([
    // Browsers have no id: there it is a random one that the browser keeps.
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
    /** How much larger than usual the user wants texts. */
    textSize,
    /** MiB, roughly; 0 when it isn't told. */
    memory: ((navigator as { deviceMemory?: number }).deviceMemory ?? 0) * 1024,
  };
}

async function readTextSize(): Promise<number> {
  if (!onPhone) return 1;
  const { TextZoom } = await import('@capacitor/text-zoom');
  return (await TextZoom.getPreferred()).value;
}
