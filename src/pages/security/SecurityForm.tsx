import type { ReactNode } from 'react';
import { SubmitForm } from '#kv_component_library/fields/SubmitForm.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import styles from './SecurityForm.module.css';

interface SecurityFormProps {
  buttonLabel: string;
  /** Whether the button is disabled because something is missing. */
  disabled?: boolean;
  onSubmit: () => void;
  children: ReactNode;
}

/** Common layout of the pages for passwords and phone numbers: fields on a grey background, and a button. */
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

/** A picture at the top of a form. */
export const FormPicture = ({ children }: { children: ReactNode }) => (
  <div className={styles.picture}>{children}</div>
);
