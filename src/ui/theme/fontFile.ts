export const decodeBase64 = (text: string): Uint8Array => Uint8Array.from(atob(text), (c) => c.charCodeAt(0));

const TABLE_DIRECTORY = 12;
const TABLE_ENTRY = 16;

const tagAt = (file: DataView, at: number) =>
  String.fromCharCode(...[0, 1, 2, 3].map((offset) => file.getUint8(at + offset)));

const findTable = (file: DataView, tag: string): number => {
  for (let left = file.getUint16(4), at = TABLE_DIRECTORY; left > 0; left -= 1, at += TABLE_ENTRY) {
    if (tagAt(file, at) === tag) return file.getUint32(at + 8);
  }
  throw new RangeError(`The font has no table ${tag}`);
};

/** How high one line of the font is, as a multiple of the font size. Fails for what is no TrueType or OpenType font. */
export const lineHeightOf = (font: Uint8Array): number => {
  const file = new DataView(font.buffer, font.byteOffset, font.byteLength);
  const unitsPerEm = file.getUint16(findTable(file, 'head') + 18);
  const metrics = findTable(file, 'hhea');
  return (file.getInt16(metrics + 4) - file.getInt16(metrics + 6)) / unitsPerEm;
};
