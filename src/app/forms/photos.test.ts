import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { getAlbumsMap } from '@/media/records/selectors';
import { go, press } from '../testing/person';
import { addFile } from './addFile';
import { testForms, type App } from './testForms';

const TITLE = 'Enter album title';

const photo = ({ site }: App) => site.db.media.find(({ author }) => author === 1)!;
const album = ({ site }: App) => site.db.albums.find(({ author }) => author === 1)!;

testForms({
  'new photos': {
    open: () => go('CreateNewPhotosScreen'),
    openOther: () => go('CreateNewPhotosScreen', { groupId: 1 }),
    field: /^Write something about your photos/,
    fill: addFile('a.png', 'Gallery', 'Add Photos'),
    send: 'Upload',
    route: 'POST tessarine/v1/media',
    cancel: 'Cancel',
    photos: ['Add Photos'],
  },
  'new videos': {
    open: () => go('CreateNewVideosScreen'),
    openOther: () => go('CreateNewVideosScreen', { groupId: 1 }),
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
    openOther: () => go('AddNewGroupPhoto', { groupId: 13 }),
    field: TITLE,
    fill: addFile('a.png', 'Gallery', 'Add Photos', 'Upload Photos'),
    send: 'Create',
    route: 'POST tessarine/v1/media',
    closesAtOnce: true,
    cancel: 'Cancel',
  },
  'a new album': {
    open: () => go('CreateNewAlbum'),
    openOther: () => go('CreateNewAlbum', { groupId: 1 }),
    field: TITLE,
    send: 'Create',
    route: 'POST tessarine/v1/media/albums',
    cancel: 'Cancel',
  },
  'the name of an album': {
    forgets: 'unless refused',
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
  'the description of a photo': {
    open: async (app) => {
      if (!screen.queryByRole('button', { name: 'Edit description' })) {
        await go('ProfilePhotos');
        await fireEvent.press(await screen.findByTestId(`media-${photo(app).id}`));
      }
      await press('Edit description');
    },
    leave: async () => fireEvent.press(screen.getAllByRole('button', { name: 'Close' }).at(-1)!),
    closesAtOnce: true,
    field: /^Description/,
    send: /^ok$/i,
    route: 'PATCH tessarine/v1/media/:id',
    cancel: 'Cancel',
    elsewhere: {
      rewrite: (app, text) => void (photo(app).title = text),
      change: () => ({}),
    },
  },
});
