import type { ReactNode } from 'react';

interface SubmitFormProps {
  className?: string;
  /** The keyboard can't send the form now. */
  disabled?: boolean;
  onSubmit: () => unknown;
  children: ReactNode;
}

/** A form that the keyboard's own "go" key sends, too. */
export const SubmitForm = ({ className, disabled, onSubmit, children }: SubmitFormProps) => (
  <form
    className={className}
    onSubmit={(event) => {
      event.preventDefault();
      onSubmit();
    }}
  >
    {/* Without one, that key does nothing. */}
    <button type="submit" hidden disabled={disabled} />
    {children}
  </form>
);
