import type { ReactNode } from 'react';
import { SubmitForm } from '#kv_component_library/fields/SubmitForm.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import styles from './SecurityForm.module.css';

interface SecurityFormProps {
  buttonLabel: string;
  /** Something is still missing: the button is off. */
  disabled?: boolean;
  onSubmit: () => void;
  children: ReactNode;
}

/** What the pages about passwords and phone numbers share: rows on a grey ground, and a button. */
export function SecurityForm({ buttonLabel, disabled = false, onSubmit, children }: SecurityFormProps) {
  return (
    <PageBody>
      <SubmitForm className={styles.form} disabled={disabled} onSubmit={onSubmit}>
        {children}
        <RoundedTextButton
          className={styles.button}
          label={buttonLabel}
          fill="submit"
          onTap={disabled ? undefined : onSubmit}
        />
      </SubmitForm>
    </PageBody>
  );
}

/** The picture on top of a form. */
export const FormPicture = ({ children }: { children: ReactNode }) => (
  <div className={styles.picture}>{children}</div>
);
