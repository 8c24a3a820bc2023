/** Saves a file as a download. `content` is a URL or the data itself. */
export function download(content: Blob | string, name: string): void {
  const address = content instanceof Blob ? URL.createObjectURL(content) : content;
  Object.assign(document.createElement('a'), { href: address, download: name, target: '_blank' }).click();
  // The browser starts to read the data a little later.
  if (content instanceof Blob) setTimeout(() => URL.revokeObjectURL(address), 60_000);
}
