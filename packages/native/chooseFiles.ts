interface FileWish {
  /** Types, as "image/*,video/*"; any when left out. */
  accept?: string;
  isMultiple?: boolean;
  /** Phones open their camera at once, other machines ignore it. */
  fromCamera?: boolean;
}

/** WebKit drops an input that nothing holds, while the user is still choosing, and their files with it. */
const open = new Set<HTMLInputElement>();

/**
 * By the system's own chooser, which needs no permission for what the user picks there. Browsers and web views open
 * it only right after a touch. No files when the user gives up.
 */
export function chooseFiles({ accept = '', isMultiple = false, fromCamera }: FileWish): Promise<File[]> {
  return new Promise((resolve) => {
    const input = document.createElement('input');
    Object.assign(input, { type: 'file', accept, multiple: isMultiple });
    if (fromCamera) input.capture = 'environment';
    const end = () => {
      open.delete(input);
      resolve([...(input.files ?? [])]);
    };
    input.onchange = end;
    input.oncancel = end;
    open.add(input);
    input.click();
  });
}
