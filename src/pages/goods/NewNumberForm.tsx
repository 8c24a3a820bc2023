import { useState } from 'react';
import { SubmitForm } from '#kv_component_library/fields/SubmitForm.tsx';
import type { TextInputProps } from '#kv_component_library/fields/TextInput.tsx';
import { TextRow } from '#kv_component_library/fields/TextRow.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { FormRow } from '#kv_ui/FormRow.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import styles from './NewNumberForm.module.css';

interface NewNumberFormProps extends Pick<TextInputProps, 'label' | 'hint' | 'inputMode' | 'rule'> {
  /** Information about the goods, including the current number. */
  facts: readonly (readonly [label: string, value: string | null])[];
  /** Returns whether the sheet should close. */
  onSubmit: (entered: number) => Promise<boolean>;
}

/** A sheet to change one number of some goods. */
export function NewNumberForm({ facts, onSubmit, ...input }: NewNumberFormProps) {
  const route = useRoute();
  const [typed, setTyped] = useState('');
  const [isSaving, setSaving] = useState(false);
  const isReady = typed !== '' && !isSaving;

  const submit = async () => {
    setSaving(true);
    const isAccepted = await onSubmit(Number(typed));
    setSaving(false);
    if (isAccepted) route.close();
  };

  return (
    <SubmitForm disabled={!isReady} onSubmit={submit}>
      <div className={styles.rows}>
        {facts.map(([label, value]) => (
          <FormRow key={label} look="sheet" label={label}>
            <p>{value}</p>
          </FormRow>
        ))}
        {/* Read-only while saving, because the result would otherwise seem to belong to a newer number. */}
        <TextRow look="sheet" isRequired {...input} readOnly={isSaving} value={typed} onChange={setTyped} />
      </div>
      <BottomBar>
        <RoundedTextButton label="确定" onTap={isReady ? submit : undefined} />
      </BottomBar>
    </SubmitForm>
  );
}
