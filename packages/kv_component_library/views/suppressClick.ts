/**
 * Ignores the click that follows when the user has dragged an element with the mouse and releases the button.
 */
export function suppressClick(element: HTMLElement): void {
  const drop = (event: Event) => event.stopPropagation();
  element.addEventListener('click', drop, { capture: true });
  setTimeout(() => element.removeEventListener('click', drop, { capture: true }));
}
