/** Files that went up from here, by their address: they needn't be loaded again to be seen. */
const own = new Map<string, string>();

/** From where a message's file is shown or played. */
export const sourceOf = (url: string): string => own.get(url) ?? url;

/** `source` is the address under which the browser itself has the file. */
export const saveSource = (url: string, source: string): unknown => own.set(url, source);

/** The user has deleted or changed it since. Answers false when it wasn't shown from here. */
export function dropSource(url: string): boolean {
  URL.revokeObjectURL(own.get(url) ?? '');
  return own.delete(url);
}

/** The browser holds them until then. */
export function clearSources(): void {
  for (const source of own.values()) URL.revokeObjectURL(source);
  own.clear();
}
