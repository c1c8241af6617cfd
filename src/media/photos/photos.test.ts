/*
 * Runs the whole app against a simulated site and checks the media lists, updates, deletions,
 * albums and comments through what the site was sent and what the selectors give. A test
 * dispatches an action, waits for the action type that ends it, and then reads the state. Answers
 * can be held back or replaced by failures, which makes the order of overlapping requests certain.
 * Each test starts with a fresh launch and login, so the ids of the site's sample data can be
 * written out.
 */
import { waitFor } from '@testing-library/react-native';
import { uploadIdOf } from '../../../site/routes/uploads';
import { getActivityById } from '@/activity/cache/selectors';
import { setUpApp } from '@/app/testing';
import { getExternalCodeSetup } from '@/hooks';
import { isEqual } from '@/lib/equality';
import { cacheDirectory, writeFile } from '@/platform/files';
import { pressAlert, waitForAlert } from '@/platform/testing';
import { makeAction, type Action } from '@/store/action';
import { albumActions } from '../albums/actions';
import { getAlbumPhotos } from '../albums/selectors';
import { documentsActions } from '../documents/actions';
import { hostedActions } from '../hosted/actions';
import { groupPhotoActions, profilePhotoActions } from '../owners/actions';
import { getGroupPhotos, getUsersAlbums, getUsersPhotos } from '../owners/selectors';
import { getAlbumsMap, getMediaById } from '../records/selectors';
import { albumToViewModel, photoToViewModel } from '../records/viewModels';
import { siteWideActions } from '../siteWide/actions';
import { siteWideSelectors } from '../siteWide/selectors';
import { photoActions } from './actions';
import { photoCommentActions } from './comments';

const app = setUpApp();
const state = () => app.store.getState();
/**
 * The `!` only quiets the type check. A record that is not cached still gives undefined, which the
 * tests of deletions rely on.
 */
const cached = (id: number) => getMediaById(state())(String(id))!;
const idsOf = (records: { id: number }[]) => records.map(({ id }) => id);
/**
 * The member who is logged in. Group 1 has the same number, so the place of the argument tells
 * which owner is meant.
 */
const MARA = 1;

/** Dispatches a request and waits for the action that ends it. */
async function run(action: Action, end = /(PHOTOS|ALBUM)_REQUEST_SUCCESS/) {
  // Only types from after this point count, so an earlier request of the same kind cannot end the
  // wait. They are joined into one text, which lets `end` ask for two actions in a row.
  const before = app.types.length;
  app.store.dispatch(action);
  await waitFor(() => expect(app.types.slice(before).join(' ')).toMatch(end));
}
/**
 * The `true` in these helpers asks for the list from its first page, also when it was loaded
 * before.
 */
const loadOwnPhotos = () => run(profilePhotoActions.requestProfilePhotos('my-photos', {}, true, '', MARA));
const loadGroupPhotos = () => run(groupPhotoActions.requestGroupPhotos('my-photos', {}, true, '', 1));
const loadAlbums = () => run(profilePhotoActions.fetchAllAlbums('my-albums', {}, true, '', MARA));
const ownPhotos = () => getUsersPhotos(state(), 'my-photos', MARA);

beforeEach(async () => {
  await app.launch();
  await app.start();
  await app.logIn();
});

