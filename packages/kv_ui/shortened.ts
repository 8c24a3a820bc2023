/** Assumed number of characters per line on a page. Used to convert the character limit into a line limit. */
const line = 20;

/**
 * Shortens a text from a service or a person to what fits into one or two lines. Without this, browsers would
 * lay out the invisible rest, too, which takes seconds for a very long text. Line breaks count as full lines.
 */
export function shortened(text: string | null | undefined, letters = 200): string {
  if (!text) return '';
  const start = text
    .slice(0, letters)
    .split('\n', Math.ceil(letters / line))
    .join('\n');
  // Removes half an emoji at the end.
  return start.length < text.length ? `${start.replace(/\p{Surrogate}$/u, '')}…` : text;
}
