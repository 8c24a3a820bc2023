/** Parses a URL like the browser. Returns undefined if it is invalid. */
export function parseAddress(text: string): URL | undefined {
  try {
    return new URL(text, location.href);
  } catch {
    return undefined;
  }
}
