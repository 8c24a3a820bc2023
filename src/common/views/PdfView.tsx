import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { appLog } from '#common/logging/appLog.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { openImagePreview } from '#kv_component_library/pictures/viewers.tsx';
import { LoadingLine } from './LoadingLine.tsx';
import type { Pdf } from './openPdf.ts';
import styles from './PdfView.module.css';

interface PdfViewProps {
  url: string;
  onFailure: () => void;
}

/** Shows the pages of a PDF file below each other. A tap on a page opens it in the picture viewer. */
export function PdfView({ url, onFailure }: PdfViewProps) {
  const [pdf, setPdf] = useState<Pdf>();
  const fail = useEffectEvent(onFailure);

  useEffect(() => {
    const end = new AbortController();
    // Loaded only when needed, because the PDF library is larger than the rest of the app.
    const code = import('./openPdf.ts');
    code.catch((error) => end.signal.aborted || appNavigator.onMissingPage('PDF', error));
    code
      .then(({ openPdf }) => openPdf(url, end.signal))
      .then(setPdf)
      .catch((error) => {
        if (end.signal.aborted) return;
        appLog(`PDF加载失败: ${error}`);
        fail();
      });
    return () => end.abort();
  }, [url]);

  if (!pdf) return <LoadingLine />;
  return (
    <div className={styles.pages}>
      {Array.from({ length: pdf.pageCount }, (_, i) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: pages are identified by their number.
        <PdfPage key={i} pdf={pdf} number={i + 1} />
      ))}
    </div>
  );
}

function PdfPage({ pdf, number }: { pdf: Pdf; number: number }) {
  const route = useRoute();
  const canvas = useRef<HTMLCanvasElement>(null);

  // Draws a page only while it is near the visible area, because phones don't have enough memory for all
  // pages of a long contract.
  useEffect(() => {
    const element = canvas.current;
    if (!element) return;
    let drawing = new AbortController();
    const watcher = new IntersectionObserver(
      (entries) => {
        drawing.abort();
        drawing = new AbortController();
        if (entries.at(-1)?.isIntersecting) {
          const width = element.clientWidth * devicePixelRatio;
          pdf.drawPage(number, element, width, drawing.signal).catch(() => {});
        } else {
          element.width = 0;
        }
      },
      // Older phones ignore this margin and draw a page when it becomes visible.
      { scrollMargin: '100%' },
    );
    watcher.observe(element);
    return () => {
      watcher.disconnect();
      drawing.abort();
    };
  }, [pdf, number]);

  return (
    <button type="button" aria-label={`放大第${number}页`} onClick={() => enlarge(route, pdf, number)}>
      <canvas ref={canvas} />
    </button>
  );
}

/** Opens a page as a picture that is sharp enough to read small print when zoomed in. */
async function enlarge(route: Route, pdf: Pdf, number: number): Promise<void> {
  const canvas = document.createElement('canvas');
  const picture = await fetchWithLoading(route, async () => {
    await pdf.drawPage(number, canvas, 2000);
    return new Promise<Blob | null>((resolve) => canvas.toBlob(resolve));
  });
  if (!picture) return;
  const address = URL.createObjectURL(picture);
  await openImagePreview(route, [address]);
  URL.revokeObjectURL(address);
}
