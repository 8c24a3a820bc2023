import { type ReactNode, useState } from 'react';
import { DownIcon } from './DownIcon.tsx';

interface DropdownButtonProps {
  className?: string;
  /** Opens the options, usually in a drop-down panel below the button. Resolves when the panel has closed. */
  choose: (button: Element) => Promise<unknown>;
  /** In design units. */
  arrowSize?: number;
  children: ReactNode;
}

/** A button that shows the current option. Its arrow points up while the options are open. */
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
