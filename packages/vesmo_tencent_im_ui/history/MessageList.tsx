import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useRef, useState } from 'react';
import { ListEnd } from '#kv_component_library/lists/ListEnd.tsx';
import { ScrollAnchor } from '#kv_component_library/lists/ScrollAnchor.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { MessageBlock } from './MessageBlock.tsx';
import styles from './MessageList.module.css';
import { UnsentRow } from './MessageRow.tsx';
import { VirtualBlocks } from './VirtualBlocks.ts';

/** If the list is scrolled less than this from its end, in px, it follows new messages. */
const nearNewest = 60;

/** The messages of a conversation. It starts at the newest one, at the bottom. */
export const MessageList = observer(function MessageList() {
  const { history, unsentByPosition, scroller, hasNews, noteNews, showNewest } =
    useController(ChatController);
  const [nearby] = useState(() => new VirtualBlocks(scroller));
  const { blocks, newest, state, loadMore } = history;
  const newestBlock = blocks.at(-1) ?? 0;
  /** Whether the user is at the newest message, so that the list should scroll to the next one. */
  const isAtNewest = useRef(true);
  const seen = useRef(0);
  useLayoutEffect(() => {
    if (!newest || newest.position <= seen.current) return;
    seen.current = newest.position;
    if (isAtNewest.current) showNewest();
    else if (newest.senderId !== messaging.userId) noteNews(true);
  }, [newest, showNewest, noteNews]);

  return (
    <div className={styles.list}>
      <div
        ref={scroller}
        className={styles.scroller}
        onScroll={({ currentTarget }) => {
          isAtNewest.current = currentTarget.scrollTop > -nearNewest;
          if (isAtNewest.current) noteNews(false);
        }}
      >
        <ScrollAnchor scroller={scroller} isReversed>
          <div className={styles.messages}>
            {unsentByPosition.get(0)?.map((own) => (
              <UnsentRow key={own.message.id} unsent={own} />
            ))}
            {blocks.map((block) => (
              <MessageBlock key={block} block={block} isOld={newestBlock - block > 3} nearby={nearby} />
            ))}
          </div>
        </ScrollAnchor>
        {messaging.isAvailable && state !== 'end' && (
          <ListEnd list={{ state, items: blocks, loadMore }} text="" preloadDistance={3000} />
        )}
      </div>
      {hasNews && (
        <button type="button" className={styles.news} onClick={showNewest}>
          有新消息
        </button>
      )}
    </div>
  );
});
