import { useRef } from 'react';
import { ListEnd } from '#kv_component_library/lists/ListEnd.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { ChatAppBar } from './ChatAppBar.tsx';
import { ChatController } from './ChatController.ts';
import { ChatInput } from './ChatInput.tsx';
import styles from './ChatPage.module.css';
import { ConnectionLine } from './ConnectionLine.tsx';
import { isGroup } from './isGroup.ts';
import { MessageBubble, UnsentBubble } from './MessageBubble.tsx';

/** A conversation with one person or a group. */
function ChatPage() {
  const chat = useController(ChatController);
  const scroller = useRef<HTMLElement>(null);
  const { items, unsent } = chat;
  const { isAvailable } = messaging;
  return (
    <>
      <ChatAppBar title={chat.name} isGroup={isGroup(chat.conversationId)} />
      <ConnectionLine />
      <main ref={scroller} className={styles.scroller}>
        <div className={styles.messages}>
          {items.map((message, index) => (
            <MessageBubble key={message.id} message={message} before={items[index - 1]} />
          ))}
          {unsent.map((own) => (
            <UnsentBubble key={own.message.id} unsent={own} />
          ))}
        </div>
        {isAvailable && chat.state !== 'end' && <ListEnd list={chat} text="" />}
      </main>
      {isAvailable && <ChatInput onSend={() => scroller.current?.scrollTo({ top: 0 })} />}
    </>
  );
}

export default page(ChatPage, [ChatController]);
