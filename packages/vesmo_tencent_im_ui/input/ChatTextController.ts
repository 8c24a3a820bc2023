import { makeAutoObservable } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';

/** What the user writes in a chat. */
export class ChatTextController {
  text = '';
  readonly #chat: ChatController;

  constructor(readonly route: Route) {
    this.#chat = route.controller(ChatController) as ChatController;
    makeAutoObservable(this, {}, { autoBind: true });
  }

  type(text: string): void {
    this.text = text;
  }

  get canSend(): boolean {
    return this.#chat.canSend && this.text.trim() !== '';
  }

  send(): void {
    if (!this.canSend) return;
    const text = this.text.trim();
    this.text = '';
    this.#chat.send({ kind: 'text', text });
  }

  /** In a group, by their name: they are told. */
  mention(_person: { userId: string; name: string }): void {}

  /** The next message answers this one. */
  quote(_message: { id: string; senderName: string; digest: string }): void {}

  /** A tap beside the input: whatever is open below it closes. */
  closePanels(): void {}
}
