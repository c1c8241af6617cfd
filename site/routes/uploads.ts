import { SentFile } from '../server/body.ts';
import { address, type Db } from '../data/index.ts';
import { Content, find, nextId, Refusal, type Routes } from '../server/route.ts';

/** Keeps a sent file and gives the address it can be fetched from. */
export function keepFile(db: Db, file: unknown) {
  if (!(file instanceof SentFile)) throw new Refusal(400, 'rest_upload_no_data', 'No data supplied.');
  const upload = { id: nextId(db.uploads), name: file.name, type: file.type, data: file.data };
  db.uploads.push(upload);
  return { ...upload, url: `${address}/uploads/${upload.id}` };
}

export const uploads: Routes = {
  'GET /uploads/:id': ({ db, params }) => {
    const { type, data } = find(db.uploads, params.id, 'upload');
    return new Content(type, data);
  },
};
