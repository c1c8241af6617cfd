/*
 * Keeps documents and folders, which are rows of one list told apart by type and nested through
 * the folder field. Reading goes through maySee; changing and deleting go through own, which adds
 * sign-in and the right to act for the author. Where an item is put is decided by placeOf, which
 * checks the target and settles the group. An upload first becomes a row without a privacy, and
 * the later POST gives it a place and a privacy, from when on it can show up in lists.
 */
import type { Document } from '../data/documents.ts';
import { address, type Db } from '../data/index.ts';
import { now } from '../data/time.ts';
import { showGroup } from './groups.ts';
import { contentOf } from './documentFiles.ts';
import { includedIn } from './mediaRights.ts';
import { hasReported } from './reports.ts';
import { embedMember, fullName } from './members.ts';
import {
  find,
  forbidden,
  matches,
  nextId,
  paged,
  Refusal,
  signedIn,
  type Call,
  type Eyes,
  type Routes,
} from '../server/route.ts';
import { isAdministrator, mayActFor } from './rights.ts';
import { keepUpload, recordIdsOf, uploadIdOf } from './uploads.ts';

const kinds: Record<string, string> = {
  pdf: 'PDF document',
  xlsx: 'Spreadsheet',
  docx: 'Text document',
  txt: 'Plain text',
};

const groupOf = (db: Db, id: unknown) => db.groups.find((group) => group.id === Number(id));
const isMember = ({ db, viewer }: Eyes, group: number) => Boolean(viewer && groupOf(db, group)?.members[viewer.id]);
const mayChange = (document: Document, { viewer }: Eyes) => mayActFor(document.author, viewer);

/**
 * Whoever may act for the author sees the document whatever its privacy. In a group, only the
 * group counts: its documents are open to all if it is public, otherwise to its members, and the
 * privacy field is not read. The privacy levels matter only outside groups.
 */
function maySee(document: Document, eyes: Eyes) {
  const { privacy, group, author } = document;
  if (mayChange(document, eyes)) return true;
  if (group) return groupOf(eyes.db, group)?.status === 'public' || isMember(eyes, group);
  if (privacy === 'friends') return Boolean(eyes.viewer?.friends.includes(author));
  return privacy === 'loggedin' || document.isInMessage ? Boolean(eyes.viewer) : privacy !== 'onlyme';
}

const refusal = () => forbidden('do that');

function visible(call: Call, type?: Document['type']) {
  // Narrowing by type first means that a folder's id is not found where a document is asked for,
  // and the other way round.
  const rows = call.db.documents.filter((one) => !type || one.type === type);
  const document = find(rows, call.params.id, type ?? 'document');
  if (!maySee(document, call)) throw refusal();
  return document;
}

/**
 * Gives the row to change or remove, after checking sign-in, sight and the right to change, in
 * that order. remove compares rows by identity, so this must be the stored object and not a copy.
 */
function own(call: Call, type: Document['type']) {
  signedIn(call);
  const document = visible(call, type);
  if (!mayChange(document, call)) throw refusal();
  return document;
}

/**
 * Everything below a folder, at any depth. The recursion ends only because folders form a tree,
 * which change protects by refusing to move a folder into itself.
 */
const insideOf = (db: Db, id: number): Document[] =>
  db.documents.filter(({ folder }) => folder === id).flatMap((one) => [one, ...insideOf(db, one.id)]);

/** The folder and group that an item is put into, if the member may do that. */
function placeOf(call: Call, folderId: unknown, groupId: unknown) {
  const folders = call.db.documents.filter(({ type }) => type === 'folder');
  const folder = Number(folderId) ? find(folders, folderId, 'folder') : undefined;
  // The group of the target folder wins over the one asked for, even when it is 0, because ??
  // falls through only where there is no folder.
  const group = folder?.group ?? (Number(groupId) || 0);
  // In a group, being a member is enough, whoever made the folder. Outside one, the top level is
  // open to everybody, but a folder only to those who may change it.
  const isAllowed = group ? isMember(call, group) : !folder || mayChange(folder, call);
  if (!isAllowed && !isAdministrator(call.viewer)) throw refusal();
  return { folder: folder?.id ?? 0, group };
}

function newPlace(call: Call, folderId: unknown) {
  const place = placeOf(call, folderId, call.body.group_id);
  // The privacy sent is ignored in a group.
  return { ...place, privacy: place.group ? 'grouponly' : (call.body.privacy ?? 'public') };
}

