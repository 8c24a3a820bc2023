import * as L from 'leaflet';
import { makeAutoObservable } from 'mobx';
import { failures } from '#kv_component_library/state/failures.ts';

/** The pictures of which a map's ground is laid. */
export class TileGround {
  readonly #failed = new Set<HTMLImageElement>();
  /** Some in sight could not be had. */
  isIncomplete = false;

  /** `address` has {z}, {x} and {y}. */
  constructor(map: L.Map, address: string) {
    makeAutoObservable(this, {}, { autoBind: true });
    L.tileLayer(address, { noWrap: true, updateWhenIdle: false })
      .on('tileerror', ({ tile }) => this.lose(tile))
      .on('tileload', ({ tile }) => this.removeFailed(tile))
      .on('tileunload', ({ tile }) => this.removeFailed(tile))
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
