/*
 * Fills two maps through `MapOverlayController` objects: a large set of price labels with a
 * circle, and a short line with a fixed centre. Markers, lines and positions are set on a
 * controller before its `MapView` first renders. Both views take their tiles from the shared
 * settings.
 */
import { useState } from 'react';
import { settings } from '#common/settings.ts';
import { MapOverlayController } from '#kv_component_library/map/MapOverlayController.ts';
import { MapView } from '#kv_component_library/map/MapView.tsx';
import styles from './maps.module.css';

export const title = '地图';

const centre = { lat: 34.2, lon: 108.95 };

const label = (text: string) => (
  <div>
    <span className={styles.label}>{text}</span>
  </div>
);
const ownSite = [{ id: 'own', at: centre, view: label('本站 ¥6.88') }];
/**
 * Spreads 500 sites in a spiral around the centre. Steps of 2.4 radians are close to the golden
 * angle, and the square root keeps the density even: site 125 lies 0.25 * √0.25 = 0.125 degrees
 * out. Prices run from 6.50 to 7.49 and repeat after 100 sites.
 */
const sites = Array.from({ length: 500 }, (_, i) => {
  const [turn, distance] = [i * 2.4, 0.25 * Math.sqrt(i / 500)];
  return {
    id: String(i),
    at: { lat: centre.lat + distance * Math.sin(turn), lon: centre.lon + distance * Math.cos(turn) },
    title: `第${i}加油站`,
    dot: 'var(--primary)',
    view: label(`¥${(6.5 + (i % 100) / 100).toFixed(2)}`),
  };
});

/** A map with more labels than fit, and a map inside a scrolling page. */
export default function Maps() {
  // The initializer function runs at mounting, so later renderings keep the same controller
  // instead of building all markers again.
  const [full] = useState(() => {
    const overlay = new MapOverlayController();
    overlay.setMarkers('sites', sites);
    overlay.setMarkers('own', ownSite);
    overlay.setCircleAndZoom({ centre, radius: 30_000 }, 40);
    return overlay;
  });
  const [small] = useState(() => {
    const overlay = new MapOverlayController();
    overlay.setMarkers('own', ownSite);
    // The line joins the first nine sites, starting at the centre itself because site 0 has
    // distance 0.
    const way = sites.slice(0, 9).map(({ at }) => at);
    overlay.setLines([{ id: 'way', points: way, colour: 'var(--primary)', width: 10 }]);
    overlay.setCentre(centre);
    return overlay;
  });
  return (
    <>
      <MapView overlay={full} tiles={settings.mapTiles} className={styles.map} />
      <MapView overlay={small} tiles={settings.mapTiles} canZoom={false} className={styles.map} />
    </>
  );
}
