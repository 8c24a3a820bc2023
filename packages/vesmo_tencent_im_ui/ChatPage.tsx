import { page, useController } from '#kv_component_library/navigation/page.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { ChatAppBar } from './ChatAppBar.tsx';
import { ChatController } from './ChatController.ts';
import { ConnectionLine } from './ConnectionLine.tsx';
import { MessageList } from './history/MessageList.tsx';
import { ChatInputBar } from './input/ChatInputBar.tsx';
import { ChatTextController } from './input/ChatTextController.ts';
import { MessageSelection } from './selection/MessageSelection.ts';
import { MultiSelectActionBar } from './selection/MultiSelectActionBar.tsx';

/** A conversation with one person or a group. */
function ChatPage() {
  const { name, isGroup } = useController(ChatController);
  const { isOn: isSelecting } = useController(MessageSelection);
  return (
    <>
      <ChatAppBar title={name} isGroup={isGroup} />
      <ConnectionLine />
      <MessageList />
      {messaging.isAvailable && (isSelecting ? <MultiSelectActionBar /> : <ChatInputBar />)}
    </>
  );
}

export default page(ChatPage, [ChatController, ChatTextController, MessageSelection]);