describe('lists', () => {
  // The numbers and flags are texts here because they are compared as the site reads them from the
  // address.
  const page = { page: '1', _embed: 'true' };
  // Each row gives a name, the request, the path under the site's media routes and the full query
  // expected there.
  test.each<[string, Action, string, object]>([
    ['all photos', siteWideActions.globalPhotosRequested('all', {}, true), 'media', { ...page, per_page: '24' }],
    [
      "a search in one's groups",
      siteWideActions.globalVideosRequested('groups', {}, true, 'bean'),
      'video',
      { ...page, per_page: '24', scope: ['groups'], search: 'bean' },
    ],
    [
      "a member's videos",
      profilePhotoActions.requestProfileVideos('my-videos', {}, true, 'unsent', 7),
      'video',
      { ...page, per_page: '32', scope: ['personal'], user_id: '7' },
    ],
    [
      "a group's photos",
      groupPhotoActions.requestGroupPhotos('my-photos', {}, true, '', 1),
      'media',
      { ...page, per_page: '32', group_id: '1' },
    ],
    [
      "photos for a group's album",
      hostedActions.fetchHostedPhotos('personal', {}, true, '', MARA, 1),
      'media',
      { page: '1', _embed: 'false', per_page: '40', album_id: '0', scope: ['groups'], user_id: '1', group_id: '1' },
    ],
    [
      'an album',
      albumActions.fetchAlbumPhotos('all', {}, true, '', 71),
      'media/albums/:id',
      { _embed: 'true', media_page: '1', media_per_page: '24' },
    ],
  ])('the query for %s', async (_list, action, path, query) => {
    await run(action, /(PHOTOS|VIDEOS)_\w+_SUCCESS/);
    // Comparing with a list of one checks that a single request went out, and that its query has
    // no further fields. So the search text 'unsent' must not turn up for a member's videos.
    expect(app.site.sent(`GET tessarine/v1/${path}`).map((request) => request.query)).toEqual([query]);
  });

  test('the site-wide list pages through the hook, hides private photos, and keeps its ids over a restart', async () => {
    // The hook raises the page size to 100. The list is then complete after two pages, which the
    // check of `lastLoadedPage` and `isLastPage` shows.
    getExternalCodeSetup().photosScreenApi.setFetchParamsFilter((params) => ({ ...params, per_page: 100 }));
    await run(siteWideActions.globalPhotosRequested('all', {}, true), /FETCH_SUCCESS/);
    // Without the `true` the request goes on with the next page.
    await run(siteWideActions.globalPhotosRequested('all'), /FETCH_SUCCESS/);
    const photos = siteWideSelectors.globalPhotos.getGlobalPhotos(state(), 'all');
    expect(state().globalPhotos.all).toMatchObject({ lastLoadedPage: 2, isLastPage: true, count: photos.length });
    // Exactly one private photo is left and it is the member's own. A private photo of someone
    // else would add a second id to the list.
    expect(photos.filter(({ privacy }) => privacy === 'onlyme').map(({ user_id }) => user_id)).toEqual([MARA]);

    // Launching again stands for a restart: the ids come back from storage, but the paging begins
    // at 0.
    await app.launch();
    expect(state().globalPhotos.all.ids.toArray()).toEqual(idsOf(photos));
    expect(state().globalPhotos.all.lastLoadedPage).toBe(0);
    // Custom code goes through the tabs also before the site has named any.
    expect(siteWideSelectors.globalPhotos.getTabs(state())).toEqual({});
  });

  test('a search stops the page that another tab is loading, and leaves that tab idle', async () => {
    // Holding the first request makes sure that the search starts while the 'all' tab is still
    // loading.
    const held = app.site.hold('GET tessarine/v1/media', 1);
    app.store.dispatch(siteWideActions.globalPhotosRequested('all', {}, true));
    await held.arrived;
    await run(siteWideActions.globalPhotosRequested('personal', {}, true, 'beds'), /FETCH_SUCCESS/);
    // The held answer comes too late and has to be ignored. If it were still used,
    // `lastLoadedPage` would be 1 in place of 0.
    await held.release();
    expect(state().globalPhotos.all).toMatchObject({ loadingState: 'idle', lastLoadedPage: 0 });
  });

  test('posted photos go in front, and the paging stays as it was', async () => {
    await loadOwnPhotos();
    const before = state().profilePhotos['my-photos'];
    // The post uses the upload of a photo that is already last in the list, so the site answers
    // with an id that the list knows.
    const last = ownPhotos().at(-1)!.id;
    const post = profilePhotoActions.uploadMediaProfilePhotoRequest(
      'my-photos',
      true,
      MARA,
      [uploadIdOf(last)],
      'public',
      'Hi',
    );
    await run(post, /PROFILE_PHOTOS_REQUEST_SUCCESS/);
    const { count, isLastPage, lastLoadedPage } = before;
    expect(state().profilePhotos['my-photos']).toMatchObject({ count, isLastPage, lastLoadedPage });
    expect(ownPhotos()[0]).toMatchObject({ id: last, description: 'Hi' });
    // The photo has moved to the front. Had it been added a second time, the list would be one
    // longer than before.
    expect(ownPhotos()).toHaveLength(before.ids.get('1')!.size);
  });
});

