import { makeAutoObservable, observable } from 'mobx';
import type { Message } from '#kv_tencent_im_sdk/MessagingService.ts';

/** The messages that the user has marked to forward or delete them together. */
export class MessageSelection {
  isOn = false;
  readonly #ids = observable.set<string>();

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  begin({ id }: Pick<Message, 'id'>): void {
    this.isOn = true;
    this.#ids.add(id);
  }

  end(): void {
    this.isOn = false;
    this.#ids.clear();
  }

  has(id: string): boolean {
    return this.#ids.has(id);
  }

  toggle(id: string): void {
    if (!this.#ids.delete(id)) this.#ids.add(id);
  }
}
