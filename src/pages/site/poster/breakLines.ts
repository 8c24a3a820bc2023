/** Maximum number of characters that are considered. Far more than fit, because some characters have no width. */
const maxLength = 400;

/** Breaks a text into at most `count` lines. Text that doesn't fit is replaced by "…". */
export function breakLines(text: string, count: number, fits: (line: string) => boolean): string[] {
  const lines: string[] = [];
  let rest = [...text].slice(0, maxLength);
  while (rest.length > 0 && lines.length < count) {
    if (fits(rest.join(''))) return [...lines, rest.join('')];
    const isLastLine = lines.length === count - 1;
    const line = (length: number) => rest.slice(0, length).join('') + (isLastLine ? '…' : '');
    let length = 1;
    // Start with few characters, because the text can be far longer than a line.
    while (fits(line(length + 1))) length++;
    lines.push(line(length));
    rest = rest.slice(length);
  }
  return lines;
}
