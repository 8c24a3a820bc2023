interface FileWish {
  /** Accepted MIME types, such as "image/*,video/*". By default, all files. */
  accept?: string;
  isMultiple?: boolean;
  /** Phones open the camera at once. Other devices ignore this. */
  fromCamera?: boolean;
}

/**
 * Keeps a reference to each open input, because WebKit would otherwise discard it, with the chosen files,
 * while the user is still choosing.
 */
const open = new Set<HTMLInputElement>();

/**
 * Opens the system's file chooser, which needs no permission. Browsers and web views only allow this right
 * after a touch. Returns no files if the user cancels.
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
