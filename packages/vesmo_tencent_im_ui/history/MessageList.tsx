import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useRef, useState } from 'react';
import { KeptPlace } from '#kv_component_library/lists/KeptPlace.tsx';
import { ListEnd } from '#kv_component_library/lists/ListEnd.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { MessageBlock } from './MessageBlock.tsx';
import styles from './MessageList.module.css';
import { UnsentRow } from './MessageRow.tsx';
import { NearbyBlocks } from './NearbyBlocks.ts';

/** px */
const nearNewest = 60;

/** What has been said, the newest below; it begins there. */
export const MessageList = observer(function MessageList() {
  const { history, unsent, scroller, showNewest } = useController(ChatController);
  const [nearby] = useState(() => new NearbyBlocks(scroller));
  const { blocks, newest, state, loadMore } = history;
  /** The user reads the newest message, and wants to see the next one. */
  const isAtNewest = useRef(true);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new message counts.
  useLayoutEffect(() => {
    if (isAtNewest.current) showNewest();
  }, [newest?.id]);

  return (
    <main
      ref={scroller}
      className={styles.scroller}
      onScroll={({ currentTarget }) => {
        isAtNewest.current = currentTarget.scrollTop > -nearNewest;
      }}
    >
      <KeptPlace scroller={scroller} isReversed>
        <div className={styles.messages}>
          {blocks.map((block) => (
            <MessageBlock key={block} block={block} nearby={nearby} />
          ))}
          {unsent.map((own) => (
            <UnsentRow key={own.message.id} unsent={own} />
          ))}
        </div>
      </KeptPlace>
      {messaging.isAvailable && state !== 'end' && (
        <ListEnd list={{ state, items: blocks, loadMore }} text="" />
      )}
    </main>
  );
});
