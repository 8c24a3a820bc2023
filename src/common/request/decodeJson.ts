/** Strings are matched as a whole, so that digits inside them stay untouched. */
const stringsAndIntegers = /"[^"\\]*(?:\\.[^"\\]*)*"|(?<![\d.eE+-])-?\d{16,}(?![\d.eE])/g;

/** Decodes an answer. Whole numbers too long for JavaScript (19-digit ids) become texts of their digits. */
export function decodeJson(text: string): unknown {
  // Nearly all ids come in quotes: then the browser's own parser will do, which is far quicker.
  if (!/[:,[]\s*-?\d{16}/.test(text)) return JSON.parse(text);
  return JSON.parse(
    text.replace(stringsAndIntegers, (token) =>
      token.startsWith('"') || Number.isSafeInteger(Number(token)) ? token : `"${token}"`,
    ),
  );
}
