import { makeAutoObservable, observableRef, observableShallow } from 'mobx';
import type { ReactNode } from 'react';

/** Degrees, as the platform's services and map tiles in China write them (GCJ-02). */
export interface MapPoint {
  lat: number;
  lon: number;
}

export interface MapMarker {
  /** Among its kind. */
  id: string;
  at: MapPoint;
  /** What a bubble tells after a tap on one of the view's parts; without it a tap does nothing. */
  title?: string;
  /**
   * Drawn once: it can't be touched, and what changes needs a new marker. The middle of its lower edge stands at the
   * point; with a negative margin it reaches below that.
   */
  view: ReactNode;
  /**
   * A colour (CSS) of the dot that stands for the marker where its label, which stands first in the view, would lie
   * behind a cover, on the label of one before it, or of a later kind. Without it, the view always stands, and no label
   * lies on any part of it.
   */
  dot?: string;
}

export interface MapLine {
  id: string;
  points: readonly MapPoint[];
  /** CSS. */
  colour: string;
  opacity?: number;
  /** Design units. */
  width: number;
}

interface MapCircle {
  centre: MapPoint;
  /** Metres. */
  radius: number;
}

/** Where the map is asked to look; what isn't a place and a zoom is an area. */
export type MapCamera =
  | { centre: MapPoint; zoom?: number }
  /** `margin` in px on each side, within what nothing covers. */
  | { points: readonly MapPoint[]; margin: number };

/**
 * What lies on the map of one page, and where it looks. It holds also before the map has loaded: the map draws what
 * it finds here, and looks where it was last asked to.
 */
export class MapOverlayController {
  readonly markers = new Map<string, readonly MapMarker[]>();
  lines: readonly MapLine[] = [];
  circle: MapCircle | null = null;
  camera: MapCamera | null = null;
  /** The user has laid hands on the map. */
  isTouched = false;
  /** They hold what pages lay on the map. What it looks at keeps clear of both, labels only of what is there. */
  readonly covers = new Set<Element>();

  constructor() {
    makeAutoObservable(
      this,
      {
        markers: observableShallow,
        covers: observableShallow,
        lines: observableRef,
        circle: observableRef,
        camera: observableRef,
      },
      { autoBind: true },
    );
  }

  /** Takes the place of all markers of this kind. Later kinds lie above earlier ones. */
  setMarkers(kind: string, markers: readonly MapMarker[]): void {
    this.markers.set(kind, markers);
  }

  setLines(lines: readonly MapLine[]): void {
    this.lines = lines;
  }

  /** Shows the square around the circle. */
  setCircleAndZoom(circle: MapCircle, margin = 100): void {
    this.circle = circle;
    const { lat, lon } = circle.centre;
    const reach = circle.radius / 110_000;
    // Degrees across are shorter, the farther from the equator.
    const across = reach / Math.cos((lat * Math.PI) / 180);
    this.zoomToSpan(
      [
        { lat: lat - reach, lon: lon - across },
        { lat: lat + reach, lon: lon + across },
      ],
      margin,
    );
  }

  zoomToSpan(points: readonly MapPoint[], margin = 100): void {
    if (points.length > 1) this.camera = { points, margin };
  }

  touch(): void {
    this.isTouched = true;
  }

  /** The `ref` of an element that holds what lies on the map. */
  cover(element: Element | null): (() => void) | undefined {
    if (!element) return undefined;
    this.covers.add(element);
    return () => this.covers.delete(element);
  }

  setCentre(centre: MapPoint, zoom?: number): void {
    this.camera = { centre, zoom };
  }
}
