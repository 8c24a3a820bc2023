/**
 * Replaces characters that aren't allowed in file names. The text comes from users, and a slash would create
 * a folder.
 */
export const sanitizeFileName = (text: string): string => text.replace(/[\p{Cc}\\/:*?"<>|]/gu, '_');
