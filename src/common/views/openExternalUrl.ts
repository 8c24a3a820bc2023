import { showSnackBar } from '#kv_component_library/overlays/snackBar.tsx';
import { parseAddress } from './parseAddress.ts';

/** Opens a URL outside the app: in the browser, the dialler or another app. */
export function openExternalUrl(url: string): void {
  const address = parseAddress(url);
  // A `javascript:` URL would run its script with the rights of the app.
  if (address && address.protocol !== 'javascript:') open(address, '_blank', 'noopener');
  else showSnackBar('无法打开URL');
}
