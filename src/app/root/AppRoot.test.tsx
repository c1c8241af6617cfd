/*
 * Starts the whole app against a played site and checks what a start keeps, removes or asks for
 * again. The tests share one app, and each opens it first, some twice, since a second opening is a
 * new start within the same process. They then steer the site, by failing or holding requests, and
 * the phone, by its network and app state, and look at the store, the files or the screen.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { Map } from 'immutable';
import { findDraft, replaceDraft } from '@/content/composer/drafts';
import { cacheDirectory, getFileInfo, writeFile } from '@/platform/files';
import { topicsActions } from '@/forums/topic/actions';
import { getNavigationService } from '@/navigation';
import { playPhone } from '@/platform/testing';
import { storeAttempt } from '@/quiz/storedAttempts';
import { makeAction } from '@/store/action';
import { saveStoredJsonItem } from '@/store/persistence/storage';
import { setUpApp } from '../testing';
import { setUpOpening } from '../testing/openApp';
import { go } from '../testing/person';

const app = setUpApp();
const open = setUpOpening(app);

test('copies of what was picked last as long as the app runs, and what is handed in or in a draft until the site has it', async () => {
  const isThere = async (uri: string) => (await getFileInfo(uri)).exists;
  const [before, now] = ['ImagePicker/film.mp4', 'DocumentPicker/plan.pdf'].map((name) => cacheDirectory + name);
  await writeFile(before!, 'film');
  const [assignment, essay] = ['plan.png', 'essay.png'].map((name) => `${cacheDirectory}ImagePicker/${name}`);
  for (const uri of [assignment!, essay!]) await writeFile(uri, 'Plan');
  const owner = { siteId: 1, userId: 999 };
  await saveStoredJsonItem('unsentAssignments', {
    plan: { owner, assignment: { uri: assignment }, lesson_topic_id: 1 },
  });
  const selectedDocument = { uri: essay!, name: 'essay.png', type: 'image/png' };
  const answer = { apiAnswer: [], questionCompleted: true, questionInternalState: { selectedDocument } };
  await storeAttempt(owner, 1, { questions: [], questionsState: Map([[0, answer]]), progress: {} });
  const screenshot = `${cacheDirectory}ImagePicker/bug.png`;
  await writeFile(screenshot, 'Bug');
  // The stored path names a directory that isn't the present cache. Once restored, the draft has
  // to point to cacheDirectory plus ImagePicker/bug.png, or the tidy-up wouldn't recognise the
  // file as one that a draft holds.
  const begun = { draft: { attachment: { uri: 'file:///before/the/update/ImagePicker/bug.png' } }, places: ['bug'] };
  await saveStoredJsonItem('drafts', { drafts: [begun] });
  await open();
  // The tidy-up isn't awaited by the start. The film's absence shows that it has come to deleting;
  // checked earlier, the three kept files would prove little.
  await waitFor(async () => expect(await isThere(before!)).toBe(false));
  expect([await isThere(assignment!), await isThere(essay!), await isThere(screenshot)]).toEqual([true, true, true]);
  expect(findDraft(['bug'])?.draft).toEqual({ attachment: { uri: screenshot } });
  await writeFile(now!, 'plan');
  // Each new site starts the app again, while what was begun waits in its drafts.
  await open();
  // The tidy-up runs once per process, so this second start leaves the file alone although no
  // draft names it.
  expect(await isThere(now!)).toBe(true);
});

test('what is on its way to the site doesn’t come back as a draft when another site is opened', async () => {
  await open();
  replaceDraft(undefined, { draft: 'Hello', places: ['a comment'], isSending: true });
  await open();
  expect(findDraft(['a comment'])).toBeUndefined();
});

test('an open app stays open when the site can’t be asked for its settings again', async () => {
  await open();
  app.site.fail('POST tessarine-app/v1/batch', { status: 500, message: 'The site is tired.' });
  app.store.dispatch(makeAction('HANDLE_REST_NO_ROUTE'));
  // The error has to be in the store first, because the two checks below would also pass before
  // the refusal came.
  await waitFor(() => expect(app.store.getState().appInitialisation.error).toBe('The site is tired.'));
  expect(screen.getAllByLabelText('Forums')).not.toHaveLength(0);
  expect(screen.queryByText('Error Loading')).toBeNull();
});

test('on a weak line the site’s answer closes no screen that was opened meanwhile', async () => {
  await open(app.site.logins.member);
  await act(async () => playPhone.setAppState('background'));
  playPhone.setAppState('active');
  app.site.db.menu.tabbar[0]!.label = 'Garden news';
  const held = app.site.hold('POST tessarine-app/v1/batch', 1);
  // Taken before the spy is set, since the mock would otherwise call itself without end.
  const { setInterval } = globalThis;
  // Intervals tick without delay during this start, so waiting that counts ticks is over at once
  // while the batch request is still held.
  const patience = jest.spyOn(globalThis, 'setInterval').mockImplementation((tick) => setInterval(tick, 0));
  await open(null);
  patience.mockRestore();
  await go('SettingsScreen');
  // The answer arrives only now, with the settings screen already open.
  await held.release();
  expect(getNavigationService().getCurrentRoute()?.name).toBe('SettingsScreen');
  await act(async () => getNavigationService().getNavigator()!.goBack());
  // The new label shows that the late answer was used and not just dropped.
  await screen.findAllByLabelText('Garden news');
});

test('filters that had no answer come once the network is back', async () => {
  // One condition catches the details requests of all four lists, whatever comes before that
  // ending in their paths.
  const isDetails = ({ path }: { path: string }) => path.endsWith('/details');
  const mend = app.site.fail(isDetails, 'dropped connection');
  await open(app.site.logins.member);
  await act(async () => playPhone.setOffline());
  for (const name of ['GroupsScreen', 'MembersScreen', 'DocumentsScreen'] as const) await go(name);
  // Mended before the network returns, or the repeated requests would be dropped as well.
  mend();
  await act(async () => playPhone.setOnline());
  const areLoaded = () => {
    const { activities, socialGroups, members, documents } = app.store.getState();
    return [activities, socialGroups, members, documents].map(({ details }) => details.loaded);
  };
  await waitFor(() => expect(areLoaded()).toEqual([true, true, true, true]));
});

test.each([
  [
    'a discussion’s replies',
    'GET tessarine/v1/reply',
    () => act(async () => void app.store.dispatch(topicsActions.navigateToTopic(1002))),
    'Ben Fischer',
  ],
  [
    'a report’s reasons',
    'GET tessarine/v1/moderation/report',
    () => go('ReportFormScreen', { type: 'activity', title: 'Report', item_type: 'activity', item_id: 2002 }),
    'Misleading',
  ],
] as const)('%s come once the network is back', async (_, route, openScreen, text) => {
  await open(app.site.logins.member);
  // Just the first request is dropped, so the text can come only from a repeated one.
  app.site.fail(route, 'dropped connection', 1);
  await openScreen();
  // The failure must be used up before the phone goes offline; otherwise it could hit the repeated
  // request instead.
  await waitFor(() => expect(app.site.sent(route)).toHaveLength(1));
  // A dropped request leaves the phone online, so it has to go offline for its return to count as
  // a change.
  await act(async () => playPhone.setOffline());
  await act(async () => playPhone.setOnline());
  await screen.findAllByText(text);
});