describe('updates', () => {
  const update = 'PATCH tessarine/v1/media/:id';
  // Counts successes and failures alike, so that a test can wait until both of its updates have
  // ended.
  const ends = () => app.types.filter((type) => /MEDIA_UPDATE_(SUCCESS|FAILURE)/.test(type));
  beforeEach(loadOwnPhotos);

  test('a second update does not cancel the first, which is taken back when it fails', async () => {
    const [first, second] = ownPhotos();
    // The failure is tied to the path of the first photo, so the update of the second one goes
    // through.
    app.site.fail(`PATCH tessarine/v1/media/${first!.id}`, { status: 403 });
    app.store.dispatch(photoActions.mediaUpdateRequest(first!, { privacy: 'onlyme' }));
    // Read straight after the dispatch, before any answer: the cache shows the new value at once.
    expect(cached(first!.id).privacy).toBe('onlyme');
    app.store.dispatch(photoActions.mediaUpdateRequest(second!, { privacy: 'friends' }));
    await waitFor(() => expect(ends()).toHaveLength(2));
    // The first photo is back at its old 'public', and the second keeps what the site accepted.
    expect([cached(first!.id).privacy, cached(second!.id).privacy]).toEqual(['public', 'friends']);
  });

  test('failed updates of one photo put back the cached record, whatever the caller passed', async () => {
    const [photo] = ownPhotos();
    app.site.fail(update, { status: 500 });
    // Just an id is passed, so the record to put back cannot come from the caller.
    app.store.dispatch(photoActions.mediaUpdateRequest({ id: photo!.id }, { privacy: 'onlyme' }));
    // Sets another field than the first update, so it does not replace it and both have to end.
    app.store.dispatch(photoActions.mediaUpdateRequest({ id: photo!.id }, { album_id: 72 }));
    await waitFor(() => expect(ends()).toHaveLength(2));
    // If the second update had noted the record while the first change was still in it, its
    // failure would bring 'onlyme' back.
    expect(cached(photo!.id)).toEqual(photo);
  });

  // The last value tells whether the photo of the given id must be marked as reported. Posts and
  // photos are numbered separately, so a post with the photo's number must leave it alone.
  test.each<[string, (id: number) => object, boolean]>([
    ['a hidden photo', (id) => ({ item_type: 'media', item_id: id, hide_sitewide: true }), true],
    ['a video', (id) => ({ item_type: 'video', _embedded: { video: [{ id, reported: true }] } }), true],
    ["a post's photo", (id) => ({ item_type: 'activity', _embedded: { media: [{ id, reported: true }] } }), true],
    ['a post of the same number', (id) => ({ item_type: 'activity', item_id: id, hide_sitewide: true }), false],
    ['an unknown photo', () => ({ item_type: 'media', item_id: 9, hide_sitewide: true }), false],
  ])('the report of %s', (_what, answerFor, isMarked) => {
    const [{ id } = { id: 0 }] = ownPhotos();
    const { size } = state().mediaCache.byId;
    app.store.dispatch(makeAction('REPORT_CONTENT_SUCCESS', { response: answerFor(id) }));
    // The size of the cache is compared as well, since a report of an unknown photo must not add a
    // record for it.
    expect([cached(id).reported, state().mediaCache.byId.size]).toEqual([isMarked, size]);
  });
});