export function showDocument(document: Document, eyes: Eyes) {
  const { db, viewer } = eyes;
  const author = db.members.find(({ id }) => id === document.author);
  const group = groupOf(db, document.group);
  // This drives the permissions below. Privacy can be edited on the document itself only outside
  // groups and without a post; where a post holds the document, edit_post_privacy names that post
  // instead.
  const may = mayChange(document, eyes);
  const post = db.activity.find(({ documents }) => documents.includes(document.id));
  // The stored privacy is empty until an upload is posted, so the record needs something to show.
  const privacy = document.privacy || (document.isInMessage ? 'message' : 'public');
  return {
    id: document.id,
    attachment_id: uploadIdOf(document.id),
    type: document.type,
    title: document.title,
    filename: document.extension ? `${document.title}.${document.extension}` : document.title,
    extension: document.extension,
    extension_description: kinds[document.extension] ?? '',
    size: document.size,
    count: db.documents.filter(({ folder }) => folder === document.id).length,
    folder_id: document.folder,
    group_id: document.group,
    group_name: group?.name ?? '',
    group_status: group?.status ?? '',
    user_id: document.author,
    display_name: author ? fullName(author) : '',
    privacy,
    visibility: privacy,
    description: document.description,
    date_created: document.modified,
    date_modified: document.modified,
    download_url: document.file ?? `${address}/uploads/document-${document.id}`,
    svg_icon: '',
    activity_id: post?.id ?? 0,
    can_report: Boolean(viewer) && !may,
    reported: hasReported(eyes, 'document', document.id),
    report_button_text: 'Report',
    report_type: 'document',
    user_permissions: {
      download: true,
      copy_download_link: true,
      rename: may,
      move: may,
      edit_privacy: Number(may && !post && !group),
      edit_post_privacy: may && post && !group ? post.id : 0,
      delete: may,
      edit_description: may,
    },
    _embedded: { user: embedMember(document.author, eyes), activity: [], group: group ? [showGroup(group, eyes)] : [] },
  };
}

const orders: Record<string, (a: Document, b: Document) => number> = {
  title: (a, b) => a.title.localeCompare(b.title),
  date_modified: (a, b) => b.modified.localeCompare(a.modified),
  group_id: (a, b) => a.group - b.group,
};

function listDocuments(call: Call) {
  const { db, query, viewer } = call;
  // Documents asked for by id skip the filters on folder, scope and search below, but maySee is
  // still handed on.
  if (query.include)
    return includedIn(call, db.documents, 'documents', maySee).map((document) => showDocument(document, call));
  // A user_id wins over the personal scope. Without a viewer, that scope becomes -1, which no
  // author has, since 0 would mean no filter and list everybody's documents.
  const whose = Number(query.user_id) || (query.scope === 'personal' ? (viewer?.id ?? -1) : 0);
  // Level 0 is the top. A search looks in all folders and ignores the level.
  const level = Number(query.folder_id) || 0;
  // Uploads with an empty privacy are left out. Types are sorted in reverse, which puts folders
  // before documents; within a type, an unknown or missing orderby falls back to the title.
  const found = db.documents
    .filter((document) => maySee(document, call))
    .filter(
      ({ folder, author, group, title, privacy }) =>
        privacy &&
        (query.search || folder === level) &&
        // A folder shows all that it holds, whoever put it there.
        (!whose || level || author === whose) &&
        (query.scope !== 'groups' || isMember(call, group)) &&
        (!query.group_id || group === Number(query.group_id)) &&
        matches(query.search, title),
    )
    .toSorted((a, b) => b.type.localeCompare(a.type) || (orders[query.orderby] ?? orders.title!)(a, b));
  return paged(call, found).map((document) => showDocument(document, call));
}

/**
 * The fields in more come last and replace the defaults, and the new row joins the list at once.
 */
const create = (db: Db, author: number, more: Partial<Document>): Document => {
  const document: Document = {
    id: nextId(db.documents),
    type: 'document',
    title: '',
    extension: '',
    size: '',
    folder: 0,
    group: 0,
    author,
    privacy: 'public',
    description: '',
    modified: now(),
    ...more,
  };
  db.documents.push(document);
  return document;
};

const titleOf = (title: string | undefined) => {
  // A title of spaces alone is refused, but a valid one is returned as sent, with any spaces
  // around it.
  if (!title?.trim()) throw new Refusal(400, 'bp_rest_folder_empty_title', 'Please enter a title.');
  return title;
};

const change = (type: Document['type']) => (call: Call) => {
  const document = own(call, type);
  // Fields that the request leaves out keep their present value.
  const { title = document.title, privacy = document.privacy, content = document.description } = call.body;
  // A folder names its new parent in parent, a document in folder_id. If neither is sent, the item
  // stays where it is.
  const target = Number((type === 'folder' ? call.body.parent : call.body.folder_id) ?? document.folder);
  // If folder 5 holds folder 6, moving 5 into 5 or 6 is refused. A loop like that would leave
  // insideOf and the zip of a folder running without end.
  if ([document, ...insideOf(call.db, document.id)].some(({ id }) => id === target)) {
    throw new Refusal(400, 'bp_rest_folder_invalid_parent', 'A folder cannot be moved into itself.');
  }
  // Rights to the folder are checked only for a real move, so renaming an item does not need them.
  // A move to the top level passes the present group on, so the item stays in its group.
  const place = target === document.folder ? {} : placeOf(call, target, document.group);
  // titleOf runs before Object.assign does, so a refused title leaves the document unchanged.
  Object.assign(document, place, { title: titleOf(title), privacy, description: content, modified: now() });
  return showDocument(document, call);
};

