/** What fills the placeholders of a text. A numeric `count` also picks its plural form. */
export type Values = Record<string, string | number | null | undefined>;

type Piece = string | { name: string; asWritten: string };

// The rows of a list fill the same few texts over and over, so each text is cut only once.
const piecesOf = new Map<string, Piece[]>();

function cut(text: string): Piece[] {
  let pieces = piecesOf.get(text);
  if (!pieces) {
    pieces = text
      .split(/({{.*?}})/)
      .map((part, at) => (at % 2 === 0 ? part : { name: part.slice(2, -2).trim(), asWritten: part }));
    piecesOf.set(text, pieces);
  }
  return pieces;
}

/** Puts the values in place of `{{name}}`; a placeholder without a value stays as it is written. */
export function fillPlaceholders(text: string, values: Values): string {
  if (!text.includes('{{')) return text;
  let filled = '';
  for (const piece of cut(text)) {
    if (typeof piece === 'string') filled += piece;
    else if (piece.name in values) filled += values[piece.name] ?? '';
    else filled += piece.asWritten;
  }
  return filled;
}
