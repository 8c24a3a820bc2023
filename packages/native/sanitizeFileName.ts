/** Names are made of what people have typed; a slash would make a folder of its first half. */
export const sanitizeFileName = (text: string): string => text.replace(/[\p{Cc}\\/:*?"<>|]/gu, '_');
