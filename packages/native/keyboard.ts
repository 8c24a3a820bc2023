import { onIos, onPhone } from './platform.ts';

/** px from which on something that covers the page is a keyboard, not the browser's own bars. */
const minKeyboardHeight = 100;

/** One types on real keys here: no keyboard comes up on the screen. */
export const hasPhysicalKeyboard = (): boolean => !onPhone && !matchMedia('(pointer: coarse)').matches;

/** The height that the phone has reported for its keyboard, in px; 0 while the keyboard is closed. */
let phoneHeight = 0;

/** Whether a keyboard is open on the screen. */
export const isKeyboardOpen = (): boolean => (onPhone ? phoneHeight : coveredInBrowser()) > 0;

/** Tells how many px of the page's foot the screen's keyboard covers, 0 when it goes. */
export const watchKeyboardOverlap = (onChange: (height: number) => void): void =>
  onPhone ? watchPhone(onChange) : watchVisiblePart(onChange);

/** The phone's part of @capacitor/keyboard tells the window, and so does MainActivity on Android. */
function watchPhone(onChange: (height: number) => void): void {
  let pageHeight = innerHeight;
  const notify = () => {
    // Keyboards begin at the screen's lower edge. Some phones have a bar of their own between it and the page; what
    // is higher is another app, on a shared screen: there, keyboards begin at the page's own edge.
    const barHeight = screen.height - pageHeight;
    // Some Androids make the page itself lower, or the part of it that can be seen.
    const pageShrinkage = pageHeight - (onIos ? innerHeight : (visualViewport?.height ?? innerHeight));
    const isSystemBar = barHeight < minKeyboardHeight;
    const heightAbovePageEnd = phoneHeight - (isSystemBar ? barHeight : 0);
    onChange(Math.max(heightAbovePageEnd - pageShrinkage, 0));
  };
  const change = ({ keyboardHeight = 0 }: Event & { keyboardHeight?: number }) => {
    phoneHeight = keyboardHeight;
    notify();
  };
  addEventListener('focusin', () => {
    if (phoneHeight === 0) pageHeight = innerHeight;
  });
  addEventListener('keyboardWillShow', change);
  addEventListener('keyboardWillHide', change);
  visualViewport?.addEventListener('resize', () => phoneHeight > 0 && notify());
}

function watchVisiblePart(onChange: (height: number) => void): void {
  visualViewport?.addEventListener('resize', () => onChange(coveredInBrowser()));
}

function coveredInBrowser(): number {
  if (!visualViewport) return 0;
  const covered = document.documentElement.clientHeight - visualViewport.height * visualViewport.scale;
  return covered < minKeyboardHeight ? 0 : Math.round(covered);
}

/** Browsers move the page up to show the field: whoever makes room for the keyboard takes that back. */
export const undoShift = (): void => scrollTo(0, 0);

/** Phones leave a field under the keyboard: the page moves up, as far as the field needs it. */
export function keepFieldVisible(): void {
  let covered = 0;
  let shift = 0;
  const adjust = () => {
    const field = document.activeElement?.closest('input, textarea');
    const visibleHeight = innerHeight - covered;
    shift = field && covered > 0 ? Math.max(endOf(field, visibleHeight) + shift - visibleHeight, 0) : 0;
    document.body.style.transform = shift ? `translateY(${-shift}px)` : '';
    // PageBody adds this to its end, so that its last fields can be scrolled above the keyboard.
    document.body.style.setProperty('--hidden-by-keyboard', `${Math.max(covered - shift, 0)}px`);
  };
  watchKeyboardOverlap((height) => {
    covered = height;
    // Who makes room for it has done so then. When it goes, a double tap still finds in place what it began on.
    setTimeout(adjust, 300);
  });
  // After the click that has given the focus: what was tapped would move away before it.
  addEventListener('focusin', ({ target }) => {
    if (target instanceof Element && target.matches('input, textarea')) setTimeout(adjust);
  });
}

/** px at the screen's head below which a field can be read. */
const head = 80;

/**
 * Where what has to be in sight with a field ends: the room that it keeps below it, and the dialog that rises with it,
 * for the sake of its button. From field to field the page only goes up, unless the next one has left at the top.
 */
function endOf(field: Element, visibleHeight: number): number {
  const { top, bottom } = field.getBoundingClientRect();
  const dialog = field.closest('[data-rises]')?.getBoundingClientRect().bottom ?? 0;
  const marginBelow = Number.parseFloat(getComputedStyle(field).scrollMarginBottom);
  return Math.min(Math.max(bottom + marginBelow, dialog, visibleHeight), top - head + visibleHeight);
}
