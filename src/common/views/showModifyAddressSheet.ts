import { showActionSheet } from '#kv_component_library/dialogs/showActionSheet.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';

const kinds = ['仓库地址', '提货地址'] as const;

/** Asks for the kind of an address. */
export async function showModifyAddressSheet(opener: Opener): Promise<(typeof kinds)[number] | undefined> {
  const index = await showActionSheet(opener, kinds);
  return index === undefined ? undefined : kinds[index];
}
