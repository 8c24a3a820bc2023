/** The mouse lets go over the very button that it has pulled along: that is no click. */
export function suppressClick(element: HTMLElement): void {
  const drop = (event: Event) => event.stopPropagation();
  element.addEventListener('click', drop, { capture: true });
  setTimeout(() => element.removeEventListener('click', drop, { capture: true }));
}
