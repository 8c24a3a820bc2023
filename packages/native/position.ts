/**
 * Where the phone is, in the degrees of maps and services in China (GCJ-02): those of satellites lie up to 500 m
 * beside them. Null when it can't be found out.
 */
export async function locate(): Promise<{ lat: number; lon: number } | null> {
  const [{ Geolocation }, { default: gcoord }] = await Promise.all([
    import('@capacitor/geolocation'),
    import('gcoord'),
  ]);
  const fix = await Geolocation.getCurrentPosition({ timeout: 10_000, maximumAge: 60_000 }).catch(() => null);
  // Some phones answer 0 while they still search.
  if (!fix?.coords.latitude || !fix.coords.longitude) return null;
  const { longitude, latitude } = fix.coords;
  const [lon, lat] = gcoord.transform([longitude, latitude], gcoord.WGS84, gcoord.GCJ02);
  return { lat, lon };
}
