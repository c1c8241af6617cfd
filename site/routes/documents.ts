import type { Document } from '../data/documents.ts';
import { address, type Db } from '../data/index.ts';
import { now } from '../data/time.ts';
import { embedMember, fullName, isAdministrator } from './members.ts';
import {
  find,
  listOf,
  matches,
  nextId,
  paged,
  Refusal,
  signedIn,
  type Call,
  type Eyes,
  type Routes,
} from '../server/route.ts';
import { keepUpload } from './uploads.ts';

const kinds: Record<string, string> = {
  pdf: 'PDF document',
  xlsx: 'Spreadsheet',
  docx: 'Text document',
  txt: 'Plain text',
};

export function showDocument(document: Document, eyes: Eyes) {
  const { db, viewer } = eyes;
  const author = db.members.find(({ id }) => id === document.author);
  const group = db.groups.find(({ id }) => id === document.group);
  const may = viewer?.id === document.author || isAdministrator(viewer);
  return {
    id: document.id,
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
    privacy: document.privacy,
    visibility: document.privacy,
    description: document.description,
    date_created: document.modified,
    date_modified: document.modified,
    download_url: document.file ?? `${address}/uploads/document-${document.id}`,
    svg_icon: '',
    activity_id: 0,
    can_report: Boolean(viewer) && !may,
    reported: false,
    report_button_text: 'Report',
    report_type: 'document',
    user_permissions: {
      download: true,
      copy_download_link: true,
      rename: may,
      move: may,
      edit_privacy: may,
      delete: may,
      edit_description: may,
    },
    _embedded: { user: embedMember(document.author, eyes), activity: [], group: [] },
  };
}

const orders: Record<string, (a: Document, b: Document) => number> = {
  title: (a, b) => a.title.localeCompare(b.title),
  date_modified: (a, b) => b.modified.localeCompare(a.modified),
  group_id: (a, b) => a.group - b.group,
};

function listDocuments(call: Call) {
  const { db, query, viewer } = call;
  const whose = Number(query.user_id) || (query.scope === 'personal' ? (viewer?.id ?? -1) : 0);
  const found = db.documents
    .filter(
      ({ folder, author, group, title, privacy }) =>
        privacy &&
        (query.search || folder === (Number(query.folder_id) || 0)) &&
        (!whose || author === whose) &&
        (query.scope !== 'groups' || group > 0) &&
        (!query.group_id || group === Number(query.group_id)) &&
        matches(query.search, title),
    )
    .toSorted((a, b) => b.type.localeCompare(a.type) || (orders[query.orderby] ?? orders.title!)(a, b));
  return paged(call, found).map((document) => showDocument(document, call));
}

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

const change = (call: Call) => {
  const document = find(call.db.documents, call.params.id, 'document');
  signedIn(call);
  const { title = document.title, privacy = document.privacy, content = document.description } = call.body;
  const folder = Number(call.body.folder_id ?? call.body.parent ?? document.folder);
  Object.assign(document, { title, privacy, description: content, folder, modified: now() });
  return showDocument(document, call);
};

const remove = (call: Call) => {
  signedIn(call);
  const gone = find(call.db.documents, call.params.id, 'document');
  const previous = showDocument(gone, call);
  call.db.documents = call.db.documents.filter((one) => one !== gone && one.folder !== gone.id);
  return { deleted: true, previous };
};

const size = (bytes: number) => (bytes > 1e6 ? `${(bytes / 1e6).toFixed(1)} MB` : `${Math.ceil(bytes / 1e3)} KB`);

export const documents: Routes = {
  'GET tessarine/v1/document': listDocuments,
  'GET tessarine/v1/document/details': () => ({
    tabs: { all: { title: 'All Documents' }, personal: { title: 'My Documents' }, groups: { title: 'My Groups' } },
    privacy: { public: 'Public', loggedin: 'All Members', friends: 'My Connections', onlyme: 'Only Me' },
  }),
  'GET tessarine/v1/document/folder/tree': ({ db }) =>
    db.documents
      .filter(({ type }) => type === 'folder')
      .map(({ id, folder, title }) => ({ id, parent: String(folder), title })),
  'GET tessarine/v1/document/folder/:id': (call) =>
    showDocument(find(call.db.documents, call.params.id, 'folder'), call),
  'POST tessarine/v1/document/folder': (call) => {
    const { db, body } = call;
    if (!body.title?.trim())
      throw new Refusal(400, 'bp_rest_folder_empty_title', 'Please enter a title for the folder.');
    const folder = Number(body.parent) || 0;
    return showDocument(create(db, signedIn(call).id, { type: 'folder', title: body.title, folder }), call);
  },
  'POST tessarine/v1/document/': (call) => {
    const { db, body } = call;
    signedIn(call);
    const ids = listOf(body.document_ids).map(Number);
    const posted = db.documents.filter(({ id }) => ids.includes(id));
    const { privacy = 'public' } = body;
    for (const one of posted)
      Object.assign(one, { privacy, folder: Number(body.folder_id) || 0, group: Number(body.group_id) || 0 });
    return { created: true, document: posted.map((one) => showDocument(one, call)) };
  },
  'PATCH tessarine/v1/document/:id': change,
  'PATCH tessarine/v1/document/folder/:id': change,
  'DELETE tessarine/v1/document/:id': remove,
  'DELETE tessarine/v1/document/folder/:id': remove,
  'POST tessarine/v1/document/upload/': (call) => {
    const { db } = call;
    const { name, url, data } = keepUpload(call, 'document');
    const [, title = name, extension = ''] = /^(.*)\.(\w+)$/.exec(name) ?? [];
    // Without a privacy it belongs to nobody's list until something is posted with it.
    const document = create(db, signedIn(call).id, {
      title,
      extension,
      size: size(data.length),
      file: url,
      privacy: '',
    });
    return { ...showDocument(document, call), name, url, text: kinds[extension] ?? '' };
  },
};
