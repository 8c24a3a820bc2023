export type CodeResponse = { text: string | undefined } | { error: string };

/** Finds QR codes and barcodes in pictures. Runs in a worker. */
export class CodeReader {
  /** Undefined after an error, so that the worker's code is loaded again for the next picture. */
  #worker: Worker | undefined = this.#start();

  /** The `reject` functions of all pending calls. */
  readonly #rejects = new Set<(reason: Error) => void>();

  /**
   * Returns the text of one code, or undefined if there is none. A bitmap is transferred and can't be used by
   * the caller afterwards.
   */
  read(picture: ImageBitmap | Blob): Promise<string | undefined> {
    return new Promise((resolve, reject) => {
      const { port1, port2 } = new MessageChannel();
      this.#rejects.add(reject);
      port1.onmessage = ({ data }: MessageEvent<CodeResponse>) => {
        port1.close();
        if ('error' in data) return this.#fail(data.error);
        this.#rejects.delete(reject);
        resolve(data.text);
      };
      this.#worker ??= this.#start();
      this.#worker.postMessage(picture, picture instanceof Blob ? [port2] : [port2, picture]);
    });
  }

  #start(): Worker {
    const worker = new Worker(new URL('./codeReaderWorker.ts', import.meta.url), { type: 'module' });
    // Fired if the worker's code can't be loaded, possibly before the first picture.
    worker.onerror = () => this.#fail('The code reader did not start.');
    return worker;
  }

  #fail(reason: string): void {
    this.close();
    this.#worker = undefined;
    for (const reject of this.#rejects) reject(new Error(reason));
    this.#rejects.clear();
  }

  close(): void {
    this.#worker?.terminate();
  }
}
