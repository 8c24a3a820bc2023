import { onPhone } from './platform.ts';

/** Copies a text to the clipboard. Android's web views don't allow this to web pages, so phones use a plugin. */
export async function writeClipboard(text: string): Promise<void> {
  if (onPhone) {
    const { Clipboard } = await import('@capacitor/clipboard');
    return Clipboard.write({ string: text });
  }
  try {
    await navigator.clipboard.writeText(text);
  } catch (error) {
    copySelected(text, error);
  }
}

/**
 * Copies by selecting the text. This also works in browsers that don't allow the clipboard API because they
 * are Android web views themselves or because the page has no https.
 */
function copySelected(text: string, cause: unknown): void {
  const field = document.createElement('textarea');
  field.value = text;
  // Prevents the phone's keyboard from opening.
  field.readOnly = true;
  field.style.position = 'fixed';
  document.body.append(field);
  field.select();
  const isCopied = document.execCommand('copy');
  field.remove();
  if (!isCopied) throw cause;
}
