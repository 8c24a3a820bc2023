import { showSnackBar } from '#kv_component_library/overlays/snackBar.tsx';
import { parseAddress } from './parseAddress.ts';

/** Hands an address to whatever opens it outside of the app: the browser, the dialler, another app. */
export function openExternalUrl(url: string): void {
  const address = parseAddress(url);
  // A script in place of an address would run in the app's name.
  if (address && address.protocol !== 'javascript:') open(address, '_blank', 'noopener');
  else showSnackBar('无法打开URL');
}
