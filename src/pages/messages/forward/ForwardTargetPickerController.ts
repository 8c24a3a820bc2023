import { makeAutoObservable, observableRef, when } from 'mobx';
import { conversationCategory } from '#common/messaging/conversationCategory.ts';
import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Conversation } from '#kv_tencent_im_sdk/MessagingService.ts';
import { plainDialog } from '#vesmo_tencent_im_ui/selection/forwardRules.ts';

/** Lets the user select one conversation, or several. */
export class ForwardTargetPickerController {
  isMultiSelect = false;
  selectedConversations: readonly Conversation[] = [];
  /**
   * In the order of the moment when the page was opened, so that a new message doesn't move another entry
   * under the user's finger.
   */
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

  /** Leaves out the platform's notices, because nobody reads replies to them. */
  list(conversations: readonly Conversation[]): void {
    this.conversations = conversations.filter(({ id }) => {
      const category = conversationCategory(id);
      return category === 'chat' || category === 'groupon';
    });
  }

  /**
   * Whether the user is being asked to confirm this conversation. It is highlighted then, so that they notice
   * a mistake.
   */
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
    // Drop a conversation that was tapped by mistake.
    this.selectedConversations = [];
  }

  /**
   * Goes back from selecting several conversations to selecting one, and from there to the chat, without
   * forwarding anything.
   */
  cancel(): void {
    if (!this.isMultiSelect) this.route.close([]);
    this.isMultiSelect = false;
    this.selectedConversations = [];
  }

  /** Asks for confirmation and returns the conversations. The opener of the page sends the messages. */
  async confirmAndSend(): Promise<void> {
    const { selectedConversations: selected } = this;
    if (!selected.length) return showToast('请至少选择一个会话');
    const choice = await showActionDialog(this.route, { ...plainDialog, message: '您确定进行转发吗？' });
    if (choice === 'confirmed') this.route.close(selected);
  }
}
