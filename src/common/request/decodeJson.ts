/** Matches strings as a whole, so that digits inside them aren't changed. */
const stringsAndIntegers = /"[^"\\]*(?:\\.[^"\\]*)*"|(?<![\d.eE+-])-?\d{16,}(?![\d.eE])/g;

/** Parses a response. Integers that are too large for JavaScript, such as 19-digit ids, become strings. */
export function decodeJson(text: string): unknown {
  // Most responses contain no such numbers. `JSON.parse` alone is much faster for them.
  if (!/[:,[]\s*-?\d{16}/.test(text)) return JSON.parse(text);
  return JSON.parse(
    text.replace(stringsAndIntegers, (token) =>
      token.startsWith('"') || Number.isSafeInteger(Number(token)) ? token : `"${token}"`,
    ),
  );
}
