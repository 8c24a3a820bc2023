import { useState } from 'react';
import { MapOverlayController } from '#kv_component_library/map/MapOverlayController.ts';
import { MapView } from '#kv_component_library/map/MapView.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import styles from './maps.module.css';

export const title = '地图';

const centre = { lat: 34.2, lon: 108.95 };

/** Squares, so that the ground is there without a map service. */
const tiles = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256"><path d="M0 0h256v256H0z" fill="#eef1f6"/><path d="M0 90h256M140 0v256" stroke="#fff" stroke-width="8"/></svg>',
)}`;

export default function Maps() {
  const route = useRoute();
  const [overlay] = useState(() => route.make(manyPrices));
  return (
    <>
      <MapView overlay={overlay} tiles={tiles} className={styles.map} />
      <MapView overlay={overlay} tiles={tiles} canZoom={false} className={styles.map} />
    </>
  );
}

/** More than there is room for. */
function manyPrices(): MapOverlayController {
  const overlay = new MapOverlayController();
  const sites = Array.from({ length: 500 }, (_, i) => {
    const [turn, distance] = [i * 2.4, 0.25 * Math.sqrt(i / 500)];
    return {
      id: String(i),
      at: { lat: centre.lat + distance * Math.sin(turn), lon: centre.lon + distance * Math.cos(turn) },
      title: `第${i}加油站`,
      dot: 'var(--primary)',
      view: <span className={styles.price}>¥{(6.5 + (i % 100) / 100).toFixed(2)}</span>,
    };
  });
  overlay.setMarkers('sites', sites);
  overlay.setMarkers('own', [
    { id: 'own', at: centre, view: <span className={styles.price}>本站 ¥6.88</span> },
  ]);
  overlay.setLines([
    { id: 'line', points: sites.slice(0, 9).map(({ at }) => at), colour: 'var(--primary)', width: 10 },
  ]);
  overlay.setCircleAndZoom({ centre, radius: 30_000 }, 60);
  return overlay;
}
