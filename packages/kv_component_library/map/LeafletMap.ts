import * as L from 'leaflet';
import { autorun, makeAutoObservable, observableRef, reaction } from 'mobx';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { type Area, findCoveredEnds, findVisibleLabels } from './findVisibleLabels.ts';
import { letPageScroll } from './letPageScroll.ts';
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
  /** Holds the view. */
  box: HTMLElement;
  view: L.Marker;
  dot?: L.CircleMarker;
  /**
   * Where its label lies, or each part of a view that always stands, the uppermost first: from the point on, in px.
   * Unknown before it is drawn.
   */
  parts?: readonly Area[];
}

/** How far a finger may miss a dot, in px. */
const tapTolerance = 20;

const emptyArea = { left: 0, top: 0, width: 0, height: 0 };
const noPins: readonly Pin[] = [];

/** Draws with Leaflet what an overlay holds, and keeps to it. */
export class LeafletMap {
  readonly ground: TileGround;
  readonly #overlay: MapOverlayController;
  readonly #options: MapOptions;
  readonly #map: L.Map;
  readonly #shapes = L.layerGroup();
  readonly #dots = L.svg({ pane: 'shadowPane', padding: 0.5 });
  readonly #bubble = L.popup({ closeButton: false, className: styles.bubble });
  readonly #lifetime = new Lifetime();
  readonly #pins = new WeakMap<MapMarker, Pin>();
  /** Markers whose views are wanted next, and nobody has drawn yet. */
  undrawnPins = noPins;
  /** The views and dots that lie on the map. */
  #shown = new Set<L.Layer>();
  /** What the map was last asked to look at, and does. */
  #camera: MapCamera | null = null;
  /** How far below the map's middle that stands, in px: in the middle of what nothing covers. */
  #offsetY = 0;
  /** Whether a finger is on the map. */
  #isTouched = false;

  constructor(box: HTMLElement, overlay: MapOverlayController, options: MapOptions) {
    makeAutoObservable(this, { ground: false, undrawnPins: observableRef }, { autoBind: true });
    this.#overlay = overlay;
    this.#options = options;
    const { canZoom, onTap, tiles } = options;
    this.#map = L.map(box, {
      attributionControl: false,
      zoomControl: false,
      zoomSnap: 0,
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
    this.#map.on('moveend', this.applyCamera).on('moveend', this.updateLabels).on('click', this.tap);
    box.addEventListener('pointerdown', overlay.touch);
    this.#watchTouches(box);
    if (!canZoom) letPageScroll(this.#map);
    this.ground = new TileGround(this.#map, tiles);
    this.#shapes.addTo(this.#map);

    this.#watchSizes(box);
    this.#lifetime.onDispose(autorun(() => this.applyCamera()));
    // Answers of several services can come before the next frame.
    const scheduler = requestAnimationFrame;
    this.#lifetime.onDispose(autorun(() => this.drawShapes(), { scheduler }));
    this.#lifetime.onDispose(
      reaction(() => this.pins, this.updateLabels, { fireImmediately: true, scheduler }),
    );
  }

  /** Tracks whether a finger is on the map. */
  #watchTouches(box: HTMLElement): void {
    // For 250 ms after a pinch Leaflet waits for the end of a zoom, and takes no touch: the next finger is that end.
    const zoomEnd = new TransitionEvent(L.DomUtil.TRANSITION_END, { propertyName: 'transform' });
    const endZoom = () => box.querySelector('.leaflet-proxy')?.dispatchEvent(zoomEnd);
    box.addEventListener('pointerdown', endZoom, { capture: true });
    const release = ({ touches }: TouchEvent) => {
      this.#isTouched = [...touches].some(({ target }) => box.contains(target as Node));
      this.updateLabels();
    };
    const hold = ({ target }: TouchEvent) => {
      this.#isTouched = true;
      // Listens on the touched element: if that is removed, as a closed bubble is, the map doesn't get the touch's end.
      for (const type of ['touchend', 'touchcancel'] as const) {
        (target as HTMLElement).addEventListener(type, release);
      }
    };
    box.addEventListener('touchstart', hold, { capture: true, passive: true });
  }

  /** Observes the size of the map, and of the elements that cover parts of it. */
  #watchSizes(box: HTMLElement): void {
    const resizeObserver = new ResizeObserver(this.resize);
    resizeObserver.observe(box);
    this.#lifetime.onDispose(() => resizeObserver.disconnect());
    // What a cover holds comes, unfolds and goes, while its own size may stay.
    const watch = () => {
      for (const covering of this.#coveringElements) resizeObserver.observe(covering);
    };
    const childObserver = new MutationObserver(watch);
    this.#lifetime.onDispose(() => childObserver.disconnect());
    this.#lifetime.onDispose(
      autorun(() => {
        for (const cover of this.#overlay.covers) childObserver.observe(cover, { childList: true });
        watch();
      }),
    );
  }

  remove(): void {
    this.#lifetime.dispose();
    this.#map.remove();
  }

