/** Letters that fill a line of a page. */
const line = 20;

/**
 * A text from outside for a place that shows a line or two of it: browsers lay out all the rest as well, and a huge
 * one takes them seconds. Its breaks count as the lines that they make.
 */
export function shortened(text: string | null | undefined, letters = 200): string {
  if (!text) return '';
  const start = text
    .slice(0, letters)
    .split('\n', Math.ceil(letters / line))
    .join('\n');
  // No half of an emoji stands at the end.
  return start.length < text.length ? `${start.replace(/\p{Surrogate}$/u, '')}…` : text;
}
