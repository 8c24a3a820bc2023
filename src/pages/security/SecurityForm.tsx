import type { ReactNode } from 'react';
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
    <form
      className={styles.form}
      onSubmit={(event) => {
        event.preventDefault();
        onSubmit();
      }}
    >
      {/* Lets the keyboard's own "go" key work, as far as the button does. */}
      <button type="submit" hidden disabled={disabled} />
      {children}
      <RoundedTextButton
        className={styles.button}
        label={buttonLabel}
        fill={disabled ? 'submitOff' : 'submit'}
        height={96}
        textStyle="white36Regular"
        onTap={disabled ? undefined : onSubmit}
      />
    </form>
  );
}

/** The picture on top of a form. */
export const FormPicture = ({ children }: { children: ReactNode }) => (
  <div className={styles.picture}>{children}</div>
);
