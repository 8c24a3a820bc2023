import type { ReactNode } from 'react';

interface SubmitFormProps {
  className?: string;
  /** If true, the keyboard can't submit the form. */
  disabled?: boolean;
  onSubmit: () => unknown;
  children: ReactNode;
}

/** A form that can also be submitted with the "go" key of the phone's keyboard. */
export const SubmitForm = ({ className, disabled, onSubmit, children }: SubmitFormProps) => (
  <form
    className={className}
    onSubmit={(event) => {
      event.preventDefault();
      onSubmit();
    }}
  >
    {/* The "go" key only works if the form has a submit button. */}
    <button type="submit" hidden disabled={disabled} />
    {children}
  </form>
);
