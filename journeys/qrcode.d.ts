declare module 'qrcode' {
  const qrcode: {
    /** A module is a dot; dark ones are 1. */
    create(text: string): { modules: { size: number; data: Uint8Array } };
    /** A PNG picture. */
    toBuffer(text: string): Promise<Buffer>;
  };
  export default qrcode;
}
