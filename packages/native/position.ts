import gcoord from 'gcoord';
import { onIos, onPhone } from './platform.ts';

const timeoutMs = 10_000;
const maximumAge = 60_000;

type Fix = { coords: { latitude: number; longitude: number } };

/**
 * Returns the phone's position in GCJ-02, the coordinates of maps and services in China, or null if it is
 * unknown. GPS coordinates differ from them by up to 500 m.
 *
 * On Android, the web view needs the exact position. If the user has allowed only the approximate one, the
 * system asks again without giving a reason, so `requestExact` is called first to explain it.
 */
export async function locate(
  requestExact: () => Promise<unknown>,
): Promise<{ lat: number; lon: number } | null> {
  let fix: Fix | null = onPhone ? await locateByPhone().catch(() => null) : null;
  // On older Android phones without Google's services, the plugin uses only GPS, which doesn't work indoors.
  // The web view also uses the network. It isn't tried on iPhones, where it needs a permission of its own.
  if (!fix && !onIos) {
    await requestExact();
    fix = await locateByWebView().catch(() => null);
  }
  // Some phones return 0 while they are still searching.
  if (!fix?.coords.latitude || !fix.coords.longitude) return null;
  const { longitude, latitude } = fix.coords;
  const [lon, lat] = gcoord.transform([longitude, latitude], gcoord.WGS84, gcoord.GCJ02);
  return { lat, lon };
}

async function locateByPhone(): Promise<Fix | null> {
  const { Geolocation } = await import('@capacitor/geolocation');
  const timeout = onIos ? timeoutMs : timeoutMs / 2;
  // On iPhones, this call sometimes never ends, and the user may be waiting for it.
  const silence = new Promise<null>((resolve) => setTimeout(resolve, timeout + 2000, null));
  return Promise.race([Geolocation.getCurrentPosition({ timeout, maximumAge }), silence]);
}

/**
 * Gets the position from the web view or browser. Browsers don't use the plugin, because its version for
 * browsers keeps listening for rotations of the phone.
 */
const locateByWebView = () =>
  new Promise<Fix>((resolve, reject) => {
    navigator.geolocation.getCurrentPosition(resolve, reject, { timeout: timeoutMs, maximumAge });
  });