  /** From the uppermost kind down. */
  get pins(): readonly Pin[] {
    return [...this.#overlay.markers]
      .map(([kind, markers], level) => markers.map((marker) => this.#pinOf(marker, kind, level)))
      .reverse()
      .flat();
  }

  #pinOf(marker: MapMarker, kind: string, level: number): Pin {
    const made = this.#pins.get(marker);
    if (made) return made;
    const { at, title, dot } = marker;
    const box = L.DomUtil.create('div', styles.view);
    const pin: Pin = {
      key: `${kind} ${marker.id}`,
      marker,
      box,
      view: L.marker(latLng(at), {
        icon: L.divIcon({ html: box, className: '', iconSize: undefined }),
        interactive: Boolean(title),
        keyboard: false,
        // What always stands lies above what may reach over its rim.
        zIndexOffset: level * 10_000 + (dot ? 0 : 5000),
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
    };
    pin.view.on('click', () => this.#showTitle(marker, pin.parts?.[0]?.top));
    this.#pins.set(marker, pin);
    return pin;
  }

  /** Each of the elements holds the view of one of the markers. */
  copyDrawnViews(pins: readonly Pin[], drawn: HTMLCollection): void {
    for (const [i, pin] of pins.entries()) {
      const holder = drawn[i] as Element;
      const view = holder.firstElementChild ?? holder;
      const point = holder.getBoundingClientRect();
      const parts = view.children.length ? [...view.children] : [view];
      pin.parts = (pin.dot ? parts.slice(0, 1) : parts).map((part) => {
        const { left, top, width, height } = part.getBoundingClientRect();
        return { left: left - (point.left + point.right) / 2, top: top - point.bottom, width, height };
      });
      pin.box.replaceChildren(view.cloneNode(true));
    }
    this.avoidCovers();
  }

  /** Gives each marker in sight its view, or its dot where its label would lie on another one or under a cover. */
  updateLabels(): void {
    // Leaflet misses the end of a touch whose element has been removed, and the map jumps at the next touch.
    if (!this.#camera || this.#isTouched) return;
    const visibleArea = this.#map.getBounds().pad(0.5);
    const labels = this.pins
      .filter(({ view, dot }) => !dot || visibleArea.contains(view.getLatLng()))
      .map((pin) => {
        const { x, y } = this.#map.latLngToContainerPoint(pin.view.getLatLng());
        const onMap = (area: Area) => ({ ...area, left: x + area.left, top: y + area.top });
        return {
          pin,
          // Where the point of a marker has no room, nor has its label: that needn't be drawn.
          parts: (pin.parts ?? [emptyArea]).map(onMap),
          // Without its place, a price would pass for one of the site that hides that; who can zoom in gets them apart.
          place: this.#options.canZoom ? undefined : onMap(emptyArea),
          isFixed: !pin.dot,
        };
      });
    const visible = findVisibleLabels(labels, this.#areasOf(this.#coveringElements));
    const undrawnPins = [...visible].map(({ pin }) => pin).filter(({ parts }) => !parts);
    this.undrawnPins = undrawnPins.length ? undrawnPins : noPins;
    // What stands now does so until they are there, in the same frame.
    if (undrawnPins.length) return;

    const shown = new Set<L.Layer>();
    for (const label of labels) {
      const { view, dot } = label.pin;
      shown.add(visible.has(label) || !dot ? view : dot);
    }
    for (const layer of this.#shown) if (!shown.has(layer)) layer.remove();
    for (const layer of shown) layer.addTo(this.#map);
    this.#shown = shown;
  }

  /** What the covers hold now. */
  get #coveringElements(): Element[] {
    return [...this.#overlay.covers].flatMap(({ children }) => [...children]);
  }

  get #coveredEnds() {
    const areas = this.#areasOf([...this.#overlay.covers, ...this.#coveringElements]);
    return findCoveredEnds(this.#map.getSize(), areas);
  }

  #areasOf(elements: Iterable<Element>): Area[] {
    const map = this.#map.getContainer().getBoundingClientRect();
    return [...elements].map((element) => {
      const { left, top, width, height } = element.getBoundingClientRect();
      return { left: left - map.left, top: top - map.top, width, height };
    });
  }

  /** The map looks where it was last asked to, once it has a size and stands still. */
  applyCamera(): void {
    const { camera } = this.#overlay;
    const { x, y } = this.#map.getSize();
    if (!camera || camera === this.#camera || !x || !y) return;
    // In the middle of a zoom Leaflet drops what it is asked for.
    if (this.#map.getPane('mapPane')?.classList.contains('leaflet-zoom-anim')) return;
    const { zoom = this.#camera ? this.#map.getZoom() : this.#options.zoom, centre } =
      'points' in camera ? this.#fitPoints(camera) : camera;
    this.#camera = camera;
    this.#bubble.close();
    this.#offsetY = this.#findOffsetY();
    const middle = this.#map.project(latLng(centre), zoom).subtract([0, this.#offsetY]);
    this.#map.setView(this.#map.unproject(middle, zoom), zoom);
  }

  #fitPoints({ points, margin }: Extract<MapCamera, { points: unknown }>) {
    const size = this.#map.getSize();
    const { x, y } = size;
    // An area is drawn in one size, whatever has unfolded over it.
    const { above, below } = findCoveredEnds(size, this.#areasOf(this.#overlay.covers));
    // On low phones it reaches under what lies there: else no price has room beside the site's own.
    const freeHeight = Math.max(y - above - below, Math.min(x / 2, y));
    const inset = 2 * Math.min(margin, x / 4, freeHeight / 4);
    const bounds = L.latLngBounds(points.map(latLng));
    const { lat, lng: lon } = bounds.getCenter();
    return {
      centre: { lat, lon },
      zoom: this.#map.getBoundsZoom(bounds, false, L.point(inset, y - freeHeight + inset)),
    };
  }

  #findOffsetY(): number {
    const { above, below } = this.#coveredEnds;
    // Views reach up from their points: those that always stand want to be seen whole.
    const reaches = this.pins.map(({ dot, parts }) => (dot ? 0 : -(parts?.[0]?.top ?? 0)));
    const highest = above + Math.max(0, ...reaches) - this.#map.getSize().y / 2;
    return Math.round(Math.max((above - below) / 2, highest));
  }

  /** What the map looks at moves out of the way of what unfolds over it. */
  avoidCovers(): void {
    if (!this.#camera) return;
    const before = this.#offsetY;
    this.#offsetY = this.#findOffsetY();
    // Leaflet draws all lines anew also where it moves by nothing.
    if (this.#offsetY === before) this.updateLabels();
    else {
      this.#bubble.close();
      this.#map.panBy([0, before - this.#offsetY], { animate: false });
    }
  }

  resize(): void {
    this.#map.invalidateSize();
    this.applyCamera();
    this.avoidCovers();
  }

  drawShapes(): void {
    const { circle, lines } = this.#overlay;
    this.#shapes.clearLayers();
    if (circle) {
      const { centre, radius } = circle;
      const style = {
        color: 'var(--button)',
        weight: 5,
        opacity: 0.15,
        fillOpacity: 0.15,
        interactive: false,
      };
      L.circle(latLng(centre), { radius, ...style }).addTo(this.#shapes);
    }
    const unit = Number.parseFloat(getComputedStyle(this.#map.getContainer()).getPropertyValue('--w'));
    // Lines of one look are one shape: on a road that they share they don't darken each other.
    const shapes = new Map<string, L.LatLng[][]>();
    for (const { points, colour, opacity = 1, width } of lines) {
      const style = JSON.stringify({ color: colour, opacity, weight: width * unit });
      shapes.set(style, [...(shapes.get(style) ?? []), points.map(latLng)]);
    }
    for (const [style, ways] of shapes) {
      L.polyline(ways, { ...JSON.parse(style), interactive: false }).addTo(this.#shapes);
    }
  }

  tap({ latlng, containerPoint }: L.LeafletMouseEvent): void {
    const distance = ({ view }: Pin) =>
      this.#map.latLngToContainerPoint(view.getLatLng()).distanceTo(containerPoint);
    const [dot] = this.pins
      .filter(
        (pin) => pin.marker.title && pin.dot && this.#shown.has(pin.dot) && distance(pin) < tapTolerance,
      )
      .sort((a, b) => distance(a) - distance(b));
    const isTitleOpen = this.#isTitleOpen;
    this.#bubble.close();
    if (dot) this.#showTitle(dot.marker);
    else if (!isTitleOpen) this.#options.onTap?.({ lat: latlng.lat, lon: latlng.lng });
  }

  /** The bubble is in sight: it may have been pushed out of the map, or under a cover. */
  get #isTitleOpen(): boolean {
    const bubble = this.#bubble.isOpen() && this.#bubble.getElement();
    if (!bubble) return false;
    const { left, top, width, height } = bubble.getBoundingClientRect();
    return bubble.contains(document.elementFromPoint(left + width / 2, top + height / 2));
  }

  /** `top`: how far from its point the marker's upper edge lies, in px. */
  #showTitle({ at, title = '' }: MapMarker, top = 0): void {
    const content = L.DomUtil.create('span');
    content.textContent = title;
    const { above, below } = this.#coveredEnds;
    Object.assign(this.#bubble.options, {
      offset: [0, top],
      autoPanPaddingTopLeft: [5, above + 5],
      autoPanPaddingBottomRight: [5, below + 5],
    });
    this.#bubble.setLatLng(latLng(at)).setContent(content).openOn(this.#map);
  }
}

/** Beyond its edges the map would never finish drawing. */
const latLng = ({ lat, lon }: MapPoint) => L.latLng(within(lat, 85), within(lon, 180));

const within = (degrees: number, limit: number) => Math.max(-limit, Math.min(degrees, limit));
