import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { picked } from '@/content/composer/testing';
import { getDocuments } from '@/media/documents/selectors';
import { documentsActions } from '@/media/documents/actions';
import { getAlbumsMap } from '@/media/records/selectors';
import { playPhone } from '@/platform/testing';
import { answer, go, press } from '../testing/person';
import type { App, Form } from './table';

const TITLE = 'Enter album title';

const uploads = ({ types }: App) => types.filter((type) => type.endsWith('UPLOAD_SUCCESS')).length;

/** Chooses a picture, film or document that the phone has. An album's sheet asks first whether it is there. */
const addFile =
  (name: string, source: string, ...buttons: string[]) =>
  async (app: App) => {
    const before = uploads(app);
    const file = await picked(name);
    playPhone.willPick([file]);
    playPhone.willPickDocuments([file]);
    for (const button of buttons) await press(button);
    await answer(source);
    await waitFor(() => expect(uploads(app)).toBe(before + 1));
  };

/** The member's tomato diary. */
const document = ({ site }: App) => site.db.documents.find(({ id }) => id === 14)!;
const photo = ({ site }: App) => site.db.media.find(({ author }) => author === 1)!;
const album = ({ site }: App) => site.db.albums.find(({ author }) => author === 1)!;

const openDocument = async (app: App) => {
  await act(async () => app.store.dispatch(documentsActions.documentsRequested('all', {}, true, '')));
  await waitFor(() => expect(getDocuments(app.store.getState(), 'all').length).toBeGreaterThan(0));
  await go('DocumentSingleScreen', { cacheId: `d${document(app).id}` });
};

export const mediaForms: Record<string, Form> = {
  'new photos': {
    open: () => go('CreateNewPhotosScreen'),
    field: /^Write something about your photos/,
    fill: addFile('a.png', 'Gallery', 'Add Photos'),
    send: 'Upload',
    route: 'POST tessarine/v1/media',
    cancel: 'Cancel',
    photos: ['Add Photos'],
  },
  'new videos': {
    open: () => go('CreateNewVideosScreen'),
    field: /^Write something about your videos/,
    fill: addFile('a.mp4', 'Gallery', 'Add Videos'),
    send: 'Upload',
    route: 'POST tessarine/v1/video',
    cancel: 'Cancel',
  },
  'photos for a profile': {
    open: () => go('AddNewProfilePhoto'),
    field: TITLE,
    fill: addFile('a.png', 'Gallery', 'Add Photos', 'Upload Photos'),
    send: 'Create',
    route: 'POST tessarine/v1/media',
    closesAtOnce: true,
    cancel: 'Cancel',
  },
  'photos for a group': {
    open: () => go('AddNewGroupPhoto', { groupId: 1 }),
    field: TITLE,
    fill: addFile('a.png', 'Gallery', 'Add Photos', 'Upload Photos'),
    send: 'Create',
    route: 'POST tessarine/v1/media',
    closesAtOnce: true,
    cancel: 'Cancel',
  },
  'a new album': {
    open: () => go('CreateNewAlbum'),
    field: TITLE,
    send: 'Create',
    route: 'POST tessarine/v1/media/albums',
    cancel: 'Cancel',
  },
  'a new document': {
    open: () => go('CreateDocument'),
    field: /^Write something/,
    fill: addFile('a.pdf', 'Browse...', 'Upload Files'),
    send: 'Upload',
    route: 'POST tessarine/v1/document/',
    cancel: 'Cancel',
  },
  'a new folder': {
    open: () => go('CreateFolder'),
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
    route: 'POST tessarine/v1/document/folder',
  },
  'the name of an album': {
    open: async (app) => {
      await go('ProfilePhotos');
      await fireEvent.press(await screen.findByText('Albums'));
      // The list may have been loaded before somebody renamed it.
      const shown = () => getAlbumsMap(app.store.getState()).get(String(album(app).id))!.title!;
      await fireEvent.press(await waitFor(() => screen.getByText(shown())));
      await press('Edit Album');
      await press('Edit');
    },
    field: 'Type album name',
    send: 'Save',
    route: 'PATCH tessarine/v1/media/albums/:id',
    cancel: 'Cancel',
    elsewhere: {
      rewrite: (app, text) => void (album(app).title = text),
      change: () => ({}),
    },
  },
  'the name of a document': {
    open: async (app) => {
      await openDocument(app);
      await press('More');
      await fireEvent.press(await screen.findByText('Rename'));
    },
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
    field: /^Description/,
    send: /^ok$/i,
    route: 'PATCH tessarine/v1/document/:id',
    cancel: 'Cancel',
    elsewhere: {
      rewrite: (app, text) => void (document(app).description = text),
      change: () => ({}),
    },
  },
  'the description of a photo': {
    open: async (app) => {
      if (!screen.queryByRole('button', { name: 'Edit description' })) {
        await go('ProfilePhotos');
        await fireEvent.press(await screen.findByTestId(`media-${photo(app).id}`));
      }
      await press('Edit description');
    },
    leave: async () => fireEvent.press(screen.getAllByRole('button', { name: 'Close' }).at(-1)!),
    field: /^Description/,
    send: /^ok$/i,
    route: 'PATCH tessarine/v1/media/:id',
    cancel: 'Cancel',
    elsewhere: {
      rewrite: (app, text) => void (photo(app).title = text),
      change: () => ({}),
    },
  },
};
