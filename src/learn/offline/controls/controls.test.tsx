/*
 * Drives the download controls through the whole app as a member would, by opening screens,
 * pressing labelled buttons and answering alerts. The helpers look inside the card of one course,
 * the pond, because other cards carry the same buttons. Where a test needs a state that would soon
 * pass, it holds a request to the site and awaits its arrival before it presses anything. Failures
 * of the phone's storage are made by spying on the query object or on the platform modules.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { Text } from 'react-native';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { go } from '@/app/testing/person';
import { getExternalCodeSetup } from '@/hooks';
import { WithDownloadStatus, WithLocalAssets } from '@/kit/screens';
import { type RouteName } from '@/navigation';
import * as databases from '@/platform/database';
import * as files from '@/platform/files';
import { playPhone, pressAlert, shownAlert, waitForAlert } from '@/platform/testing';
import { courseActions } from '../../course/actions';
import { topicActions } from '../../step/actions';
import { getDownloadManager } from '../downloads/DownloadManager';
import { getSqliteQuery } from '../queries/SqliteQuery';
import { learndash, learnerOf, pond } from '../testing';
import type { DownloadStatusProps } from './WithDownloadStatus';

const app = setUpApp();
const learner = learnerOf(app);
const openAsMember = setUpOpening(app);

const POND = /A pond in one weekend/;
async function open(name: RouteName, params?: object) {
  await openAsMember();
  await go(name, params);
}
/**
 * Looks for the card afresh at each call, so a helper doesn't act on an element from before the
 * last render.
 */
const row = (name = POND) => screen.findByRole('link', { name });
const control = async (name: string) => within(await row()).findByRole('button', { name });
const press = async (name: string) => fireEvent.press(await control(name));

test('the cloud enrols and downloads, the ring never moves back, and the check offers to delete', async () => {
  const shown: number[] = [];
  // A custom ring that notes every progress it is given, which the built-in ring wouldn't reveal.
  getExternalCodeSetup().courseSingleApi.setDownloadProgressComponent(({ progress }) => {
    shown.push(progress);
    return <Text>Ring</Text>;
  });
  await open('CoursesSingleScreen', { id: pond.course });
  await fireEvent.press(await screen.findByRole('button', { name: 'Download course' }));
  const check = await screen.findByRole('button', { name: 'Downloaded' });
  expect(app.site.sent(`POST ${learndash}/courses/:id/enroll`)).toHaveLength(1);
  // The first value is the sliver of 0.05. The list must equal its own sorted copy, so a single
  // step back, such as 0.4 after 0.5, fails the test.
  expect([shown[0], shown.at(-1)! > 0.5, shown]).toEqual([0.05, true, shown.toSorted((a, b) => a - b)]);

  // Fails once only: the first delete ends in the alert and leaves the course in place, and the
  // second goes through.
  jest.spyOn(getSqliteQuery(), 'deleteDownload').mockRejectedValueOnce(new Error('disk'));
  await fireEvent.press(check);
  pressAlert('Delete Updated');
  expect((await waitForAlert()).title).toBe('Delete Failed');
  pressAlert('OK');
  await fireEvent.press(await screen.findByRole('button', { name: 'Downloaded' }));
  pressAlert('Delete Updated');
  await screen.findByRole('button', { name: 'Download course' });
});

test('the ring cancels, and the red cloud starts again', async () => {
  await open('MyLibraryScreen');
  const held = app.site.hold(`GET ${learndash}/lessons/:id`, 1);
  await press('Download course');
  // Only once the lesson request has arrived is the download surely under way, with the ring there
  // to press.
  await held.arrived;
  await press('Stop download');
  await control('Download course');
  // The rows must be gone from the database too, not just from the screen, or the download would
  // come back at the next start.
  await waitFor(async () => expect(await getSqliteQuery().fetchDownloads()).toEqual([]));

  // The first save fails and turns the cloud red. The mock is then used up, so pressing the red
  // cloud runs a whole download.
  jest.spyOn(getSqliteQuery(), 'saveDownloads').mockRejectedValueOnce(new Error('disk'));
  await press('Download course');
  await press('Download failed. Try again');
  await control('Downloaded');
});

test('a screen reader, which finds no button inside a card, is offered what the control does now', async () => {
  await open('MyLibraryScreen');
  const held = app.site.hold(`GET ${learndash}/lessons/:id`, 1);
  // The icons hand their label and press handler to the card through useActionOfCard, so the list
  // must change along with the icon.
  const actions = async () => (await row()).props.accessibilityActions.map(({ label }: { label: string }) => label);
  const choose = async (actionName: string) =>
    fireEvent(await row(), 'accessibilityAction', { nativeEvent: { actionName } });
  expect(await actions()).toEqual(['Download course']);
  await choose('Download course');
  await held.arrived;
  expect(await actions()).toEqual(['Stop download']);
  await choose('Stop download');
  await control('Download course');
  await waitFor(async () => expect(await getSqliteQuery().fetchDownloads()).toEqual([]));
});

test('stopping the update of a complete course asks first, and keeps the course', async () => {
  await open('MyLibraryScreen');
  await row();
  await learner.download();
  // Five seconds ahead, so that the site's course is surely newer than the copy just downloaded.
  app.site.db.courses.find(({ id }) => id === pond.course)!.modified = new Date(Date.now() + 5000).toISOString();
  // Keeps the update from finishing, so that the ring stays on the screen until the release below.
  const held = app.site.hold(`GET ${learndash}/courses/:id`, 1);
  await getDownloadManager().checkForUpdates();
  await held.arrived;
  expect((await waitForAlert()).title).toBe('Updates Available');
  pressAlert('OK');
  // The record has a lastModified from its first download, so onCancel opens the sheet instead of
  // cancelling at once.
  await press('Stop download');
  // Any answer but the first leaves the download alone, and the held update can then run to its
  // end.
  pressAlert('Cancel Updated');
  await held.release();
  await control('Downloaded');
});

