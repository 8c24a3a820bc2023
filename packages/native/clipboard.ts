import { onPhone } from './platform.ts';

/** Puts a text where the user can paste it elsewhere. Android's web views refuse this to pages. */
export async function writeClipboard(text: string): Promise<void> {
  if (!onPhone) return navigator.clipboard.writeText(text).catch((error) => copySelected(text, error));
  const { Clipboard } = await import('@capacitor/clipboard');
  await Clipboard.write({ string: text });
}

/** Some browsers are such web views themselves. They do copy what is selected. */
function copySelected(text: string, refusal: unknown): void {
  const field = document.createElement('textarea');
  field.value = text;
  // No keyboard comes up for it.
  field.readOnly = true;
  field.style.position = 'fixed';
  document.body.append(field);
  field.select();
  const isCopied = document.execCommand('copy');
  field.remove();
  if (!isCopied) throw refusal;
}
