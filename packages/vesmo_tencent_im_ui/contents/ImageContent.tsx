import { observer } from 'mobx-react-lite';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { openImagePager } from '#kv_component_library/pictures/viewers.tsx';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { sourceOf } from '#vesmo_tencent_im_ui/outbox/ownFiles.ts';
import type { ContentProps } from './ContentProps.ts';
import { Thumbnail } from './Thumbnail.tsx';

/** A picture in a message. A tap opens the full-screen viewer with all pictures of the conversation. */
export const ImageContent = observer(function ImageContent({ id, content }: ContentProps<'image'>) {
  const route = useRoute();
  const chat = useController(ChatController);

  function open(): void {
    const pictures = chat.messages.flatMap(({ id, content }) =>
      content.kind === 'image' ? [{ id, url: content.url }] : [],
    );
    const index = pictures.findIndex((picture) => picture.id === id);
    // Pictures in a forwarded record aren't part of the conversation.
    const shown = index < 0 ? [content] : pictures;
    void openImagePager(
      route,
      shown.map(({ url }) => sourceOf(url)),
      Math.max(0, index),
    );
  }

  return <Thumbnail {...content} label="查看图片" onOpen={open} />;
});
