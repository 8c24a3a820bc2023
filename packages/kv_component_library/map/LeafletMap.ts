import * as L from 'leaflet';
import { autorun, makeAutoObservable } from 'mobx';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { findRoom } from './findRoom.ts';
import type { MapCamera, MapMarker, MapOverlayController, MapPoint } from './MapOverlayController.ts';
import styles from './MapView.module.css';
import { TileGround } from './TileGround.ts';

interface MapOptions {
  /** An address with {z}, {x} and {y}. */
  tiles: string;
  zoom: number;
  canZoom: boolean;
  onTap?: (point: MapPoint) => void;
}

/** A marker on the map. */
interface Pin {
  key: string;
  marker: MapMarker;
  /** Here its view is drawn. */
  box: HTMLElement;
  view: L.Marker;
  dot?: L.CircleMarker;
  /** Of the view, in px. */
  width: number;
  height: number;
}

/** How far a finger may miss a dot, in px. */
const slack = 20;

/** Draws with Leaflet what an overlay holds, and keeps to it. */
export class LeafletMap {
  readonly ground: TileGround;
  readonly #overlay: MapOverlayController;
  readonly #options: MapOptions;
  readonly #map: L.Map;
  /** Where views are measured. */
  readonly #scales: HTMLElement;
  readonly #shapes = L.layerGroup();
  readonly #dots = L.svg({ pane: 'shadowPane', padding: 0.5 });
  readonly #bubble = L.popup({ closeButton: false, className: styles.bubble });
  readonly #lifetime = new Lifetime();
  readonly #pins = new WeakMap<MapMarker, Pin>();
  /** The views and dots that lie on the map. */
  #shown = new Set<L.Layer>();
  /** What the map was last asked to look at, and does. */
  #camera: MapCamera | null = null;

