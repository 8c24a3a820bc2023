import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { useController } from '#kv_component_library/navigation/page.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { MessageRow } from './MessageRow.tsx';
import type { NearbyBlocks } from './NearbyBlocks.ts';

interface MessageBlockProps {
  block: number;
  nearby: NearbyBlocks;
}

/** Some messages in a row. Far from the screen only their room is left, so that long conversations stay quick. */
export const MessageBlock = observer(function MessageBlock({ block, nearby }: MessageBlockProps) {
  const { history } = useController(ChatController);
  const element = useRef<HTMLDivElement>(null);
  /** px that they took when they were put away. */
  const [height, setHeight] = useState<number>();
  useEffect(
    () =>
      nearby.watch(element.current as Element, (isNear, height) => setHeight(isNear ? undefined : height)),
    [nearby],
  );
  const messages = history.messagesIn(block);
  return (
    <div ref={element} style={{ height }}>
      {height === undefined &&
        messages.map((message, index) => (
          <MessageRow
            key={message.id}
            message={message}
            before={messages[index - 1] ?? history.messagesIn(block - 1).at(-1)}
          />
        ))}
    </div>
  );
});
