import { onPhone } from './platform.ts';

const wish = { timeout: 10_000, maximumAge: 60_000 };

/**
 * Where the phone is, in the degrees of maps and services in China (GCJ-02): those of satellites lie up to 500 m
 * beside them. Null when it can't be found out.
 */
export async function locate(): Promise<{ lat: number; lon: number } | null> {
  const { default: gcoord } = await import('gcoord');
  const fix = await (onPhone ? askPhone() : askBrowser()).catch(() => null);
  // Some phones answer 0 while they still search.
  if (!fix?.coords.latitude || !fix.coords.longitude) return null;
  const { longitude, latitude } = fix.coords;
  const [lon, lat] = gcoord.transform([longitude, latitude], gcoord.WGS84, gcoord.GCJ02);
  return { lat, lon };
}

async function askPhone() {
  const { Geolocation } = await import('@capacitor/geolocation');
  // iPhones have left the question open before, and somebody waits for it.
  const silence = new Promise<null>((resolve) => setTimeout(resolve, wish.timeout + 2000, null));
  return Promise.race([Geolocation.getCurrentPosition(wish), silence]);
}

/** The plugin's own way here would go on listening to how the phone is turned. */
const askBrowser = () =>
  new Promise<GeolocationPosition>((resolve, reject) => {
    navigator.geolocation.getCurrentPosition(resolve, reject, wish);
  });
