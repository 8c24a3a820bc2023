/**
 * Returns an absolute, encoded URL for native plugins. On iOS 16, they can't open URLs with Chinese
 * characters or spaces.
 */
export const absoluteUrl = (url: string): string => new URL(url, location.href).href;
