import { makeAutoObservable, observableRef, when } from 'mobx';
import { conversationCategory } from '#common/messaging/conversationCategory.ts';
import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Conversation } from '#kv_tencent_im_sdk/MessagingService.ts';
import { plainDialog } from '#vesmo_tencent_im_ui/selection/forwardRules.ts';

/** Lets the user choose one conversation, or several. */
export class ForwardTargetPickerController {
  isMultiSelect = false;
  selectedConversations: readonly Conversation[] = [];
  /** In the order of the page's opening: a new message must not move another name under the finger. */
  conversations: readonly Conversation[] | undefined = undefined;

  constructor(readonly route: Route) {
    makeAutoObservable(
      this,
      { conversations: observableRef, selectedConversations: observableRef },
      { autoBind: true },
    );
  }

  start(): void {
    this.route.onDispose(
      when(
        () => messaging.list.data !== undefined,
        () => this.list(messaging.conversations),
      ),
    );
  }

  /** Those in which people read: to the platform's notices nobody can answer. */
  list(conversations: readonly Conversation[]): void {
    this.conversations = conversations.filter(({ id }) => {
      const category = conversationCategory(id);
      return category === 'chat' || category === 'groupon';
    });
  }

  /** The user is asked whether that one shall get it: a slip of the finger must be seen. */
  isConfirming(conversation: Conversation): boolean {
    return !this.isMultiSelect && !this.route.isOnTop && this.selectedConversations.includes(conversation);
  }

  choose(conversation: Conversation): void {
    const { selectedConversations: selected } = this;
    if (!this.isMultiSelect) {
      this.selectedConversations = [conversation];
      void this.confirmAndSend();
    } else if (selected.includes(conversation)) {
      this.selectedConversations = selected.filter((other) => other !== conversation);
    } else {
      this.selectedConversations = [...selected, conversation];
    }
  }

  chooseSeveral(): void {
    this.isMultiSelect = true;
    // One that was tapped by mistake.
    this.selectedConversations = [];
  }

  /** From the choice of several back to that of one, from there back to the chat: nothing is forwarded. */
  cancel(): void {
    if (!this.isMultiSelect) this.route.close([]);
    this.isMultiSelect = false;
    this.selectedConversations = [];
  }

  /** Who has opened the page sends. */
  async confirmAndSend(): Promise<void> {
    const { selectedConversations: selected } = this;
    if (!selected.length) return showToast('请至少选择一个会话');
    const choice = await showActionDialog(this.route, { ...plainDialog, message: '您确定进行转发吗？' });
    if (choice === 'confirmed') this.route.close(selected);
  }
}
