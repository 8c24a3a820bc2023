import { showActionSheet } from '#kv_component_library/dialogs/showActionSheet.tsx';

const kinds = ['仓库地址', '提货地址'] as const;

/** Asks what kind of address it is. */
export async function showModifyAddressSheet(): Promise<(typeof kinds)[number] | undefined> {
  const index = await showActionSheet(kinds);
  return index === undefined ? undefined : kinds[index];
}
