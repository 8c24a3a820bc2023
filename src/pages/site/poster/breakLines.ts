/** Breaks a text into a few lines, wherever they are full; what has no room ends in "…". */
export function breakLines(text: string, count: number, fits: (line: string) => boolean): string[] {
  const lines: string[] = [];
  let rest = [...text];
  while (rest.length > 0) {
    const isLast = lines.length === count - 1;
    let length = rest.length;
    const line = () => rest.slice(0, length).join('') + (isLast && length < rest.length ? '…' : '');
    while (length > 1 && !fits(line())) length--;
    lines.push(line());
    if (isLast) break;
    rest = rest.slice(length);
  }
  return lines;
}
