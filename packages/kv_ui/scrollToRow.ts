/** As the `ref` of the chosen row: its list, which has to be a positioned element, opens with that row on top. */
export function scrollToRow(row: HTMLElement | null): void {
  if (row?.parentElement) row.parentElement.scrollTop = row.offsetTop;
}
