/** In bytes. File systems allow 255. */
const maxSize = 240;

/**
 * Replaces characters that aren't allowed in file names, and shortens long names. The text comes from users. A slash
 * would create a folder. With dots at the beginning, the name could be that of an existing folder, which iPhones would
 * delete first.
 */
export function sanitizeFileName(text: string): string {
  const name = text.replace(/[\p{Cc}\\/:*?"<>|]|^\.+/gu, '_');
  const extension = /\.\w{1,8}$/.exec(name)?.[0] ?? '';
  const bytes = new TextEncoder().encode(name.slice(0, name.length - extension.length));
  const start = new TextDecoder().decode(bytes.slice(0, maxSize - extension.length));
  // The decoder replaces an incomplete character at the end by U+FFFD.
  return start.replace(/\uFFFD+$/, '') + extension;
}
