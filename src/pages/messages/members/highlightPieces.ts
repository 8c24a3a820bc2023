/** Splits a text at each occurrence of the keyword, ignoring case. Every second piece is a match. */
export function highlightPieces(text: string, keyword: string): string[] {
  if (!keyword) return [text];
  const [searched, sought] = [text.toLowerCase(), keyword.toLowerCase()];
  const pieces: string[] = [];
  let from = 0;
  for (let at = searched.indexOf(sought); at >= 0; at = searched.indexOf(sought, from)) {
    pieces.push(text.slice(from, at), text.slice(at, at + keyword.length));
    from = at + keyword.length;
  }
  return [...pieces, text.slice(from)];
}
