import { onIos, onPhone } from './platform.ts';

/** px from which on something that covers the page is a keyboard, not the browser's own bars. */
const leastHeight = 100;

/** One types on real keys here: no keyboard comes up on the screen. */
export const hasKeys = (): boolean => !onPhone && !matchMedia('(pointer: coarse)').matches;

/** Tells how many px of the page's foot the screen's keyboard covers, 0 when it goes. */
export async function watchKeyboard(onChange: (height: number) => void): Promise<void> {
  if (!onPhone) return watchVisiblePart(onChange);
  const { Keyboard } = await import('@capacitor/keyboard');
  await Keyboard.addListener('keyboardWillShow', ({ keyboardHeight }) => {
    // Keyboards begin at the screen's lower edge; some phones have a bar of their own between it and the page.
    onChange(Math.max(keyboardHeight - (screen.height - innerHeight), 0));
  });
  await Keyboard.addListener('keyboardWillHide', () => onChange(0));
}

function watchVisiblePart(onChange: (height: number) => void): void {
  const visible = visualViewport;
  visible?.addEventListener('resize', () => {
    const covered = document.documentElement.clientHeight - visible.height * visible.scale;
    onChange(covered < leastHeight ? 0 : Math.round(covered));
  });
}

/** Browsers move the page up to show the field: whoever makes room for the keyboard takes that back. */
export const undoShift = (): void => scrollTo(0, 0);

/** With the room that a field keeps below it, for what it proposes. */
const endOf = (field: Element) =>
  field.getBoundingClientRect().bottom + Number.parseFloat(getComputedStyle(field).scrollMarginBottom);

/** With our settings, iOS leaves a field under the keyboard: the page moves up, as far as the field needs it. */
export async function keepFieldInSight(): Promise<void> {
  if (!onIos) return;
  const { Keyboard } = await import('@capacitor/keyboard');
  let height = 0;
  let shift = 0;
  const move = () => {
    const field = document.activeElement?.closest('input, textarea');
    const bottom = field && height > 0 ? endOf(field) + shift : 0;
    shift = Math.max(bottom - (innerHeight - height), 0);
    document.body.style.translate = shift ? `0 ${-shift}px` : '';
  };
  // Later than it begins to come: who makes room for it has done so.
  await Keyboard.addListener('keyboardDidShow', ({ keyboardHeight }) => {
    height = keyboardHeight;
    move();
  });
  await Keyboard.addListener('keyboardWillHide', () => {
    height = 0;
    move();
  });
  addEventListener('focusin', move);
}
