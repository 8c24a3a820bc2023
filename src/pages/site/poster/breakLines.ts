/** Characters that are looked at: far more than have room, yet some take none. */
const maxLength = 400;

/** Breaks a text into a few lines, wherever they are full; what has no room ends in "…". */
export function breakLines(text: string, count: number, fits: (line: string) => boolean): string[] {
  const lines: string[] = [];
  let rest = [...text].slice(0, maxLength);
  while (rest.length > 0 && lines.length < count) {
    if (fits(rest.join(''))) return [...lines, rest.join('')];
    const isLastLine = lines.length === count - 1;
    const line = (length: number) => rest.slice(0, length).join('') + (isLastLine ? '…' : '');
    let length = 1;
    // From the start: a text can be far longer than a line.
    while (fits(line(length + 1))) length++;
    lines.push(line(length));
    rest = rest.slice(length);
  }
  return lines;
}
