import { useState } from 'react';
import { showCloseableCenterDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { TextInput } from '#kv_component_library/fields/TextInput.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { DialogActionBar } from '#kv_ui/DialogActionBar.tsx';
import { DropdownButton } from '#kv_ui/DropdownButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './showAddressEditDialog.module.css';
import { showModifyAddressSheet } from './showModifyAddressSheet.ts';

export interface EditedAddress {
  /** For entries of the address book: "仓库地址" or "提货地址". */
  kind?: string;
  /** For all other addresses: the name of the place. */
  title?: string;
  detail: string;
}

/** Lets the user edit an address and returns the result. Doesn't save it. */
export const showAddressEditDialog = (
  opener: Opener,
  address: EditedAddress,
): Promise<EditedAddress | undefined> =>
  showCloseableCenterDialog(opener, <AddressEditDialog {...address} />, { label: '修改地址' });

function AddressEditDialog(given: EditedAddress) {
  const route = useRoute<EditedAddress>();
  const [kind, setKind] = useState(given.kind);
  const [title, setTitle] = useState(given.title);
  const [text, setText] = useState(given.detail);
  const detail = text.trim();
  // Some places have only a name.
  const isFilled = detail || (!given.detail && title?.trim());
  const chooseKind = async () => setKind((await showModifyAddressSheet(route)) ?? kind);
  return (
    <>
      <h2 className={styles.title} style={textStyle('ink36Semibold')}>
        修改地址
      </h2>
      {kind && (
        <DropdownButton className={styles.label} choose={chooseKind}>
          <span>{kind}</span>
        </DropdownButton>
      )}
      {title !== undefined && (
        <TextInput className={styles.label} label="地点名称" value={title} onChange={setTitle} />
      )}
      <textarea
        className={styles.detail}
        aria-label="详细地址"
        placeholder="请输入详细地址"
        rows={3}
        maxLength={64}
        value={text}
        onChange={(event) => setText(event.target.value)}
      />
      <DialogActionBar
        labels={['取消', '确认']}
        radius={4}
        onBack={() => route.close()}
        onNext={isFilled ? () => route.close({ kind, title: title?.trim(), detail }) : undefined}
      />
    </>
  );
}
