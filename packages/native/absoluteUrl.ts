/** For the phone's own functions: on iOS 16, those find no address with Chinese letters or blanks. */
export const absoluteUrl = (url: string): string => new URL(url, location.href).href;
