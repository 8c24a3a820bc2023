import type { MouseEvent } from 'react';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { ChatAppBar } from './ChatAppBar.tsx';
import { ChatController } from './ChatController.ts';
import { ConnectionLine } from './ConnectionLine.tsx';
import { MessageList } from './history/MessageList.tsx';
import { ChatInputBar } from './input/ChatInputBar.tsx';
import { ChatTextController } from './input/ChatTextController.ts';
import { DropTarget } from './media/DropTarget.tsx';
import { MessageSelection } from './selection/MessageSelection.ts';
import { MultiSelectActionBar } from './selection/MultiSelectActionBar.tsx';

/** A conversation with one person or a group. */
function ChatPage() {
  const { conversationId, name, isGroup } = useController(ChatController);
  const { closePanels } = useController(ChatTextController);
  const selection = useController(MessageSelection);

  const onClick = ({ target }: MouseEvent) => {
    // Taps on controls have their own effect. Times are between the rows that the user is selecting, so taps
    // there are mistakes.
    if ((target as Element).closest('button, label, time')) return;
    closePanels();
    selection.end();
  };

  return (
    <DropTarget>
      <ChatAppBar title={messaging.typing.has(conversationId) ? '对方正在输入…' : name} isGroup={isGroup} />
      <ConnectionLine />
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the back key does the same. */}
      <div role="presentation" style={{ display: 'contents' }} onClick={onClick}>
        <MessageList />
      </div>
      {messaging.isAvailable && (selection.isOn ? <MultiSelectActionBar /> : <ChatInputBar />)}
    </DropTarget>
  );
}

export default page(ChatPage, [ChatController, ChatTextController, MessageSelection]);
