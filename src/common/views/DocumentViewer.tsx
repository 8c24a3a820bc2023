import { useState } from 'react';
import noContent from '#assets/images/other/no_content.webp';
import { page, useRoute } from '#kv_component_library/navigation/page.ts';
import { openImagePreview } from '#kv_component_library/pictures/viewers.tsx';
import { KitAppBar } from '#kv_component_library/views/PageHeader.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import styles from './DocumentViewer.module.css';
import type { WebPage } from './openWebPage.ts';
import { PdfView } from './PdfView.tsx';
import { ReloadBar } from './ReloadBar.tsx';
import { WebPageView } from './WebPageView.tsx';

/**
 * Shows an uploaded document. The file extension in its URL decides whether it is shown as a PDF file, a
 * picture or a web page.
 */
function DocumentViewer() {
  const { title, url } = useRoute<'/document_viewer'>().arguments;
  const isFile = /\.(pdf|jpe?g|png|webp|gif|bmp)$/i.test(url);
  return (
    <>
      <KitAppBar title={title} />
      {isFile ? <FileView title={title} url={url} /> : <WebPageView title={title} url={url} />}
    </>
  );
}

function FileView({ title, url }: WebPage) {
  const route = useRoute();
  const [failed, setFailed] = useState(false);
  const fail = () => setFailed(true);
  if (failed) {
    return (
      <>
        <EmptyNotice picture={noContent} text="文件加载失败" />
        <ReloadBar url={url} onReload={() => setFailed(false)} />
      </>
    );
  }
  return (
    <PageBody className={styles.file}>
      {/\.pdf$/i.test(url) ? (
        <PdfView url={url} onFailure={fail} />
      ) : (
        <button type="button" aria-label="放大图片" onClick={() => openImagePreview(route, [url])}>
          <img src={url} alt={title} onError={fail} />
        </button>
      )}
    </PageBody>
  );
}

export default page(DocumentViewer);