describe('deleting', () => {
  test("a group's delete checks every id: the refused photo stays, and the member is told", async () => {
    await loadGroupPhotos();
    const inGroup = () => getGroupPhotos(state(), 'my-photos', 1);
    // Picks one photo of the member's own and one of somebody else, which the site will refuse to
    // delete.
    const [own, foreign] = [true, false].map((isOwn) => inGroup().find((one) => isOwn === (one.user_id === MARA))!.id);
    // The ids go in as texts although the records hold numbers, so the lists have to match them in
    // either form.
    await run(groupPhotoActions.deleteGroupPhoto([String(own), String(foreign)], 'my-photos', true, 1), /DELETE_FAIL/);
    expect((await waitForAlert()).title).toBe('Sorry, you are not allowed to delete this media.');
    expect(idsOf(inGroup())).toContain(foreign);
    expect(idsOf(inGroup())).not.toContain(own);
  });

  test('a photo deleted on a profile or in an album leaves its post and all lists, and a post keeps its others', async () => {
    await run(siteWideActions.globalPhotosRequested('all', {}, true), /FETCH_SUCCESS/);
    await loadOwnPhotos();
    const shown = () => idsOf(siteWideSelectors.globalPhotos.getGlobalPhotos(state(), 'all'));
    const [first, second, third, last] = ownPhotos();
    // Links four photos to post 9000 in copies that are put in the cache below. The fourth is not
    // deleted and shows what the post must keep.
    const media = [first!, second!, third!, last!].map((photo) => ({ ...photo, activity_id: 9000 }));
    const posts = { 9000: { id: 9000, bp_media_ids: media } };
    // Puts the post in the cache without loading a feed. `result` is empty because no list needs
    // to show it.
    app.store.dispatch(
      makeAction('ACTIVITIES_FETCH_SUCCESS', {
        filter: 'all',
        response: { result: [], entities: { activities: posts } },
      }),
    );
    const inPost = () => idsOf(getActivityById(state())(9000)?.bp_media_ids ?? []);
    expect(inPost()).toHaveLength(4);

    // Three ways to delete follow, one photo each: from a profile, from an album, and by the
    // general request.
    await run(profilePhotoActions.deleteProfilePhoto([String(first!.id)], 'my-photos', true, MARA), /DELETE_SUCCESS/);
    await run(profilePhotoActions.deleteProfileAlbumPhoto([second!.id], 71), /PHOTO_SUCCESS/);
    // This answer uses the short form, one `true` for all photos. Its `previous` names the photo's
    // post, which is how the general request finds out about post 9000.
    app.site.fail('DELETE tessarine/v1/media', { body: { deleted: true, previous: [media[2]] } }, 1);
    await run(photoActions.deletePhotos([third!.id]), /PHOTOS_DELETE_SUCCESS/);
    expect(inPost()).toEqual([last!.id]);
    for (const photo of [first, second, third]) expect(shown()).not.toContain(photo!.id);
  });

  test('photos are deleted also where one of them was deleted on another phone', async () => {
    await loadOwnPhotos();
    const [gone, other] = idsOf(ownPhotos());
    // Removing the photo on the site alone leaves it in the app's list, as if another phone had
    // deleted it.
    app.site.db.media = app.site.db.media.filter(({ id }) => id !== gone);
    await run(profilePhotoActions.deleteProfilePhoto([gone!, other!], 'my-photos', true, MARA), /DELETE_SUCCESS/);
    // The site refuses the request for both because one is gone. That the other is gone from its
    // data too shows that it was asked for again by itself.
    expect(app.site.db.media.some(({ id }) => id === other)).toBe(false);
    for (const id of [gone, other]) expect(idsOf(ownPhotos())).not.toContain(id);
  });

  test('a photo that the site refuses to delete stays, also beside one that was deleted on another phone', async () => {
    await loadOwnPhotos();
    const [gone, refused] = idsOf(ownPhotos());
    app.site.db.media = app.site.db.media.filter(({ id }) => id !== gone);
    // Matches only the request for this one photo. The first request, for both, still reaches the
    // site and is turned down for the photo that is gone.
    const isAlone = ({ body }: { body: unknown }) => isEqual(body, { media_ids: [refused] });
    app.site.fail(isAlone, { body: { deleted: false } });
    await run(profilePhotoActions.deleteProfilePhoto([gone!, refused!], 'my-photos', true, MARA), /DELETE_FAIL/);
    expect(idsOf(ownPhotos())).toContain(refused);
    // The photo that was already gone counts as deleted and leaves the list, even though the whole
    // ends in a failure.
    expect(idsOf(ownPhotos())).not.toContain(gone);
  });

  test('a photo leaves the cache and names its post; a refused one is a failure', async () => {
    await run(siteWideActions.globalPhotosRequested('all', {}, true), /FETCH_SUCCESS/);
    await run(photoActions.deletePhotos([302]), /PHOTOS_DELETE_FAILURE/);
    await run(photoActions.deletePhotos([301]), /PHOTOS_DELETE_SUCCESS/);
    // 301 has left the cache, while 302, which the site refused, is still there.
    expect([cached(301), cached(302).id]).toEqual([undefined, 302]);
    // A deletion sets the paging of the site-wide list back to 0.
    expect(state().globalPhotos.all.lastLoadedPage).toBe(0);
  });
});

