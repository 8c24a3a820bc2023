import { useId, useState } from 'react';
import { SubmitForm } from '#kv_component_library/fields/SubmitForm.tsx';
import { TextInput, type TextInputProps } from '#kv_component_library/fields/TextInput.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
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
  const id = useId();
  const [typed, setTyped] = useState('');
  const [isSaving, setSaving] = useState(false);
  const isReady = typed !== '' && !isSaving;

  const submit = async () => {
    setSaving(true);
    const isOver = await onSubmit(Number(typed));
    setSaving(false);
    if (isOver) route.close();
  };

  return (
    <SubmitForm disabled={!isReady} onSubmit={submit}>
      <dl className={styles.rows}>
        {facts.map(([label, value]) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
        <div data-field>
          <dt className={styles.required}>
            <label htmlFor={id}>{input.label}</label>
          </dt>
          <dd>
            {/* Who has gone back can't change what is on its way: the end would seem to be that of the new number. */}
            <TextInput id={id} {...input} readOnly={isSaving} value={typed} onChange={setTyped} />
          </dd>
        </div>
      </dl>
      <BottomBar>
        <RoundedTextButton label="确定" onTap={isReady ? submit : undefined} />
      </BottomBar>
    </SubmitForm>
  );
}
