/** Puts a file among the browser's downloads: an address, or bytes that are here already. */
export function download(content: Blob | string, name: string): void {
  const address = content instanceof Blob ? URL.createObjectURL(content) : content;
  Object.assign(document.createElement('a'), { href: address, download: name, target: '_blank' }).click();
  // The browser begins to read it a little later.
  if (content instanceof Blob) setTimeout(() => URL.revokeObjectURL(address), 60_000);
}