describe('albums', () => {
  beforeEach(loadAlbums);
  // Reads the state at the time of the call, so it gives the album as it is after the steps before
  // it.
  const album = (id: number) => getAlbumsMap(state()).get(String(id))!;

  test('a move fills the album and resets the list that it came from', async () => {
    await run(hostedActions.fetchHostedVideos('personal', {}, true, '', MARA), /HOSTED_VIDEOS_FETCH_SUCCESS/);
    const uploadIds = state().hostedVideos.personal.ids.toArray();
    await run(photoActions.moveVideosRequest({ uploadIds, albumId: 73, userId: MARA }), /HOSTED_VIDEOS_RESET/);
    // `userId` was given but is missing from the body, which an exact comparison proves.
    expect(app.site.sent('POST tessarine/v1/media/move')[0]!.body).toEqual({ media_ids: uploadIds, album_id: 73 });
    await run(albumActions.fetchAlbumPhotos('all', {}, true, '', 73), /ALBUM_PHOTOS_FETCH_SUCCESS/);
    expect(idsOf(getAlbumPhotos(state(), 'all', 73))).toEqual(uploadIds);
    // The moved media are videos, so they raise `videosCount` and leave `photoCount` at 0.
    expect(albumToViewModel(state())(album(73))).toMatchObject({ photoCount: 0, videosCount: uploadIds.length });

    // Some sites confirm a move without listing what was moved. That still counts as a success.
    app.site.fail('POST tessarine/v1/media/move', { body: { moved: true } }, 1);
    await run(photoActions.moveVideosRequest({ uploadIds, albumId: 73 }), /HOSTED_VIDEOS_RESET/);
    // Here the refusal is in the body, with a code and a message, and it has to end as a failure.
    app.site.fail('POST tessarine/v1/media/move', { body: { code: 'no', message: 'No.' } });
    await run(photoActions.moveVideosRequest({ uploadIds, albumId: 73 }), /PHOTO_NEW_FAIL/);
  });

  test('a deleted album takes its photos out of the posts, and all photos are asked for again', async () => {
    await run(siteWideActions.globalPhotosRequested('all', {}, true), /FETCH_SUCCESS/);
    await loadOwnPhotos();
    // Album 71 holds these photos, and `other` lies outside it, so the two posts below show both
    // outcomes.
    const inside = ownPhotos().filter(({ album_id }) => album_id === 71);
    const other = ownPhotos().find(({ album_id }) => album_id !== 71)!;
    const activities = {
      9000: { id: 9000, bp_media_ids: [...inside, other] },
      9001: { id: 9001, bp_media_ids: inside },
    };
    app.store.dispatch(
      makeAction('ACTIVITIES_FETCH_SUCCESS', { filter: 'all', response: { result: [], entities: { activities } } }),
    );
    await run(profilePhotoActions.deleteProfileAlbum(71), /ALBUMS_DELETE_SUCCESS/);
    // Post 9000 keeps the one photo from outside the album. Post 9001 had nothing else to show, so
    // it leaves the cache altogether.
    expect(idsOf(getActivityById(state())(9000)?.bp_media_ids ?? [])).toEqual([other.id]);
    expect(getActivityById(state())(9001)).toBeUndefined();
    expect(state().globalPhotos.all.lastLoadedPage).toBe(0);
  });

  test('the page after a deleted album leaves none out', async () => {
    await run(profilePhotoActions.deleteProfileAlbum(73), /ALBUMS_DELETE_SUCCESS/);
    await run(profilePhotoActions.fetchAllAlbums('my-albums', {}, false, '', MARA));
    // With one album fewer on the site, an album from page 2 may have moved up to page 1. Going on
    // with page 2 would miss it, so page 1 is asked for again.
    expect(app.site.sent('GET tessarine/v1/media/albums').at(-1)!.query).toMatchObject({ page: '1' });
  });

  test('a file is added to an album, and the flag is cleared after a failure too', async () => {
    const path = `${cacheDirectory}a.png`;
    // The upload reads a real file, so one has to be in the cache directory first.
    await writeFile(path, 'png');
    const add = profilePhotoActions.uploadProfileAlbumPhotoRequest(
      'my-albums',
      false,
      MARA,
      73,
      path,
      'a.png',
      'image/png',
    );
    await run(add, /ALBUM_PHOTO_UPLOAD_REQUEST_SUCCESS/);
    // The new photo is found in the cached album itself, without loading the album again.
    expect(album(73).media!.medias).toMatchObject([{ album_id: 73 }]);

    // An upload answered with an empty object has no photo to add, so the same action has to fail
    // this time.
    app.site.fail('POST tessarine/v1/media/upload/', { body: {} });
    await run(add, /PROFILE_PHOTOS_ALBUM_REQUEST_FAILURE/);
    expect(state().profileAlbums.details.loading).toBe(false);
  });

  test('a refusal in a group’s album is told, and changes no album', async () => {
    const refused = { status: 403, message: 'The album is closed.' };
    const path = `${cacheDirectory}a.png`;
    await writeFile(path, 'png');
    // The loading flag is sent twice, once to set it and once to clear it. Waiting for both makes
    // sure that the request is over.
    const done = /GROUP_PHOTO_ALBUM_LOADING.*GROUP_PHOTO_ALBUM_LOADING/;
    for (const [method, action] of [
      ['POST', groupPhotoActions.uploadGroupAlbumPhotoRequest('my-albums', false, 73, path, 'a.png', 'image/png')],
      ['DELETE', groupPhotoActions.deleteGroupAlbumPhoto([101], 73)],
      ['DELETE', groupPhotoActions.deleteGroupAlbum(73)],
    ] as const) {
      const before = state().albumsCache;
      // Refuses by method alone, whichever path is called. The function that comes back lifts the
      // refusal.
      const accept = app.site.fail((request) => request.method === method, refused);
      await run(action, done);
      expect(await waitForAlert()).toMatchObject({ title: refused.message });
      // Closes the alert, so that the next round waits for its own.
      pressAlert('OK');
      // `toBe` compares the object itself: not even an equal copy of the album cache may have been
      // made.
      expect(state().albumsCache).toBe(before);
      accept();
    }
  });

  test.each<[string, Action, string, RegExp]>([
    [
      'a new album',
      profilePhotoActions.createAlbumRequest('my-albums', true, MARA, [], 'A', 'public'),
      'POST',
      /ALBUM_REQUEST_FAIL/,
    ],
    ['a new name', albumActions.editAlbum(71, 'A'), 'PATCH', /ALBUM_EDIT_FAILURE/],
    ['a post', photoActions.newPhotosRequest({ uploadIds: [301] }), 'POST', /PHOTO_NEW_FAIL/],
  ])('an empty answer to %s is a failure', async (_what, action, method, failure) => {
    // The answer is no error by itself, just an object without the expected fields, and that has
    // to be noticed.
    app.site.fail((request) => request.method === method, { body: {} });
    await run(action, failure);
    // The list must not have gained an empty album from the failed creation.
    expect(idsOf(getUsersAlbums(state(), 'my-albums', MARA))).toEqual([71, 72, 73]);
  });
});

