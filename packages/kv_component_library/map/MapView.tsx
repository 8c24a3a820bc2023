import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { failures } from '#kv_component_library/state/failures.ts';
import type { LeafletMap } from './LeafletMap.ts';
import type { MapOverlayController, MapPoint } from './MapOverlayController.ts';
import styles from './MapView.module.css';

interface MapViewProps {
  /** The content of the map and its camera. The map stays empty until a camera is set. */
  overlay: MapOverlayController;
  /** URL of the tiles with {z}, {x} and {y}. */
  tiles: string;
  /** Used if the camera doesn't define a zoom level. */
  zoom?: number;
  /**
   * If false, the map is part of a scrolling page: vertical swipes scroll the page, horizontal ones move the
   * map.
   */
  canZoom?: boolean;
  onTap?: (point: MapPoint) => void;
  className?: string;
}

/** A map with the content of its overlay. */
export const MapView = observer(function MapView(props: MapViewProps) {
  const { overlay, tiles, zoom = 12, canZoom = true, onTap, className = '' } = props;
  const box = useRef<HTMLDivElement>(null);
  const [fault, setFault] = useState<unknown>();
  const [map, setMap] = useState<LeafletMap>();
  const tap = useEffectEvent((point: MapPoint) => onTap?.(point));
  const hasTap = onTap !== undefined;

  useEffect(() => {
    const use = new Lifetime();
    const loading = import('./LeafletMap.ts').catch((error) => void setFault(error));
    const show = async () => {
      const code = await loading;
      if (!code || !box.current || use.isDisposed) return;
      const options = { tiles, zoom, canZoom, onTap: hasTap ? (point: MapPoint) => tap(point) : undefined };
      const made = new code.LeafletMap(box.current, overlay, options);
      use.onDispose(() => made.remove());
      // Synchronously, because the new map needs the markers' views in the same frame.
      flushSync(() => setMap(made));
    };
    // Let the page render first.
    const frame = requestAnimationFrame(() => use.after(0, show));
    use.onDispose(() => cancelAnimationFrame(frame));
    return () => use.dispose();
  }, [overlay, tiles, zoom, canZoom, hasTap]);

  const retry = () => (fault ? appNavigator.onMissingPage('地图', fault) : failures.retry());
  return (
    <section aria-label="地图" className={`${styles.map} ${className}`}>
      <div ref={box} className={`${styles.ground} ${canZoom ? '' : styles.inPage}`} />
      {map && <MarkerViews map={map} />}
      {(fault || map?.ground.isIncomplete) && (
        <button type="button" className={styles.failed} onClick={retry}>
          地图加载失败，点击重试
        </button>
      )}
    </section>
  );
});

/**
 * Renders new markers once, off-screen, so that the map can copy their HTML. A portal for each marker would
 * take seconds.
 */
const MarkerViews = observer(function MarkerViews({ map }: { map: LeafletMap }) {
  const box = useRef<HTMLDivElement>(null);
  const { undrawnPins } = map;
  useLayoutEffect(() => {
    if (box.current && undrawnPins.length) map.copyDrawnViews(undrawnPins, box.current.children);
  }, [map, undrawnPins]);
  return (
    <div ref={box} className={styles.views}>
      {undrawnPins.map(({ key, marker }) => (
        <div key={key}>{marker.view}</div>
      ))}
    </div>
  );
});
