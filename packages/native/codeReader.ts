export type CodeAnswer = { text: string | undefined } | { error: string };

/** Finds QR codes and bar codes in pictures, on a thread of its own. */
export class CodeReader {
  #worker = startWorker();

  /** They end the readings that still wait. */
  readonly #rejects = new Set<(reason: Error) => void>();

  /** Answers the text of one code; undefined when there is none. Takes a bitmap away from the caller. */
  read(picture: ImageBitmap | Blob): Promise<string | undefined> {
    return new Promise((resolve, reject) => {
      const { port1, port2 } = new MessageChannel();
      this.#rejects.add(reject);
      port1.onmessage = ({ data }: MessageEvent<CodeAnswer>) => {
        port1.close();
        if ('error' in data) return this.#startAnew(data.error);
        this.#rejects.delete(reject);
        resolve(data.text);
      };
      this.#worker.onerror = () => this.#startAnew('The code reader did not start.');
      this.#worker.postMessage(picture, picture instanceof Blob ? [port2] : [port2, picture]);
    });
  }

  /** What could not be loaded is loaded anew for the next picture. */
  #startAnew(reason: string): void {
    this.close();
    this.#worker = startWorker();
    for (const reject of this.#rejects) reject(new Error(reason));
    this.#rejects.clear();
  }

  close(): void {
    this.#worker.terminate();
  }
}

const startWorker = () => new Worker(new URL('./codeReaderWorker.ts', import.meta.url), { type: 'module' });