test.each<[string, (owner: object) => Action, string, () => unknown]>([
  ['albums', albumActions.albumTreeRequest, 'media/albums', () => state().photos.albumTree.tree],
  ['folders', documentsActions.foldersTreeRequest, 'document/folder/tree', () => state().documents.folderTree?.tree],
])("a move never offers another owner's %s", async (_what, request, path, tree) => {
  const own = { user_id: MARA, group_id: 0 };
  await run(request(own), /TREE_SUCCESS/);
  expect(tree()).not.toHaveLength(0);
  // Holds the next two answers, so the trees seen below are not yet the newly loaded ones.
  const held = app.site.hold(`GET tessarine/v1/${path}`, 2);
  // As after a new album or folder, whose owner may be named in full.
  app.store.dispatch(request({ user_id: MARA }));
  // The owner is the same, with `group_id` left out where it was 0 before, so the old tree stays
  // while the new one loads.
  expect(tree()).not.toHaveLength(0);
  app.store.dispatch(request({ user_id: MARA, group_id: 1 }));
  // Another owner has to clear the tree at once, before the answer. The fallback is for folders,
  // whose tree may be missing altogether.
  expect(tree() ?? []).toHaveLength(0);
  await held.release();
});

test('a photo that is described or deleted while its lists load stays so', async () => {
  // Two lists show the same photos, and a late answer to either could bring back old data.
  const loads = [loadOwnPhotos, () => run(siteWideActions.globalPhotosRequested('all', {}, true), /FETCH_SUCCESS/)];
  for (const load of loads) await load();
  const [changed, gone] = ownPhotos();
  // The answers to the second round are kept back, so they arrive with the photos as they were
  // before the changes below.
  const late = app.site.holdAnswer('GET tessarine/v1/media', 2);
  const loaded = loads.map((load) => load());
  // Two requests came from the first loads and two from the repeated ones. At four, both repeated
  // loads are under way.
  await waitFor(() => expect(app.site.sent('GET tessarine/v1/media')).toHaveLength(4));
  await run(photoActions.mediaUpdateRequest(changed!, { content: 'Ripe' }), /MEDIA_UPDATE_SUCCESS/);
  await run(photoActions.deletePhotos([gone!.id]), /PHOTOS_DELETE_SUCCESS/);
  await late.release();
  await Promise.all(loaded);
  // The late answers have now been taken in, and the saved text must have won over the older
  // record in them.
  expect(cached(changed!.id).description).toBe('Ripe');
  for (const photos of [ownPhotos(), siteWideSelectors.globalPhotos.getGlobalPhotos(state(), 'all')])
    expect(idsOf(photos)).not.toContain(gone!.id);
});

test('only the latest request for the comments of a photo is answered', async () => {
  // The first request is held, so the second one surely starts before the first has an answer.
  const held = app.site.hold('GET tessarine/v1/activity/:id/comment', 1);
  app.store.dispatch(photoCommentActions.loadPhotoActivity(2001, 301));
  await held.arrived;
  await run(photoCommentActions.loadPhotoActivity(2001, 301), /LOAD_SUCCESSFUL/);
  await held.release();
  // Both requests are the same, so only the count can show that the answer to the first was
  // dropped.
  expect(app.types.filter((type) => type === 'PHOTO_ACTIVITY_LOAD_SUCCESSFUL')).toHaveLength(1);
});

test('bare records have view models', () => {
  // The least state that the view models need here. The photo below belongs to member 2, so member
  // 1 may not edit it.
  const setting = { config: {}, currentUser: { id: MARA } };
  expect(albumToViewModel(setting)({ id: 1 })).toMatchObject({ photos: [], photoCount: 0, dateCreated: '' });
  expect(photoToViewModel(setting)({ id: 1, user_id: 2 })).toMatchObject({ can_edit: false, dateCreated: '' });
});
