import * as L from 'leaflet';
import { makeAutoObservable } from 'mobx';
import { failures } from '#kv_component_library/state/failures.ts';

/** The map tiles, and whether some of them failed to load. */
export class TileGround {
  readonly #failed = new Set<HTMLImageElement>();
  /** Whether visible tiles failed to load. */
  isIncomplete = false;

  /** `address` is a URL with {z}, {x} and {y}. */
  constructor(map: L.Map, address: string) {
    makeAutoObservable(this, {}, { autoBind: true });
    L.tileLayer(address, { noWrap: true, updateWhenIdle: false })
      .on('tileerror', ({ tile }) => this.lose(tile))
      .on('tileload', ({ tile }) => this.removeFailed(tile))
      .on('tileunload', ({ tile }) => this.removeFailed(tile))
      // After a zoom, Leaflet removes tiles that were still loading without a 'tileunload'.
      .on('tileabort', ({ tile }) => this.removeFailed(tile))
      .addTo(map);
  }

  lose(tile: HTMLImageElement): void {
    this.#failed.add(tile);
    this.isIncomplete = true;
    failures.add(this.retry, false);
  }

  removeFailed(tile: HTMLImageElement): void {
    this.#failed.delete(tile);
    this.isIncomplete = this.#failed.size > 0;
    if (!this.isIncomplete) failures.remove(this.retry);
  }

  retry(): void {
    for (const tile of this.#failed) {
      const { src } = tile;
      tile.src = src;
    }
  }
}
