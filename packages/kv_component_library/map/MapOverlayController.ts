import { makeAutoObservable, observableRef, observableShallow } from 'mobx';
import type { ReactNode } from 'react';

/** Coordinates in degrees (GCJ-02), as used by the platform's services and by map tiles in China. */
export interface MapPoint {
  lat: number;
  lon: number;
}

export interface MapMarker {
  /** Unique among markers of the same kind. */
  id: string;
  at: MapPoint;
  /** Text of the bubble that opens when the user taps the marker. Without it, taps do nothing. */
  title?: string;
  /**
   * Rendered once and not interactive. To change the view, replace the marker. The middle of its lower edge
   * is at the marker's point; a negative margin moves it further down.
   */
  view: ReactNode;
  /**
   * CSS colour. The marker becomes a dot of this colour if its label (the first element of the view) would be
   * covered or overlap the label of a previous marker or of a later kind. Without this, the view is always
   * shown, and no label may overlap any part of it.
   */
  dot?: string;
}

export interface MapLine {
  id: string;
  points: readonly MapPoint[];
  /** A CSS colour. */
  colour: string;
  opacity?: number;
  /** In design units. */
  width: number;
}

interface MapCircle {
  centre: MapPoint;
  /** In metres. */
  radius: number;
}

/** The visible part of the map: a centre with a zoom level, or the area around some points. */
export type MapCamera =
  | { centre: MapPoint; zoom?: number }
  /** `margin` is the space on each side in px, inside the uncovered part of the map. */
  | { points: readonly MapPoint[]; margin: number };

/**
 * State of the map on a page: its markers, lines, circle and camera. It can be filled before the map has
 * loaded, because the map draws whatever it finds here.
 */
export class MapOverlayController {
  readonly markers = new Map<string, readonly MapMarker[]>();
  lines: readonly MapLine[] = [];
  circle: MapCircle | null = null;
  camera: MapCamera | null = null;
  /** Whether the user has moved the map. */
  isTouched = false;
  /**
   * Containers of elements that pages put on top of the map. The camera and the labels avoid their content.
   */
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

  /** Replaces all markers of this kind. Kinds that were added later are drawn above earlier ones. */
  setMarkers(kind: string, markers: readonly MapMarker[]): void {
    this.markers.set(kind, markers);
  }

  setLines(lines: readonly MapLine[]): void {
    this.lines = lines;
  }

  /** Shows the circle and moves the map to it. */
  setCircleAndZoom(circle: MapCircle, margin = 100): void {
    this.circle = circle;
    const { lat, lon } = circle.centre;
    const reach = circle.radius / 110_000;
    // A degree of longitude gets shorter towards the poles.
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

  /** Use as the `ref` of an element that contains controls on top of the map. */
  cover(element: Element | null): (() => void) | undefined {
    if (!element) return undefined;
    this.covers.add(element);
    return () => this.covers.delete(element);
  }

  setCentre(centre: MapPoint, zoom?: number): void {
    this.camera = { centre, zoom };
  }
}
