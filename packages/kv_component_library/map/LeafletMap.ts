import * as L from 'leaflet';
import { autorun, makeAutoObservable, observableRef, reaction } from 'mobx';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { type Area, findCoveredEnds, findVisibleLabels } from './findVisibleLabels.ts';
import { letPageScroll } from './letPageScroll.ts';
import type { MapCamera, MapMarker, MapOverlayController, MapPoint } from './MapOverlayController.ts';
import styles from './MapView.module.css';
import { TileGround } from './TileGround.ts';

interface MapOptions {
  /** URL with {z}, {x} and {y}. */
  tiles: string;
  zoom: number;
  canZoom: boolean;
  onTap?: (point: MapPoint) => void;
}

interface Pin {
  key: string;
  marker: MapMarker;
  /** Contains the marker's rendered view. */
  box: HTMLElement;
  view: L.Marker;
  dot?: L.CircleMarker;
  /**
   * Areas of the marker's label or, if the marker has no dot, of each part of its view, from top to bottom.
   * In px relative to the marker's point. Undefined until the view was rendered.
   */
  parts?: readonly Area[];
}

/** How far a tap may miss a dot, in px. */
const tapTolerance = 20;

const emptyArea = { left: 0, top: 0, width: 0, height: 0 };
const noPins: readonly Pin[] = [];

/** Draws the content of a `MapOverlayController` with Leaflet, and updates it when the content changes. */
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
  /** Markers whose views have to be rendered next. */
  undrawnPins = noPins;
  /** The views and dots that are on the map. */
  #shown = new Set<L.Layer>();
  /** The latest requested camera that was applied. */
  #camera: MapCamera | null = null;
  /**
   * How far the camera's centre is below the centre of the map, in px, so that it is in the middle of the
   * uncovered part.
   */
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
      // If taps have a meaning, a double tap can't zoom: its second tap comes too late.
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
    // Responses of several services may arrive before the next frame.
    const scheduler = requestAnimationFrame;
    this.#lifetime.onDispose(autorun(() => this.drawShapes(), { scheduler }));
    this.#lifetime.onDispose(
      reaction(() => this.pins, this.updateLabels, { fireImmediately: true, scheduler }),
    );
  }

  /** Tracks whether a finger is on the map. */
  #watchTouches(box: HTMLElement): void {
    // For 250 ms after a pinch, Leaflet waits for the zoom animation and ignores touches. This ends the wait
    // at the next touch.
    const zoomEnd = new TransitionEvent(L.DomUtil.TRANSITION_END, { propertyName: 'transform' });
    const endZoom = () => box.querySelector('.leaflet-proxy')?.dispatchEvent(zoomEnd);
    box.addEventListener('pointerdown', endZoom, { capture: true });
    const release = ({ touches }: TouchEvent) => {
      if (this.#lifetime.isDisposed) return;
      this.#isTouched = [...touches].some(({ target }) => box.contains(target as Node));
      this.updateLabels();
    };
    const hold = ({ target }: TouchEvent) => {
      this.#isTouched = true;
      // Listen on the touched element. If that is removed during the touch, as a closed bubble is, the map
      // doesn't receive the end of the touch.
      for (const type of ['touchend', 'touchcancel'] as const) {
        (target as HTMLElement).addEventListener(type, release);
      }
    };
    box.addEventListener('touchstart', hold, { capture: true, passive: true });
  }

  /** Observes the size of the map and of the elements that cover parts of it. */
  #watchSizes(box: HTMLElement): void {
    const resizeObserver = new ResizeObserver(this.resize);
    resizeObserver.observe(box);
    this.#lifetime.onDispose(() => resizeObserver.disconnect());
    // The content of a cover can be added, expanded and removed while the cover's own size stays the same.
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

  /** All markers, those of the topmost kind first. */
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
        // Markers without a dot always show their view, so they are above labels that may overlap their
        // edges.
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

  /** Copies the rendered views into their markers. The elements are in the order of `pins`. */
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

  /**
   * Shows each visible marker with its label, or as a dot if the label would overlap another one or be
   * covered.
   */
  updateLabels(): void {
    // Wait while the map is touched: Leaflet misses the end of a touch if its element was removed, and the
    // map would jump at the next touch.
    if (!this.#camera || this.#isTouched) return;
    const visibleArea = this.#map.getBounds().pad(0.5);
    const labels = this.pins
      .filter(({ view, dot }) => !dot || visibleArea.contains(view.getLatLng()))
      .map((pin) => {
        const { x, y } = this.#map.latLngToContainerPoint(pin.view.getLatLng());
        const onMap = (area: Area) => ({ ...area, left: x + area.left, top: y + area.top });
        return {
          pin,
          // A view that wasn't rendered yet has no size. If even the marker's point is covered, the label
          // needn't be rendered.
          parts: (pin.parts ?? [emptyArea]).map(onMap),
          // Without zoom, hide labels whose points are covered by the site's own marker, because their prices
          // would look like those of the site. With zoom, users can zoom in to tell them apart.
          place: this.#options.canZoom ? undefined : onMap(emptyArea),
          isFixed: !pin.dot,
        };
      });
    const visible = findVisibleLabels(labels, this.#areasOf(this.#coveringElements));
    const undrawnPins = [...visible].map(({ pin }) => pin).filter(({ parts }) => !parts);
    this.undrawnPins = undrawnPins.length ? undrawnPins : noPins;
    // The current labels stay until the new ones are rendered, which happens in the same frame.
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

  /** The current content of the covers. */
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

  /** Moves the map to the latest requested camera, as soon as the map has a size and isn't being zoomed. */
  applyCamera(): void {
    const { camera } = this.#overlay;
    const { x, y } = this.#map.getSize();
    if (!camera || camera === this.#camera || !x || !y) return;
    // Leaflet ignores new positions during a zoom.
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
    // The zoom depends on the size of the containers, not of their content, so that an area has the same
    // scale whatever is expanded over it.
    const { above, below } = findCoveredEnds(size, this.#areasOf(this.#overlay.covers));
    // On low screens, the area extends below the covers, because otherwise there is no space for prices next
    // to the site's own marker.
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
    // Views extend upwards from their points. Those that are always shown should be completely visible.
    const reaches = this.pins.map(({ dot, parts }) => (dot ? 0 : -(parts?.[0]?.top ?? 0)));
    const highest = above + Math.max(0, ...reaches) - this.#map.getSize().y / 2;
    return Math.round(Math.max((above - below) / 2, highest));
  }

  /** Moves the map when something expands over it, so that the camera's centre stays visible. */
  avoidCovers(): void {
    if (!this.#camera) return;
    const before = this.#offsetY;
    this.#offsetY = this.#findOffsetY();
    // Leaflet redraws all lines even if the map moves by 0 px.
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
    // Lines of the same style become one shape, so that they don't darken each other where they overlap.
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

  /** Whether the bubble is visible. It may be outside the map or below a cover. */
  get #isTitleOpen(): boolean {
    const bubble = this.#bubble.isOpen() && this.#bubble.getElement();
    if (!bubble) return false;
    const { left, top, width, height } = bubble.getBoundingClientRect();
    return bubble.contains(document.elementFromPoint(left + width / 2, top + height / 2));
  }

  /** `top` is the distance from the marker's point to its upper edge, in px. */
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

/**
 * Limits the point to the area that the map covers, because the map would never finish drawing points outside
 * it.
 */
const latLng = ({ lat, lon }: MapPoint) => L.latLng(within(lat, 85), within(lon, 180));

const within = (degrees: number, limit: number) => Math.max(-limit, Math.min(degrees, limit));
