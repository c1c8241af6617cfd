/*
 * Makes the bytes of documents: an upload as it was stored, a small generated file where there is
 * none, or a zip for a folder. The PDF is written by hand, and its offsets hold only as long as
 * all of its text is ASCII.
 */
import { strToU8, zipSync, type Zippable } from 'fflate';
import type { Document } from '../data/documents.ts';
import type { Db } from '../data/index.ts';
import { Content } from '../server/route.ts';

/** One page with one line. */
export function pdfOf(line: string) {
  // Brackets and backslashes have a meaning inside a PDF string, so all but ASCII word characters,
  // spaces and commas become spaces. This also makes text.length equal the length in bytes.
  const text = `BT /F1 24 Tf 60 760 Td (${line.replace(/[^\w ,]/g, ' ')}) Tj ET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];
  let file = '%PDF-1.4\n';
  // The 6 stands for the free entry and the five objects, so it must change along with the list,
  // as must Size in the trailer.
  let table = 'xref\n0 6\n0000000000 65535 f \n';
  for (const [at, object] of objects.entries()) {
    // The offset must be noted before the object is added, as it marks where the object starts.
    table += `${String(file.length).padStart(10, '0')} 00000 n \n`;
    file += `${at + 1} 0 obj\n${object}\nendobj\n`;
  }
  return `${file}${table}trailer\n<< /Size 6 /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`;
}

function bytesOf({ file, title, extension }: Document, db: Db) {
  const upload = db.uploads.find(({ id }) => file?.endsWith(`/uploads/${id}`));
  return upload?.data ?? strToU8(extension === 'pdf' ? pdfOf(title) : `${title}\n`);
}

const types: Record<string, string> = { pdf: 'application/pdf', txt: 'text/plain', csv: 'text/csv' };

/** A document's bytes, or a folder as a zip of what the member may see of it. */
export function contentOf(document: Document, db: Db, maySee: (one: Document) => boolean) {
  if (document.type !== 'folder') {
    return new Content(types[document.extension] ?? 'application/octet-stream', bytesOf(document, db));
  }
  // Calls itself for each subfolder. A folder that the member may not see is left out with all
  // that it holds.
  const entriesOf = (id: number): Zippable =>
    Object.fromEntries(
      db.documents
        .filter((one) => one.folder === id && maySee(one))
        .map((one) =>
          one.type === 'folder' ? [one.title, entriesOf(one.id)] : [`${one.title}.${one.extension}`, bytesOf(one, db)],
        ),
    );
  return new Content('application/zip', zipSync(entriesOf(document.id)));
}
