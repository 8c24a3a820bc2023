import gcoord from 'gcoord';
import { onIos, onPhone } from './platform.ts';

/** ms */
const timeoutMs = 10_000;
const maximumAge = 60_000;

type Fix = { coords: { latitude: number; longitude: number } };

/**
 * Where the phone is, in the degrees of maps and services in China (GCJ-02): those of satellites lie up to 500 m
 * beside them. Null when it can't be found out.
 *
 * Android's web view wants to know the exact place: the system asks who allows only the rough one, and says no word of
 * why. So `requestExact` comes first.
 */
export async function locate(
  requestExact: () => Promise<unknown>,
): Promise<{ lat: number; lon: number } | null> {
  let fix: Fix | null = onPhone ? await locateByPhone().catch(() => null) : null;
  // Without Google's services, older Androids ask the satellites alone, which nobody sees indoors; the web view also
  // asks the network. An iPhone's would want a leave of its own.
  if (!fix && !onIos) {
    await requestExact();
    fix = await locateByWebView().catch(() => null);
  }
  // Some phones answer 0 while they still search.
  if (!fix?.coords.latitude || !fix.coords.longitude) return null;
  const { longitude, latitude } = fix.coords;
  const [lon, lat] = gcoord.transform([longitude, latitude], gcoord.WGS84, gcoord.GCJ02);
  return { lat, lon };
}

async function locateByPhone(): Promise<Fix | null> {
  const { Geolocation } = await import('@capacitor/geolocation');
  const timeout = onIos ? timeoutMs : timeoutMs / 2;
  // iPhones have left the question open before, and somebody waits for it.
  const silence = new Promise<null>((resolve) => setTimeout(resolve, timeout + 2000, null));
  return Promise.race([Geolocation.getCurrentPosition({ timeout, maximumAge }), silence]);
}

/** In a browser, too: the plugin's own way there would go on listening to how the phone is turned. */
const locateByWebView = () =>
  new Promise<Fix>((resolve, reject) => {
    navigator.geolocation.getCurrentPosition(resolve, reject, { timeout: timeoutMs, maximumAge });
  });
