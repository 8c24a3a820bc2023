/** Reads an address as the browser does; undefined when it is none. */
export function parseAddress(text: string): URL | undefined {
  try {
    return new URL(text, location.href);
  } catch {
    return undefined;
  }
}
