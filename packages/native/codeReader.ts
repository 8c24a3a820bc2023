export type CodeAnswer = { text: string | undefined } | { error: string };

/** Finds QR codes and bar codes in pictures, on a thread of its own. */
export class CodeReader {
  #worker = startWorker();

  /** Answers the text of one code; undefined when there is none. Takes a bitmap away from the caller. */
  read(picture: ImageBitmap | Blob): Promise<string | undefined> {
    return new Promise((resolve, reject) => {
      const { port1, port2 } = new MessageChannel();
      const fail = (reason: string) => {
        // What could not be loaded is loaded anew for the next picture.
        this.close();
        this.#worker = startWorker();
        reject(new Error(reason));
      };
      port1.onmessage = ({ data }: MessageEvent<CodeAnswer>) => {
        port1.close();
        if ('text' in data) resolve(data.text);
        else fail(data.error);
      };
      this.#worker.onerror = () => fail('The code reader did not start.');
      this.#worker.postMessage(picture, picture instanceof Blob ? [port2] : [port2, picture]);
    });
  }

  close(): void {
    this.#worker.terminate();
  }
}

const startWorker = () => new Worker(new URL('./codeReaderWorker.ts', import.meta.url), { type: 'module' });
