declare module 'qrcode' {
  const qrcode: {
    /** A module is a dot; dark ones are 1. With level H a code can be read when up to 30 % of it are covered. */
    create(
      text: string,
      options?: { errorCorrectionLevel: 'H' },
    ): { modules: { size: number; data: Uint8Array } };
    /** A PNG picture; under Node.js only. */
    toBuffer(text: string): Promise<Buffer>;
  };
  export default qrcode;
}