const remove = (type: Document['type']) => (call: Call) => {
  const document = own(call, type);
  // Must be taken before the removal, while the count of items inside can still be worked out.
  const previous = showDocument(document, call);
  const gone = new Set([document, ...insideOf(call.db, document.id)]);
  // The list is replaced by a new one, so a reference to db.documents held from before would still
  // contain the removed rows.
  call.db.documents = call.db.documents.filter((one) => !gone.has(one));
  return { deleted: true, previous };
};

function listFolders(call: Call) {
  const { db, query } = call;
  const group = Number(query.group_id) || 0;
  // Without a user_id the request needs a signed-in member, even for a group, where the author
  // then plays no part in the filter.
  const author = Number(query.user_id) || signedIn(call).id;
  return db.documents
    .filter(
      (one) => one.type === 'folder' && one.group === group && (group || one.author === author) && maySee(one, call),
    )
    .map(({ id, folder, title }) => ({ id, parent: String(folder), title }));
}

/**
 * Counts in thousands and rounds small files up: 1,200 bytes give "2 KB" and 1,500,000 give "1.5
 * MB".
 */
const size = (bytes: number) => (bytes > 1e6 ? `${(bytes / 1e6).toFixed(1)} MB` : `${Math.ceil(bytes / 1e3)} KB`);

export const documents: Routes = {
  'GET tessarine/v1/document': listDocuments,
  'GET tessarine/v1/document/details': () => ({
    tabs: { all: { title: 'All Documents' }, personal: { title: 'My Documents' }, groups: { title: 'My Groups' } },
    privacy: { public: 'Public', loggedin: 'All Members', friends: 'My Connections', onlyme: 'Only Me' },
  }),
  'GET tessarine/v1/document/folder/tree': listFolders,
  'GET tessarine/v1/document/folder/:id': (call) => showDocument(visible(call, 'folder'), call),
  'GET /uploads/document-:id': (call) => contentOf(visible(call), call.db, (one) => maySee(one, call)),
  'POST tessarine/v1/document/folder': (call) => {
    const { id } = signedIn(call);
    // The folder field that newPlace adds is the parent of the new folder, 0 at the top level.
    const folder = { type: 'folder', title: titleOf(call.body.title), ...newPlace(call, call.body.parent) } as const;
    return showDocument(create(call.db, id, folder), call);
  },
  'POST tessarine/v1/document/': (call) => {
    const { db, body } = call;
    const member = signedIn(call).id;
    const ids = recordIdsOf(body.document_ids).map(Number);
    // Ids of documents by other members are dropped silently; the request is refused only when
    // none of its own remain.
    const posted = db.documents.filter(({ id, author }) => ids.includes(id) && author === member);
    if (!posted.length) throw new Refusal(400, 'bp_rest_no_document_found', 'Sorry, no document was uploaded.');
    // Worked out once, before the loop, so a refused place leaves every document as it was.
    const place = newPlace(call, body.folder_id);
    for (const one of posted) Object.assign(one, place, { description: body.content ?? '' });
    return { created: true, document: posted.map((one) => showDocument(one, call)) };
  },
  'PATCH tessarine/v1/document/:id': change('document'),
  'PATCH tessarine/v1/document/folder/:id': change('folder'),
  'DELETE tessarine/v1/document/:id': remove('document'),
  'DELETE tessarine/v1/document/folder/:id': remove('folder'),
  'POST tessarine/v1/document/upload/': (call) => {
    const { db } = call;
    const { name, url, data } = keepUpload(call, 'document');
    // The last dot divides the name: "plan.final.pdf" gives the title "plan.final" and the
    // extension "pdf". Where nothing matches, as with "README", the defaults keep the whole name
    // as title and leave the extension empty.
    const [, title = name, extension = ''] = /^(.*)\.(\w+)$/.exec(name) ?? [];
    // Without a privacy it belongs to nobody's list until something is posted with it.
    const document = create(db, signedIn(call).id, {
      title,
      extension,
      size: size(data.length),
      file: url,
      privacy: '',
      isInMessage: call.body.component === 'messages' || Boolean(call.body.thread_id),
    });
    // The id in the answer is that of the upload and replaces the document's own, so the spread
    // must come first.
    return { ...showDocument(document, call), id: uploadIdOf(document.id), name, url, text: kinds[extension] ?? '' };
  },
};
