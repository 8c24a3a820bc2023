import { type ReactNode, useState } from 'react';
import { DownIcon } from './DownIcon.tsx';

interface DropdownButtonProps {
  className?: string;
  /** Lets the user choose, as a rule in a drop-down below the button; done when that has closed. */
  choose: (button: Element) => Promise<unknown>;
  /** Of the arrow, in design units. */
  arrowSize?: number;
  children: ReactNode;
}

/** A button that shows its present choice, and as long as the others are in sight that they are. */
export function DropdownButton({ className, choose, arrowSize, children }: DropdownButtonProps) {
  const [isOpen, setOpen] = useState(false);
  const open = async (button: Element) => {
    setOpen(true);
    await choose(button);
    setOpen(false);
  };
  return (
    <button
      type="button"
      className={className}
      aria-expanded={isOpen}
      onClick={({ currentTarget }) => open(currentTarget)}
    >
      {children}
      <DownIcon isUp={isOpen} size={arrowSize} />
    </button>
  );
}
