import { useState } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { openImagePreview } from '#kv_component_library/pictures/viewers.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './ReceiptThumbnail.module.css';

/** A bank receipt, or a note if `url` is "". Some banks send a PDF file instead of a picture. */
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
  // The viewer recognises PDF files by their extension, which this URL lacks. The part after # isn't sent to
  // the server.
  const open = async () => {
    await route.push('/document_viewer', { title: '电子回单', url: `${url}#.pdf` });
    // The receipt may be a picture that failed to load. Try to load it again.
    setPicture(true);
  };
  return (
    <button type="button" style={textStyle('primary28')} onClick={open}>
      查看回单
    </button>
  );
}
