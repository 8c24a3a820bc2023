interface FileWish {
  /** Types, as "image/*,video/*"; any when left out. */
  accept?: string;
  isMultiple?: boolean;
  /** Phones open their camera at once, other machines ignore it. */
  fromCamera?: boolean;
}

/**
 * By the system's own chooser, which needs no permission for what the user picks there. Browsers and web views open
 * it only right after a touch. No files when the user gives up.
 */
export function chooseFiles({ accept = '', isMultiple = false, fromCamera }: FileWish): Promise<File[]> {
  return new Promise((resolve) => {
    const input = document.createElement('input');
    Object.assign(input, { type: 'file', accept, multiple: isMultiple });
    if (fromCamera) input.capture = 'environment';
    input.onchange = () => resolve([...(input.files ?? [])]);
    input.oncancel = () => resolve([]);
    input.click();
  });
}
