import { onPhone } from './platform.ts';

/** Puts a text where the user can paste it elsewhere. Android's web views refuse this to pages. */
export async function writeClipboard(text: string): Promise<void> {
  if (!onPhone) return navigator.clipboard.writeText(text);
  const { Clipboard } = await import('@capacitor/clipboard');
  await Clipboard.write({ string: text });
}
