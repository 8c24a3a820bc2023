/**
 * Local URLs of files that were uploaded by this app, by their remote URL. They don't have to be downloaded
 * to be shown.
 */
const own = new Map<string, string>();

/** Returns the URL from which a message's file should be loaded. */
export const sourceOf = (url: string): string => own.get(url) ?? url;

/** Remembers that the browser has this file under the local URL `source`. */
export const saveSource = (url: string, source: string): unknown => own.set(url, source);

/**
 * Removes a local URL that no longer works because the user has deleted or changed the file. Returns false if
 * there was none.
 */
export function dropSource(url: string): boolean {
  URL.revokeObjectURL(own.get(url) ?? '');
  return own.delete(url);
}

/** Frees the files, which the browser would otherwise keep in memory. */
export function clearSources(): void {
  for (const source of own.values()) URL.revokeObjectURL(source);
  own.clear();
}
