/**
 * Use as the `ref` of the selected row. The list then opens with this row at the top. The list must be a
 * positioned element.
 */
export function scrollToRow(row: HTMLElement | null): void {
  if (row?.parentElement) row.parentElement.scrollTop = row.offsetTop;
}
