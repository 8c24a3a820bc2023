export interface Position {
  lat: number;
  lon: number;
}

/** Between two places as the crow flies, in km with one decimal. */
export function distance(one: Position, other: Position): number {
  const north = (other.lat - one.lat) * 111.2;
  const east = (other.lon - one.lon) * 111.2 * Math.cos((one.lat * Math.PI) / 180);
  return Math.round(Math.hypot(north, east) * 10) / 10;
}
