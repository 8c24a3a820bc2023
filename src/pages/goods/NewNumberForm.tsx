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
  /** What the number is about, and what it is now. */
  facts: readonly (readonly [label: string, value: string | null])[];
  /** Answers whether that ends the form. */
  onSubmit: (entered: number) => Promise<boolean>;
}

/** A sheet in which one number of some goods is changed. */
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
        {/* Who has gone back can't change what is on its way: the end would seem to be that of the new number. */}
        <TextRow look="sheet" isRequired {...input} readOnly={isSaving} value={typed} onChange={setTyped} />
      </div>
      <BottomBar>
        <RoundedTextButton label="确定" onTap={isReady ? submit : undefined} />
      </BottomBar>
    </SubmitForm>
  );
}
