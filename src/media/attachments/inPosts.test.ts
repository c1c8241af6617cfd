/*
 * Checks that a post follows the changes made to its documents, its photos and its video's poster.
 * Before each test the app is started and logged in, and a post in the site's data is given known
 * attachments and then fetched. Changes go out through `send`, which waits for the outcome, so the
 * store can be read on the next line. The results are read through selectors, as the screens would
 * get them.
 */
import { waitFor } from '@testing-library/react-native';
import { getActivityById } from '@/activity/cache/selectors';
import type { MediaRecord } from '@/api/records';
import { setUpApp } from '@/app/testing';
import type { Action } from '@/store/action';
import { documentsActions } from '../documents/actions';
import { getAttachedDocument } from '../documents/selectors';
import { profilePhotoActions } from '../owners/actions';
import { photoActions } from '../photos/actions';
import { getMediaById } from '../records/selectors';
import { videoThumbDeleteRequested, videoThumbReplaceRequested } from '../uploads/actions';
import { cacheDirectory, writeFile } from '@/platform/files';
import { documentToViewModel } from '../documents/viewModel';

const app = setUpApp();
let postId: number;
/**
 * Reads the store anew on each call. A value taken from it before a change is therefore the old
 * copy, which the tests use on purpose.
 */
const post = () => getActivityById(app.store.getState())(String(postId));

/**
 * Waits for one more action of the type `outcome` than there was before the dispatch. The type may
 * have occurred already, and a check for its mere presence would then pass before the request is
 * done.
 */
const send = async (action: Action, outcome: string) => {
  const count = () => app.types.filter((type) => type === outcome).length;
  const before = count();
  app.store.dispatch(action);
  await waitFor(() => expect(count()).toBe(before + 1));
};

// One of the member's posts, with two photos, a video and two documents.
beforeEach(async () => {
  await app.launch();
  await app.start();
  await app.logIn();
  const { activity, media } = app.site.db;
  const stored = activity.find(({ author, root, group }) => author === 1 && !root && !group)!;
  // The link is set on both sides: the post lists the ids here, and the media records name the
  // post below.
  Object.assign(stored, { media: [397, 398], videos: [400], documents: [14, 15] });
  postId = stored.id;
  for (const one of media) if ([397, 398, 400].includes(one.id)) one.activity = postId;
  // This comes last, since the store has to receive the post with its attachments already in
  // place.
  await send(photoActions.photoActivityFetchRequest(postId, 397), 'PHOTO_ACTIVITY_FETCH_SUCCESS');
});

test('a post shows the new name of its document, and no deleted one', async () => {
  const diary = documentToViewModel(post()!.bp_documents![0]!);
  await send(documentsActions.documentUpdateRequest(diary, { title: 'Ingrid' }), 'DOCUMENT_UPDATE_SUCCESS');
  await send(documentsActions.deleteDocumentRequest(15, 'document'), 'DOCUMENT_DELETE_SUCCESS');
  expect(post()?.bp_documents).toMatchObject([{ filename: 'Ingrid.pdf' }]);
});

test("a copy in a message or a reply follows too, unless it is newer than the member's change", async () => {
  // Both copies are taken before the changes and stand for what a message or a reply still holds.
  const [diary, other] = post()!.bp_documents!;
  await send(
    documentsActions.documentUpdateRequest(documentToViewModel(diary!), { title: 'Ingrid' }),
    'DOCUMENT_UPDATE_SUCCESS',
  );
  await send(documentsActions.deleteDocumentRequest(15, 'document'), 'DOCUMENT_DELETE_SUCCESS');
  // The far date makes this copy newer than the update above whenever the test is run, so its own
  // name has to stay.
  const newer = { ...diary!, filename: 'Newer.pdf', date_modified: '2999-01-01T00:00:00' };
  // The three copies are in turn renamed, deleted and newer, and the deleted one has to come back
  // as null.
  const shown = [diary!, other!, newer].map((copy) => getAttachedDocument(app.store.getState(), copy));
  expect(shown).toMatchObject([{ filename: 'Ingrid.pdf' }, null, { filename: 'Newer.pdf' }]);
});

test('deleting one photo leaves the post with the others', async () => {
  await send(photoActions.deletePhotos([397], postId), 'PHOTOS_DELETE_SUCCESS');
  expect(post()).toMatchObject({ bp_media_ids: [{ id: 398 }], bp_videos: [{ id: 400 }] });
});

test("a video's poster is refused, uploaded and deleted, and its post and the lists follow", async () => {
  const posterOf = (video?: MediaRecord) => video?.attachment_data?.full;
  const poster = () => posterOf(post()?.bp_videos?.[0]);
  const listed = () => posterOf(getMediaById(app.store.getState())('400'));
  // Loads the member's videos as a list, the second place besides the post where the poster has to
  // change.
  await send(profilePhotoActions.requestProfileVideos('my-videos', {}, true, '', 1), 'PROFILE_VIDEOS_REQUEST_SUCCESS');
  const target = { videoId: 400, parentActivityId: postId };
  const path = `${cacheDirectory}a.png`;
  await writeFile(path, 'png');
  const upload = videoThumbReplaceRequested({
    ...target,
    mediatype: 'file',
    path,
    mimeType: 'image/png',
    name: 'a.png',
  });

  // Just one upload is refused, so the same action can be sent again below and succeed.
  app.site.fail('POST tessarine/v1/video/:id/poster', { status: 413, message: 'Too large.' }, 1);
  app.store.dispatch(upload);
  await waitFor(() => expect(app.store.getState().videos.updatingPosterError).toBe('Too large.'));
  // The busy flag has to be down again after a refusal, or the form would seem to be still
  // uploading.
  expect(app.store.getState().videos.updatingPoster).toBe(false);

  await send(upload, 'VIDEO_THUMB_REPLACE_SUCCESS');
  // The second entry is compared with the post's own poster, so the post and the list have to
  // agree on the very same address.
  expect([poster(), listed()]).toEqual([expect.stringContaining('uploads'), poster()]);

  // The deletion names the poster by its id, which is read from the site's data after the upload.
  const attachmentId = app.site.db.media.find(({ id }) => id === 400)!.posters![0]!.id;
  await send(videoThumbDeleteRequested({ ...target, mediatype: 'id', attachmentId }), 'VIDEO_THUMB_DELETE_SUCCESS');
  expect([poster(), listed()]).toEqual([expect.stringContaining('field-1'), poster()]);
});
