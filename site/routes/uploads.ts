import { SentFile } from '../server/body.ts';
import { address, type Db } from '../data/index.ts';
import {
  Content,
  find,
  forbidden,
  listOf,
  nextId,
  Refusal,
  signedIn,
  type Call,
  type Routes,
} from '../server/route.ts';
import { mayAddTo } from './rights.ts';

/** Keeps a sent file and gives the address it can be fetched from. */
export function keepFile(db: Db, file: unknown) {
  if (!(file instanceof SentFile)) throw new Refusal(400, 'rest_upload_no_data', 'No data supplied.');
  const upload = { id: nextId(db.uploads), name: file.name, type: file.type, data: file.data };
  db.uploads.push(upload);
  return { ...upload, url: `${address}/uploads/${upload.id}` };
}

/**
 * A file that was sent has a number of its own, by which whatever is posted with it names it. The photo, video or document
 * that it becomes has another one.
 */
const FIRST_UPLOAD = 50_000;
export const uploadIdOf = (recordId: number) => recordId + FIRST_UPLOAD;
export const recordIdsOf = (uploadIds: string | string[] | undefined) =>
  listOf(uploadIds).map((id) => String(Number(id) - FIRST_UPLOAD));

const sizeLimits = {
  image: 'bp_media_allowed_size',
  video: 'bp_video_allowed_size',
  document: 'bp_document_allowed_size',
};

/** Takes a file that a composer sends ahead of its post, if the site allows it there. */
export function keepUpload(call: Call, kind: keyof typeof sizeLimits) {
  const { db, body } = call;
  const { id } = signedIn(call);
  const { file, group_id: group, thread_id: thread } = body;
  const isInGroup = !group || mayAddTo(find(db.groups, group, 'group'), call.viewer);
  if (!isInGroup || (thread && !find(db.threads, thread, 'thread').members.includes(id))) {
    throw forbidden('upload here');
  }
  if (file instanceof SentFile) {
    if (kind === 'document' ? /\.(exe|php|js|sh)$/i.test(file.name) : !file.type.startsWith(`${kind}/`)) {
      throw new Refusal(400, 'bp_rest_upload_error', 'Sorry, you are not allowed to upload this file type.');
    }
    const megabytes = db.settings._embedded.tq_settings[0]?.platform?.[sizeLimits[kind]];
    if (file.data.length > megabytes * 2 ** 20) {
      throw new Refusal(400, 'bp_rest_upload_error', `The file is larger than ${megabytes} MB.`);
    }
  }
  return keepFile(db, file);
}

export const uploads: Routes = {
  'GET /uploads/:id': ({ db, params }) => {
    const { type, data } = find(db.uploads, params.id, 'upload');
    return new Content(type, data);
  },
};
