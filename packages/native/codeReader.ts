export type CodeResponse = { text: string | undefined } | { error: string };

/** Finds QR codes and bar codes in pictures, on a thread of its own. */
export class CodeReader {
  /** None after a failure: what could not be loaded is loaded anew for the next picture. */
  #worker: Worker | undefined = this.#start();

  /** They end the readings that still wait. */
  readonly #rejects = new Set<(reason: Error) => void>();

  /** Answers the text of one code; undefined when there is none. Takes a bitmap away from the caller. */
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
    // Its code could not be loaded, which can be known before the first picture.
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
