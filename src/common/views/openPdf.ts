import {
  GlobalWorkerOptions,
  getDocument,
  type PDFDocumentProxy,
  PDFWorker,
} from 'pdfjs-dist/legacy/build/pdf.mjs';
import workerAddress from 'pdfjs-dist/legacy/build/pdf.worker.min.mjs?worker&url';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { readRemoteFile } from '#native/remoteFile.ts';

/**
 * Files that only some documents need: tables of Chinese characters, symbol fonts, and decoders for scanned
 * pages.
 */
const supplements = import.meta.glob<string>(
  [
    '/node_modules/pdfjs-dist/cmaps/{Adobe-GB1,GB,UniGB}*.bcmap',
    '/node_modules/pdfjs-dist/standard_fonts/Foxit{Dingbats,Symbol}.pfb',
    '/node_modules/pdfjs-dist/wasm/*.wasm',
  ],
  { query: '?url&no-inline', import: 'default', eager: true },
);

class Supplements {
  async fetch({ filename }: { filename: string }): Promise<Uint8Array> {
    const path = Object.keys(supplements).find((name) => name.endsWith(`/${filename}`));
    if (!path) throw new Error(`no ${filename}`);
    return new Uint8Array(await (await fetch(supplements[path] as string)).arrayBuffer());
  }
}

/** Loads a whole document. Aborting `signal` frees it. */
export async function openPdf(url: string, signal: AbortSignal): Promise<Pdf> {
  const pieces: Uint8Array<ArrayBuffer>[] = [];
  for await (const piece of readRemoteFile(url)) {
    signal.throwIfAborted();
    pieces.push(piece);
  }
  const data = await new Blob(pieces).arrayBuffer();
  signal.throwIfAborted();
  GlobalWorkerOptions.workerSrc = workerAddress;
  const worker = new PDFWorker();
  worker.promise.catch((error) => signal.aborted || appNavigator.onMissingPage('PDF', error));
  const opening = getDocument({ data, worker, BinaryDataFactory: Supplements, isEvalSupported: false });
  signal.addEventListener('abort', () => void opening.destroy().finally(() => worker.destroy()));
  return new Pdf(await opening.promise);
}

export class Pdf {
  readonly pageCount: number;
  readonly #document: PDFDocumentProxy;

  constructor(document: PDFDocumentProxy) {
    this.#document = document;
    this.pageCount = document.numPages;
  }

  /** Draws a page (the first is 1) with this width in px. `signal` cancels the drawing. */
  async drawPage(
    number: number,
    canvas: HTMLCanvasElement,
    width: number,
    signal?: AbortSignal,
  ): Promise<void> {
    const page = await this.#document.getPage(number);
    signal?.throwIfAborted();
    const viewport = page.getViewport({ scale: width / page.getViewport({ scale: 1 }).width });
    canvas.width = viewport.width;
    canvas.height = viewport.height;
    // Keeps the size of the element when the picture is freed.
    canvas.style.aspectRatio = `${viewport.width} / ${viewport.height}`;
    const drawing = page.render({ canvas, viewport });
    signal?.addEventListener('abort', () => drawing.cancel());
    await drawing.promise;
  }
}
