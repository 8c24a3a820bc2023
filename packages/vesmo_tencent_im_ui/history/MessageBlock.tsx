import { observer } from 'mobx-react-lite';
import { Fragment, useEffect, useRef, useState } from 'react';
import { formatDateTime } from '#kv_component_library/dateTime.ts';
import { ScrollAnchor } from '#kv_component_library/lists/ScrollAnchor.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Message } from '#kv_tencent_im_sdk/MessagingService.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { conversationTimeLabel } from '#vesmo_tencent_im_ui/conversationTimeLabel.ts';
import { MessageSelection } from '#vesmo_tencent_im_ui/selection/MessageSelection.ts';
import styles from './MessageBlock.module.css';
import { MessageRow, UnsentRow } from './MessageRow.tsx';
import type { VirtualBlocks } from './VirtualBlocks.ts';

/** ms after which a message begins something new. */
const timeLabelGapMs = 5 * 60_000;

interface MessageBlockProps {
  block: number;
  /** Nobody has scrolled there yet. */
  isOld: boolean;
  nearby: VirtualBlocks;
}

/** Some messages in a row. Far from the screen only their room is left, so that long conversations stay quick. */
export const MessageBlock = observer(function MessageBlock({ block, isOld, nearby }: MessageBlockProps) {
  const chat = useController(ChatController);
  const { history, scroller } = chat;
  const selection = useController(MessageSelection);
  const [isNear, setNear] = useState(!isOld);
  // Hundreds of messages can be drawn: those out of sight get their marks when they come near.
  const isSelecting = isNear && selection.isOn;
  const messages = history.messagesIn(block);
  const element = useRef<HTMLDivElement>(null);
  /** px that they take while they are away; for those that were never drawn, about. */
  const [height, setHeight] = useState(() => (isOld ? nearby.rowHeight * messages.length : undefined));
  useEffect(
    () =>
      nearby.watch(element.current as Element, (distance, height) => {
        setNear(distance === 'near');
        if (distance !== 'kept') setHeight(distance === 'near' ? undefined : height);
      }),
    [nearby],
  );
  return (
    <ScrollAnchor scroller={scroller} isReversed>
      <div ref={element} className={styles.block} style={{ height }}>
        {height === undefined &&
          messages.map((message, index) => (
            <Fragment key={message.id}>
              <MessageRow
                message={message}
                isOwn={message.senderId === messaging.userId}
                time={timeAbove(message, messages[index - 1] ?? history.messagesIn(block - 1).at(-1))}
                isSelecting={isSelecting}
              />
              {chat.unsentByPosition.get(message.position)?.map((own) => (
                <UnsentRow key={own.message.id} unsent={own} />
              ))}
            </Fragment>
          ))}
      </div>
    </ScrollAnchor>
  );
});

function timeAbove({ time }: Message, before: Message | undefined): string | undefined {
  // Without a time, there is none to tell.
  if (!time || time - (before?.time ?? 0) <= timeLabelGapMs) return undefined;
  const [day, clock] = [conversationTimeLabel(time), formatDateTime(new Date(time), 'HH:mm')];
  return !day || day === clock ? day : `${day} ${clock}`;
}
