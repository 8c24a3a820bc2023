import './olderBrowsers.css';

/* Adds functions that the app uses and that web views before Chromium 103 lack. */

/** Defines a property that isn't enumerable, so that `for … in` skips it. */
const add = (target: object, name: string, value: unknown) =>
  name in target || Object.defineProperty(target, name, { value, writable: true, configurable: true });

type Test = (item: unknown, index: number, all: unknown[]) => unknown;

add(Array.prototype, 'findLastIndex', function (this: unknown[], test: Test) {
  let index = this.length - 1;
  while (index >= 0 && !test(this[index], index, this)) index--;
  return index;
});
add(Array.prototype, 'findLast', function (this: unknown[], test: Test) {
  return this[this.findLastIndex(test)];
});

add(AbortSignal, 'timeout', (ms: number) => {
  const end = new AbortController();
  setTimeout(() => end.abort(), ms);
  return end.signal;
});
add(AbortSignal.prototype, 'throwIfAborted', function (this: AbortSignal) {
  if (this.aborted) throw new DOMException('Aborted', 'AbortError');
});

// Emulates `inert` for the Tab key.
addEventListener('keydown', (event) => {
  const { activeElement } = document;
  if (event.key !== 'Tab' || event.defaultPrevented || !activeElement) return;
  event.preventDefault();
  const all = [
    ...document.querySelectorAll<HTMLElement>('a, button, input, textarea, iframe, [tabindex]'),
  ].filter((one) => one.tabIndex >= 0 && !one.closest('[inert]'));
  if (event.shiftKey) all.reverse();
  const side = event.shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING;
  const ahead = all.filter((one) => activeElement.compareDocumentPosition(one) & side);
  [...ahead, ...all].find((one) => {
    one.focus();
    // Invisible elements can't be focused.
    return document.activeElement === one;
  });
});
