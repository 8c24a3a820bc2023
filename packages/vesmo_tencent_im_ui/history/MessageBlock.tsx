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

/** If more time than this, in ms, has passed between two messages, the time is shown between them. */
const timeLabelGapMs = 5 * 60_000;

interface MessageBlockProps {
  block: number;
  /** True if the block was loaded above the visible area and the user hasn't scrolled there yet. */
  isOld: boolean;
  nearby: VirtualBlocks;
}

/**
 * A group of consecutive messages. If it is far from the visible area, only an empty element with the same
 * height is rendered, so that long conversations stay fast.
 */
export const MessageBlock = observer(function MessageBlock({ block, isOld, nearby }: MessageBlockProps) {
  const chat = useController(ChatController);
  const { history, scroller } = chat;
  const selection = useController(MessageSelection);
  const [isNear, setNear] = useState(!isOld);
  // Hundreds of messages may be rendered, so their checkboxes appear only when they get close to the visible area.
  const isSelecting = isNear && selection.isOn;
  const messages = history.messagesIn(block);
  const element = useRef<HTMLDivElement>(null);
  /** Height in px of the empty element. Estimated if the messages were never rendered. */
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
  // The message has no time.
  if (!time || time - (before?.time ?? 0) <= timeLabelGapMs) return undefined;
  const [day, clock] = [conversationTimeLabel(time), formatDateTime(new Date(time), 'HH:mm')];
  return !day || day === clock ? day : `${day} ${clock}`;
}
