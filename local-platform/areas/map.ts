import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import { drawTile } from '../map/drawTile.ts';
import { findNearbyPlaces, findPlaces, regionAt } from '../map/places.ts';
import { page } from '../page.ts';
import { pick } from '../pick.ts';

type Place = ReturnType<typeof findPlaces>[number];

const describe = (place: Place) =>
  pick(place, 'title', 'address', 'latLng', 'provinceName', 'cityName', 'adName');

function readPoint({ lat, lon }: Readonly<Record<string, string | undefined>>) {
  const point = { lat: Number(lat ?? Number.NaN), lon: Number(lon ?? Number.NaN) };
  if (!(Math.abs(point.lat) < 85 && Math.abs(point.lon) <= 180)) throw new ApiError('坐标有误');
  return point;
}

/** Map tiles and places. */
export function map({ app, map: service }: Platform) {
  app.get('/platform/map/tiles/:zoom{\\d+}/:column{\\d+}/:row{\\d+}', async (c) => {
    const { zoom, column, row } = c.req.param();
    if (Number(zoom) > 20) return c.text('The map has no such zoom.', 404);
    const picture = await drawTile(Number(zoom), Number(column), Number(row));
    return c.body(new Uint8Array(picture), 200, {
      'Content-Type': 'image/png',
      'Cache-Control': 'max-age=86400',
    });
  });

  service.get('/places/around', ({ query }) =>
    findNearbyPlaces(readPoint(query), Number(query.radius)).slice(0, 1).map(describe),
  );

  service.get('/places', ({ query }) => {
    const found = findPlaces(query.keyword ?? '', query.city ?? '');
    return page(found, { pageNum: query.pageNum, pageSize: 25 }).list.map(describe);
  });

  service.get('/address', ({ query }) => {
    const point = readPoint(query);
    const region = regionAt(point);
    if (!region) return null;
    const { province, city, district } = region;
    const [nearest] = findNearbyPlaces(point, 1000);
    const formatAddress = [province, city, district, nearest?.title].join('');
    return { country: '中国', province, city, district, formatAddress };
  });
}
