import { useState } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { openImagePreview } from '#kv_component_library/pictures/viewers.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './ReceiptThumbnail.module.css';

/** A bank's receipt; `url` is "" when there is none. Some banks send a document in place of a picture. */
export function ReceiptThumbnail({ url }: { url: string }) {
  const route = useRoute();
  const [isPicture, setPicture] = useState(true);
  if (!url) return '暂无回单';
  if (isPicture) {
    return (
      <button
        type="button"
        aria-label="查看回单"
        className={styles.picture}
        onClick={() => openImagePreview(route, [url])}
      >
        <img src={url} alt="" onError={() => setPicture(false)} />
      </button>
    );
  }
  // The file's address doesn't say what it is; what follows the # isn't sent.
  const open = async () => {
    await route.push('/document_viewer', { title: '电子回单', url: `${url}#.pdf` });
    // It may have been a picture after all, lost on its way.
    setPicture(true);
  };
  return (
    <button type="button" style={textStyle('primary28')} onClick={open}>
      查看回单
    </button>
  );
}
