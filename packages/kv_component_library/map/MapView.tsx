import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { failures } from '#kv_component_library/state/failures.ts';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
import type { LeafletMap } from './LeafletMap.ts';
import type { MapOverlayController, MapPoint } from './MapOverlayController.ts';
import styles from './MapView.module.css';

interface MapViewProps {
  /** What lies on the map, and where it looks. It stays empty until it has been asked to look somewhere. */
  overlay: MapOverlayController;
  /** The address of the tiles, with {z}, {x} and {y}. */
  tiles: string;
  /** For a camera that names none. */
  zoom?: number;
  /**
   * Without, the map is part of a page that scrolls: a finger that begins up or down moves the page, one that begins
   * sideways the map.
   */
  canZoom?: boolean;
  onTap?: (point: MapPoint) => void;
  className?: string;
}

const loadCode = async () => ({ ok: true as const, data: (await import('./LeafletMap.ts')).LeafletMap });

/** A map with what its overlay holds. */
export const MapView = observer(function MapView(props: MapViewProps) {
  const { overlay, tiles, zoom = 12, canZoom = true, onTap, className = '' } = props;
  const route = useRoute();
  const box = useRef<HTMLDivElement>(null);
  const [code] = useState(() => route.make(() => new Loaded(loadCode)));
  const [map, setMap] = useState<LeafletMap>();
  const tap = useEffectEvent((point: MapPoint) => onTap?.(point));
  const hasTap = onTap !== undefined;

  // The page comes first.
  useEffect(() => {
    const frame = requestAnimationFrame(() => route.after(0, code.load));
    return () => cancelAnimationFrame(frame);
  }, [route, code]);

  const { data: Drawing } = code;
  useEffect(() => {
    if (!Drawing || !box.current) return;
    const options = { tiles, zoom, canZoom, onTap: hasTap ? (point: MapPoint) => tap(point) : undefined };
    const made = new Drawing(box.current, overlay, options);
    setMap(made);
    return () => made.remove();
  }, [Drawing, overlay, tiles, zoom, canZoom, hasTap]);

  const isFailed = map ? map.ground.isIncomplete : code.state === 'failed';
  return (
    <section aria-label="地图" className={`${styles.map} ${className}`}>
      <div ref={box} className={`${styles.ground} ${canZoom ? '' : styles.inPage}`} />
      {map && <Markers map={map} />}
      {isFailed && (
        <button type="button" className={styles.failed} onClick={failures.retry}>
          地图加载失败，点击重试
        </button>
      )}
    </section>
  );
});

const Markers = observer(function Markers({ map }: { map: LeafletMap }) {
  // Which of them stand depends on their sizes.
  useLayoutEffect(map.arrange);
  return map.pins.map(({ key, marker, box }) => createPortal(marker.view, box, key));
});
