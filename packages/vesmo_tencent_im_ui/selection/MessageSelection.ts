import { makeAutoObservable, observable } from 'mobx';
import { confirmDeletion } from '#kv_component_library/dialogs/showActionSheet.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import type { Message, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { deleteMessages } from './changeMessages.ts';
import { forwardMessages } from './forwardMessages.ts';
import { nothingSelectedText } from './forwardRules.ts';

/** The messages that the user has selected to forward or delete them. */
export class MessageSelection {
  isOn = false;
  readonly #ids = observable.set<string>();

  constructor(readonly route: Route) {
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

  get marked(): (Message | OutgoingMessage)[] {
    const { messages } = this.route.controller(ChatController) as ChatController;
    return messages.filter(({ id }) => this.has(id));
  }

  async forwardSelected(isMerged: boolean): Promise<void> {
    if (await forwardMessages(this.route, this.marked, isMerged)) this.end();
  }

  async confirmDelete(): Promise<void> {
    const { marked } = this;
    if (!marked.length) return showToast(nothingSelectedText);
    if (!(await confirmDeletion(this.route, '确定删除已选消息'))) return;
    this.end();
    await deleteMessages(this.route, marked);
  }
}
