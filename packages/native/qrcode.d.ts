declare module 'qrcode' {
  const qrcode: {
    /** `data` contains 1 for each dark dot. With level H, a code is readable even if 30 % of it are covered. */
    create(
      text: string,
      options?: { errorCorrectionLevel: 'H' },
    ): { modules: { size: number; data: Uint8Array } };
    /** Returns a PNG picture. Only available in Node.js. */
    toBuffer(text: string): Promise<Buffer>;
  };
  export default qrcode;
}
