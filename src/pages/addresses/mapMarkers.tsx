import pinIcon from '#assets/images/home/send_map_points.webp';
import hereIcon from '#assets/images/other/send_map_my_location.webp';
import type { MapMarker, MapPoint } from '#kv_component_library/map/MapOverlayController.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';

export const placeMarker = (at: MapPoint): MapMarker => ({
  id: 'place',
  at,
  view: <LocalImage src={pinIcon} width={52} height={70} />,
});

export const hereMarker = (at: MapPoint): MapMarker => ({
  id: 'here',
  at,
  view: (
    <div style={{ marginBottom: 'calc(-24 * var(--h))' }}>
      <LocalImage src={hereIcon} width={48} height={48} />
    </div>
  ),
});
