import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { getDocuments } from '@/media/documents/selectors';
import { documentsActions } from '@/media/documents/actions';
import { go, press } from '../testing/person';
import { addFile } from './addFile';
import { testForms, type App } from './testForms';

/** The member's tomato diary. */
const document = ({ site }: App) => site.db.documents.find(({ id }) => id === 14)!;

const openDocument = async (app: App) => {
  // Nobody can press the buttons of a sheet that is on its way out.
  await waitFor(() => expect(screen.queryByText('Copy Download Link')).toBeNull());
  await act(async () => app.store.dispatch(documentsActions.documentsRequested('all', {}, true, '')));
  await waitFor(() => expect(getDocuments(app.store.getState(), 'all').length).toBeGreaterThan(0));
  await go('DocumentSingleScreen', { cacheId: `d${document(app).id}` });
};

testForms({
  'a new document': {
    open: () => go('CreateDocument'),
    openOther: () => go('CreateDocument', { groupId: 1 }),
    field: /^Write something/,
    fill: addFile('a.pdf', 'Browse...', 'Upload Files'),
    send: 'Upload',
    route: 'POST tessarine/v1/document/',
    cancel: 'Cancel',
  },
  'a new folder': {
    open: () => go('CreateFolder'),
    openOther: () => go('CreateFolder', { groupId: 1 }),
    field: 'Enter Folder Name',
    send: 'Create',
    route: 'POST tessarine/v1/document/folder',
    cancel: 'Cancel',
  },
  'a folder for a document that is moved': {
    open: async (app) => {
      await openDocument(app);
      await press('More');
      await fireEvent.press(await screen.findByText('Move'));
      await press('Create a Folder');
    },
    field: 'Enter Folder Name',
    send: /^ok$/i,
    closesAtOnce: true,
    route: 'POST tessarine/v1/document/folder',
  },
  'the name of a document': {
    forgets: 'unless refused',
    open: async (app) => {
      await openDocument(app);
      await press('More');
      await fireEvent.press(await screen.findByText('Rename'));
    },
    closesAtOnce: true,
    field: /^Rename/,
    send: /^ok$/i,
    route: 'PATCH tessarine/v1/document/:id',
    cancel: 'Cancel',
    elsewhere: {
      rewrite: (app, text) => void (document(app).title = text),
      change: (app) => {
        const folder = app.site.db.documents.find(({ type, author }) => type === 'folder' && author === 1)!;
        document(app).folder = folder.id;
        return { folder_id: folder.id };
      },
    },
  },
  'the description of a document': {
    open: async (app) => {
      await openDocument(app);
      await press('Edit description');
    },
    closesAtOnce: true,
    field: /^Description/,
    send: /^ok$/i,
    route: 'PATCH tessarine/v1/document/:id',
    cancel: 'Cancel',
    elsewhere: {
      rewrite: (app, text) => void (document(app).description = text),
      change: () => ({}),
    },
  },
});
