/**
 * Creates a PDF file with several pages, like the platform's signing service. It doesn't contain fonts, so
 * the viewer has to provide them.
 */
export function contractPdf(pages: readonly (readonly string[])[]): Uint8Array<ArrayBuffer> {
  // Objects 1 to 4 are fixed, then each page takes two numbers. With two pages: pages 5 and 7,
  // contents 6 and 8, font descriptor 9. The array must keep this order.
  const first = 5;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${pages.length} /Kids [${pages.map((_, i) => `${first + 2 * i} 0 R`).join(' ')}] >>`,
    '<< /Type /Font /Subtype /Type0 /BaseFont /STSong-Light /Encoding /UniGB-UCS2-H /DescendantFonts [4 0 R] >>',
    `<< /Type /Font /Subtype /CIDFontType0 /BaseFont /STSong-Light /DW 1000 /W [1 95 500] /FontDescriptor ${
      first + 2 * pages.length
    } 0 R /CIDSystemInfo << /Registry (Adobe) /Ordering (GB1) /Supplement 2 >> >>`,
    ...pages.flatMap((lines, i) => {
      const text = lines.map((line) => `<${toUtf16(line)}> Tj T*`).join('\n');
      const content = `BT /F1 16 Tf 32 TL 64 760 Td\n${text}\nET`;
      return [
        `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents ${first + 2 * i + 1} 0 R /Resources << /Font << /F1 3 0 R >> >> >>`,
        `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
      ];
    }),
    '<< /Type /FontDescriptor /FontName /STSong-Light /Flags 6 /FontBBox [-25 -254 1000 880] /ItalicAngle 0 /Ascent 880 /Descent -120 /CapHeight 880 /StemV 93 >>',
  ];
  // Offsets count characters, but PDF wants bytes. Both agree because `toUtf16` keeps the file
  // ASCII.
  let file = '%PDF-1.4\n';
  const places = objects.map((object, i) => {
    const place = file.length;
    file += `${i + 1} 0 obj\n${object}\nendobj\n`;
    // An entry must have exactly 20 bytes, hence the space before the line break.
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`;
  const trailer = `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF`;
  return new TextEncoder().encode(file + table + trailer);
}

/**
 * Writes four digits per UTF-16 unit, as the font's two-byte encoding needs: "A1" becomes
 * "00410031".
 */
const toUtf16 = (text: string) =>
  Array.from({ length: text.length }, (_, i) => text.charCodeAt(i).toString(16).padStart(4, '0')).join('');
