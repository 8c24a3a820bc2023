import { onIos, onPhone } from './platform.ts';

/** If more than this height is covered, in px, it is a keyboard and not a bar of the browser. */
const minKeyboardHeight = 100;

/** Whether the user types on a physical keyboard, so that none opens on the screen. */
export const hasPhysicalKeyboard = (): boolean => !onPhone && !matchMedia('(pointer: coarse)').matches;

/** The height that the phone has reported for its keyboard, in px; 0 while the keyboard is closed. */
let phoneHeight = 0;

export const isKeyboardOpen = (): boolean => (onPhone ? phoneHeight : coveredInBrowser()) > 0;

/**
 * Reports how much of the page's lower end the on-screen keyboard covers, in px. 0 means that the keyboard is
 * closed.
 */
export const watchKeyboardOverlap = (onChange: (height: number) => void): void =>
  onPhone ? watchPhone(onChange) : watchVisiblePart(onChange);

/** On phones, the plugin @capacitor/keyboard and, on Android, MainActivity fire these events. */
function watchPhone(onChange: (height: number) => void): void {
  let pageHeight = innerHeight;
  const notify = () => {
    // The keyboard's height is measured from the bottom of the screen. Some phones have a system bar between
    // the page and that edge, so subtract its height. If the difference is larger, the page shares the screen
    // with another app, and the keyboard starts at the bottom of the page.
    const barHeight = screen.height - pageHeight;
    // On some Android phones, the page itself or its visible part gets lower.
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

/**
 * Undoes the scrolling by which browsers show the focused field. For components that make space for the
 * keyboard themselves.
 */
export const undoShift = (): void => scrollTo(0, 0);

/** Moves the page up while the keyboard covers the focused field, because phones don't do that themselves. */
export function keepFieldVisible(): void {
  let covered = 0;
  let shift = 0;
  const adjust = () => {
    const field = document.activeElement?.closest('input, textarea');
    const visibleHeight = innerHeight - covered;
    shift = field && covered > 0 ? Math.max(endOf(field, visibleHeight) + shift - visibleHeight, 0) : 0;
    document.body.style.transform = shift ? `translateY(${-shift}px)` : '';
    // PageBody adds this height to its end, so that its last fields can be scrolled above the keyboard.
    document.body.style.setProperty('--hidden-by-keyboard', `${Math.max(covered - shift, 0)}px`);
  };
  watchKeyboardOverlap((height) => {
    covered = height;
    // Components that make space for the keyboard have done so by then. When the keyboard closes, the delay
    // also keeps buttons in place for the second half of a double tap.
    setTimeout(adjust, 300);
  });
  // Wait for the click that follows the focus. If the page moved first, the click would miss.
  addEventListener('focusin', ({ target }) => {
    if (target instanceof Element && target.matches('input, textarea')) setTimeout(adjust);
  });
}

/** Minimum distance between a readable field and the top of the screen, in px. */
const head = 80;

/**
 * Returns the position, in px, of the lower edge of everything that should be visible together with the
 * field: the space below it (`scroll-margin-bottom`), and the dialog that contains it, because of its button.
 * When the focus moves to the next field, the page doesn't move down, unless that field is hidden at the top.
 */
function endOf(field: Element, visibleHeight: number): number {
  const { top, bottom } = field.getBoundingClientRect();
  const dialog = field.closest('[data-rises]')?.getBoundingClientRect().bottom ?? 0;
  const marginBelow = Number.parseFloat(getComputedStyle(field).scrollMarginBottom);
  return Math.min(Math.max(bottom + marginBelow, dialog, visibleHeight), top - head + visibleHeight);
}
