import { onPhone } from './platform.ts';

/** Puts a text where the user can paste it elsewhere. Android's web views refuse this to pages. */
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

/** Some browsers are such web views themselves; on pages without https, none has a clipboard. All copy a selection. */
function copySelected(text: string, cause: unknown): void {
  const field = document.createElement('textarea');
  field.value = text;
  // No keyboard comes up for it.
  field.readOnly = true;
  field.style.position = 'fixed';
  document.body.append(field);
  field.select();
  const isCopied = document.execCommand('copy');
  field.remove();
  if (!isCopied) throw cause;
}
