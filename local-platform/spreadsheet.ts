/*
 * Writes an Excel workbook by hand: the rows become the XML of a sheet, which is packed with the
 * four other parts a reader needs into an uncompressed ZIP archive. Everything is built in memory.
 */
import { crc32 } from 'node:zlib';

type Cell = string | number;

/** Returns a minimal .xlsx file with one sheet. All columns are 20 characters wide. */
export function spreadsheet(rows: readonly (readonly Cell[])[]): Uint8Array<ArrayBuffer> {
  const main = 'http://schemas.openxmlformats.org/spreadsheetml/2006/main';
  const relations = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships';
  const packaged = 'http://schemas.openxmlformats.org/package/2006';
  const type = 'application/vnd.openxmlformats-officedocument.spreadsheetml';
  // Each relationships part has a single entry, so the id can be fixed. The workbook refers to its
  // sheet by the same "r1".
  const relation = (kind: string, target: string) =>
    `<Relationships xmlns="${packaged}/relationships"><Relationship Id="r1" Type="${relations}/${kind}" Target="${target}"/></Relationships>`;
  return zip({
    '[Content_Types].xml': `<Types xmlns="${packaged}/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Override PartName="/book.xml" ContentType="${type}.sheet.main+xml"/><Override PartName="/sheet.xml" ContentType="${type}.worksheet+xml"/></Types>`,
    '_rels/.rels': relation('officeDocument', 'book.xml'),
    'book.xml': `<workbook xmlns="${main}" xmlns:r="${relations}"><sheets><sheet name="Sheet1" sheetId="1" r:id="r1"/></sheets></workbook>`,
    '_rels/book.xml.rels': relation('worksheet', 'sheet.xml'),
    'sheet.xml': `<worksheet xmlns="${main}"><sheetFormatPr defaultColWidth="20" defaultRowHeight="15"/><sheetData>${rows
      .map((cells) => `<row>${cells.map(cellXml).join('')}</row>`)
      .join('')}</sheetData></worksheet>`,
  });
}

/**
 * Cells carry no reference and are placed by their order. An empty text still yields a cell, so
 * later columns don't shift.
 */
const cellXml = (cell: Cell) =>
  typeof cell === 'number'
    ? `<c><v>${cell}</v></c>`
    : `<c t="inlineStr"><is><t>${escapeXml(cell)}</t></is></c>`;

/**
 * Replaces both signs in one pass, so the ampersand of a new entity isn't escaped again. Enough
 * for element text, but not for attributes, where quotes matter too.
 */
const escapeXml = (text: string) => text.replace(/[<&]/g, (sign) => (sign === '<' ? '&lt;' : '&amp;'));

/** Returns a ZIP archive with uncompressed files. */
function zip(files: Record<string, string>): Uint8Array<ArrayBuffer> {
  const contents: Buffer[] = [];
  const directory: Buffer[] = [];
  let offset = 0;
  for (const [path, text] of Object.entries(files)) {
    const name = Buffer.from(path);
    // Checksum and sizes below cover these bytes including the XML declaration. Sizes count bytes,
    // not characters, which differ for Chinese text.
    const data = Buffer.from(`<?xml version="1.0" encoding="UTF-8"?>\n${text}`);
    // Fields that aren't written stay 0, which for the compression method means stored. Hence both
    // sizes are the same.
    const header = Buffer.alloc(30);
    header.write('504b030414', 'hex');
    header.writeUInt32LE(crc32(data), 14);
    header.writeUInt32LE(data.length, 18);
    header.writeUInt32LE(data.length, 22);
    header.writeUInt16LE(name.length, 26);
    const entry = Buffer.alloc(46);
    entry.write('504b01021400', 'hex');
    // Both headers contain the same data about the file.
    header.copy(entry, 6, 4);
    // Where this file's own header starts, so it must be written before `offset` advances.
    entry.writeUInt32LE(offset, 42);
    contents.push(header, name, data);
    directory.push(entry, name);
    offset += header.length + name.length + data.length;
  }
  const size = directory.reduce((sum, { length }) => sum + length, 0);
  const end = Buffer.alloc(22);
  end.write('504b0506', 'hex');
  // `directory` has two buffers per file, the entry and the name: 10 buffers are 5 files.
  end.writeUInt16LE(directory.length / 2, 8);
  end.writeUInt16LE(directory.length / 2, 10);
  end.writeUInt32LE(size, 12);
  // After the loop, `offset` is the length of all contents and thus the start of the directory.
  end.writeUInt32LE(offset, 16);
  return new Uint8Array(Buffer.concat([...contents, ...directory, end]));
}
