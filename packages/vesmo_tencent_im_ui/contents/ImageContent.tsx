import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { openImagePager } from '#kv_component_library/pictures/viewers.tsx';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { dropSource, sourceOf } from '#vesmo_tencent_im_ui/outbox/ownFiles.ts';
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
    const sources = observable.array(shown.map(({ url }) => sourceOf(url)));
    void openImagePager(route, sources, Math.max(0, index), (failed) => {
      const { url = '' } = shown[failed] ?? {};
      dropSource(url);
      sources[failed] = url;
    });
  }

  return <Thumbnail {...content} label="查看图片" onOpen={open} />;
});