test('offline only a downloaded course opens, also when the network went in the middle of its update', async () => {
  await open('MyLibraryScreen');
  await row();
  await learner.download();
  app.site.db.courses.find(({ id }) => id === pond.course)!.modified = new Date(Date.now() + 5000).toISOString();
  const held = app.site.hold(`GET ${learndash}/courses/:id`, 1);
  await getDownloadManager().checkForUpdates();
  await held.arrived;
  await act(async () => playPhone.setOffline());
  // The update was cut off halfway, so the course must open from a record that is not marked
  // complete.
  expect(learner.status()).toBe('Paused');
  const other = await row(/Tools for a lifetime/);
  expect(within(other).queryByRole('button')).toBeNull();
  // Pressed before the pond, so that a wrongly opened screen would lie beneath the right one. That
  // is why the last check includes hidden elements.
  await fireEvent.press(other);
  await fireEvent.press(await row());
  await screen.findByRole('heading', { name: POND });
  expect(screen.queryByRole('heading', { name: /Tools for a lifetime/, includeHiddenElements: true })).toBeNull();
});

test('a row of custom code learns that its course is downloaded, and finds its files', async () => {
  const video = `${app.site.url}/pictures/garden.mp4`;
  // Its three texts tell the states apart: Online before the download, No copy once the course is
  // there, and the path of the file after the press has fetched it.
  const Row = WithLocalAssets<DownloadStatusProps>(({ isDownloaded, fetchLocalAsset, localAsset }) =>
    isDownloaded ? <Text onPress={() => fetchLocalAsset(video)}>{localAsset ?? 'No copy'}</Text> : <Text>Online</Text>,
  );
  getExternalCodeSetup().coursesHooksApi.setWidgetItemCourseComponent(WithDownloadStatus(Row));
  await open('MyLibraryScreen');
  await screen.findAllByText('Online');
  await learner.download();
  await fireEvent.press(await screen.findByText('No copy'));
  expect(await screen.findByText(/^file:.*garden\.mp4$/)).toBeTruthy();
});

test('the downloaded courses are those of the member, and a new one joins them', async () => {
  // A download of member 2 on the same site. Its id is made of siteId, userId and postId, as the
  // fields show.
  const other = {
    id: '1-2-3003',
    siteId: 1,
    userId: 2,
    postId: 3003,
    type: 'course',
    status: 'Complete',
    dateAdded: 1,
  } as const;
  // Saved before the app opens, so that it is already there when the downloads are first read.
  await getSqliteQuery().saveDownloads([other]);
  await open('MyLibraryScreen');
  await row(/Saving your own seeds/);
  await fireEvent.press(screen.getByRole('button', { name: /Downloaded Courses/ }));
  await screen.findByText('You have not downloaded any courses');

  // Fails until it is restored, so the list stays empty although the download itself succeeds. The
  // init below then reads the courses again.
  const failing = jest.spyOn(getSqliteQuery(), 'fetchCourses').mockRejectedValue(new Error('disk'));
  await learner.download();
  await screen.findByText('You have not downloaded any courses');
  failing.mockRestore();
  await getDownloadManager().init();
  await row();
  expect(screen.queryByRole('link', { name: /Saving your own seeds/ })).toBeNull();
});

test('the app opens without its course database, and says that the phone is full', async () => {
  // As the connection fails, initComplete stays false, and useOfflineSupport hides every download
  // control.
  jest.spyOn(databases, 'openDatabase').mockRejectedValue(new Error('unable to open database file'));
  jest.spyOn(files, 'isStorageFull').mockResolvedValue(true);
  await open('MyLibraryScreen');
  await row();
  expect(shownAlert()?.title).toBe('Storage Full');
  expect([screen.queryByText('Downloaded Courses'), screen.queryByRole('button', { name: 'Download course' })]).toEqual(
    [null, null],
  );
});

test('a course that was just joined is in the library on the way back', async () => {
  await open('MyLibraryScreen');
  await row();
  // Dispatched while the library is open, so the new course must reach the list without the screen
  // being opened again.
  await act(async () => app.store.dispatch(courseActions.enrollCourse(3002)));
  expect(await row(/Compost without secrets/)).toBeOnTheScreen();
});

test('the downloaded courses show how far one has come meanwhile', async () => {
  await open('MyLibraryScreen');
  await row();
  await learner.download();
  await go('DownloadedCoursesScreen');
  await within(await row()).findByText('Start Course');
  // Completes one topic through the store, as the course screens would not be open here; the card
  // must follow.
  await act(async () => app.store.dispatch(topicActions.complete('complete', pond.liner, pond.plan, pond.course)));
  expect(await within(await row()).findByText('In progress')).toBeOnTheScreen();
});

// The switches are functions, so that each takes effect within its own test and before the app
// opens.
test.each([
  ['the site', () => (app.site.db.settings.features['learndash.offline'] = app.site.db.settings.features.intercom!)],
  ['custom code', () => getExternalCodeSetup().sqliteApi.disableSqlite()],
])('nothing of downloads shows where %s has switched them off', async (_, switchOff) => {
  switchOff();
  await open('MyLibraryScreen');
  // Awaited first, since buttons would also be absent from a list that has not loaded yet.
  await row();
  expect([screen.queryByText('Downloaded Courses'), screen.queryByRole('button', { name: 'Download course' })]).toEqual(
    [null, null],
  );
});