  constructor(box: HTMLElement, overlay: MapOverlayController, options: MapOptions) {
    makeAutoObservable(this, { ground: false }, { autoBind: true });
    this.#overlay = overlay;
    this.#options = options;
    const { canZoom, onTap, tiles } = options;
    this.#map = L.map(box, {
      attributionControl: false,
      zoomControl: false,
      zoomSnap: 0.5,
      minZoom: 4,
      maxZoom: 18,
      renderer: L.svg({ padding: 0.5 }),
      touchZoom: canZoom,
      scrollWheelZoom: canZoom,
      // Where a tap means something, a second one comes too late to zoom.
      doubleClickZoom: canZoom && !onTap,
      keyboard: canZoom,
      boxZoom: false,
      closePopupOnClick: false,
    });
    this.#map.on('moveend', this.arrange).on('click', this.tap);
    this.#scales = L.DomUtil.create('div', styles.scales, box);
    this.ground = new TileGround(this.#map, tiles);
    this.#shapes.addTo(this.#map);

    const resizing = new ResizeObserver(this.resize);
    resizing.observe(box);
    this.#lifetime.add(() => resizing.disconnect());
    this.#lifetime.add(autorun(this.look));
    this.#lifetime.add(autorun(this.drawShapes));
  }

  remove(): void {
    this.#lifetime.end();
    this.#map.remove();
  }

  get pins(): readonly Pin[] {
    return [...this.#overlay.markers].flatMap(([kind, markers], level) =>
      markers.map((marker) => this.#pinOf(marker, kind, level)),
    );
  }

  #pinOf(marker: MapMarker, kind: string, level: number): Pin {
    const made = this.#pins.get(marker);
    if (made) return made;
    const { at, anchor, title, dot } = marker;
    const box = L.DomUtil.create('div', styles.view);
    box.style.translate = `${-100 * anchor[0]}% ${-100 * anchor[1]}%`;
    const pin: Pin = {
      key: `${kind} ${marker.id}`,
      marker,
      box,
      view: L.marker(latLng(at), {
        icon: L.divIcon({ html: box, className: '', iconSize: undefined }),
        interactive: title !== undefined,
        keyboard: false,
        zIndexOffset: level * 10_000,
      }),
      dot:
        dot === undefined
          ? undefined
          : L.circleMarker(latLng(at), {
              renderer: this.#dots,
              interactive: false,
              radius: 5,
              weight: 1.5,
              color: 'white',
              fillColor: dot,
              fillOpacity: 1,
            }),
      width: 0,
      height: 0,
    };
    pin.view.on('click', () => this.#tell(pin, pin.height * anchor[1]));
    this.#pins.set(marker, pin);
    return pin;
  }

  /** Gives each marker in sight its view, or its dot where there is no room. */
  arrange(): void {
    if (!this.#camera) return;
    this.#measure(this.pins.filter(({ width }) => !width));
    const labels = this.pins.map((pin) => {
      const { marker, width, height } = pin;
      const { x, y } = this.#map.project(latLng(marker.at));
      const [left, top] = [x - width * marker.anchor[0], y - height * marker.anchor[1]];
      return { pin, left, top, width, height, isFixed: !pin.dot };
    });
    const standing = findRoom(labels);
    const sight = this.#map.getBounds().pad(0.5);
    const shown = new Set<L.Layer>();
    for (const label of labels) {
      const { view, dot } = label.pin;
      if (sight.contains(view.getLatLng())) shown.add(standing.has(label) || !dot ? view : dot);
    }
    for (const layer of this.#shown) if (!shown.has(layer)) layer.remove();
    for (const layer of shown) layer.addTo(this.#map);
    this.#shown = shown;
  }

  #measure(pins: readonly Pin[]): void {
    this.#scales.append(...pins.map(({ box }) => box));
    for (const pin of pins) [pin.width, pin.height] = [pin.box.offsetWidth, pin.box.offsetHeight];
    this.#scales.replaceChildren();
  }

  /** The map looks where it was last asked to, once it has a size. */
  look(): void {
    const { camera } = this.#overlay;
    const { x, y } = this.#map.getSize();
    if (!camera || camera === this.#camera || !x || !y) return;
    if ('points' in camera) {
      const margin = Math.min(camera.margin, x / 4, y / 4);
      this.#map.fitBounds(L.latLngBounds(camera.points.map(latLng)), { padding: [margin, margin] });
    } else {
      const zoom = camera.zoom ?? (this.#camera ? this.#map.getZoom() : this.#options.zoom);
      this.#map.setView(latLng(camera.centre), zoom);
    }
    this.#camera = camera;
  }

  resize(): void {
    this.#map.invalidateSize();
    this.look();
  }

  drawShapes(): void {
    const { circle, lines } = this.#overlay;
    this.#shapes.clearLayers();
    if (circle) {
      const { centre, radius } = circle;
      const look = {
        color: 'var(--button)',
        weight: 5,
        opacity: 0.15,
        fillOpacity: 0.15,
        interactive: false,
      };
      L.circle(latLng(centre), { radius, ...look }).addTo(this.#shapes);
    }
    const unit = Number.parseFloat(getComputedStyle(this.#scales).getPropertyValue('--w'));
    for (const { points, colour, opacity = 1, width } of lines) {
      const look = { color: colour, opacity, weight: width * unit, interactive: false };
      L.polyline(points.map(latLng), look).addTo(this.#shapes);
    }
  }

  tap({ latlng, containerPoint }: L.LeafletMouseEvent): void {
    const distance = ({ view }: Pin) =>
      this.#map.latLngToContainerPoint(view.getLatLng()).distanceTo(containerPoint);
    const [dot] = this.pins
      .filter((pin) => pin.marker.title && pin.dot && this.#shown.has(pin.dot) && distance(pin) < slack)
      .sort((a, b) => distance(a) - distance(b));
    if (dot) this.#tell(dot, 0);
    else if (this.#bubble.isOpen()) this.#bubble.close();
    else this.#options.onTap?.({ lat: latlng.lat, lon: latlng.lng });
  }

  /** `height`: how far above its point the marker reaches, in px. */
  #tell({ marker }: Pin, height: number): void {
    const title = L.DomUtil.create('span');
    title.textContent = marker.title ?? '';
    this.#bubble.options.offset = [0, -height];
    this.#bubble.setLatLng(latLng(marker.at)).setContent(title).openOn(this.#map);
  }
}

const latLng = ({ lat, lon }: MapPoint) => L.latLng(lat, lon);
