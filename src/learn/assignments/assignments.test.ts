/*
 * Drives the assignment list, the upload with its retries and the file picker through an app that
 * talks to a simulated site. A test holds or fails a request on `app.site`, dispatches actions or
 * presses buttons, and then compares the store, the site's records and the alert shown. Launching
 * the app again in the middle of a test plays a restart, which is how the tests prove that an
 * unfinished upload outlives the running app.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { answer, go, press } from '@/app/testing/person';
import { viewAsRestoreRequest, viewAsSwitchRequest } from '@/auth/viewAs/actions';
import { t } from '@/i18n';
import { cacheDirectory, writeFile } from '@/platform/files';
import { playPhone, pressAlert, shownAlert, waitForAlert } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { assignmentActions } from './actions';
import { pickFile } from './pickFile';
import { getAssignments } from './selectors';

const app = setUpApp();
/**
 * Null means that the store has no list for this step, while an empty array is a loaded list
 * without assignments.
 */
const listOf = (step: number) => getAssignments(app.store.getState(), step);

describe('a list that comes late', () => {
  // Returns once the request for step 4029 has reached the site but has no answer yet, so that the
  // test can act in between.
  async function requestHeld() {
    await app.launch();
    await app.logIn();
    const held = app.site.hold('GET tessarine-app/learndash/v1/assignments/:step', 1);
    app.store.dispatch(assignmentActions.assignmentRequested(3007, 4029, true));
    await held.arrived;
    return held;
  }

  test('does not become that of the next step', async () => {
    const held = await requestHeld();
    app.store.dispatch(assignmentActions.assignmentRequested(3007, 4030, true));
    await waitFor(() => expect(listOf(4030)).toEqual([]));
    await held.release();
    // The answer for 4029 came last, yet 4030 keeps its own empty list and 4029 has none.
    expect([listOf(4029), listOf(4030)]).toEqual([null, []]);
  });

  test('is dropped after a logout', async () => {
    const held = await requestHeld();
    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    await held.release();
    expect(app.types).not.toContain('ASSIGNMENT_REQUEST_SUCCESS');
  });
});

const UPLOAD = 'POST tessarine-app/learndash/v1/assignments/:step/upload';
const file = { uri: 'file:///plan.pdf', name: 'plan.pdf', size: 1 };

test('an upload is done even if the site answers with nothing', async () => {
  await app.launch();
  await app.logIn();
  // The success action then has no record to carry, and the upload must still count as done.
  app.site.fail(UPLOAD, { body: [] });
  app.store.dispatch(assignmentActions.assignmentUploadRequested(file, 4029));
  await waitFor(() => expect(app.store.getState().assignments.uploadState.success).toBe(true));
  expect(shownAlert()).toBeUndefined();
});

describe('a file that has no answer', () => {
  // Counts the copies that the site has stored, so 1 means handed in exactly once.
  const plan = () => app.site.db.assignments.filter(({ name }) => name === 'plan.pdf').length;
  const copy = 'DocumentPicker/plan.pdf';
  // Logs in, loads the list and starts the upload. The file is written to the present cache folder
  // whatever `folder` says, since that changes only the uri. Waiting for the one existing
  // assignment gives later checks a known starting length.
  const pick = async (
    folder = cacheDirectory,
    onProgress?: (percent: number) => void,
    account = app.site.logins.member,
  ) => {
    const picked = { ...file, uri: folder + copy };
    await writeFile(cacheDirectory + copy, 'Plan');
    await app.launch();
    await app.start();
    await app.logIn(account);
    app.store.dispatch(assignmentActions.assignmentRequested(3007, 4029, true));
    await waitFor(() => expect(listOf(4029)).toHaveLength(1));
    app.store.dispatch(assignmentActions.assignmentUploadRequested(picked, 4029, onProgress));
  };
  // Success in the store is not enough: the site must also hold a single copy, and no alert may
  // have been shown.
  const arrive = async () => {
    await waitFor(() => expect(app.store.getState().assignments.uploadState.success).toBe(true));
    expect([plan(), shownAlert()]).toEqual([1, undefined]);
  };

  test('is sent again', async () => {
    // The failure is meant for one request, so the second try gets through and the list grows from
    // 1 to 2.
    app.site.fail(UPLOAD, { page: 502 }, 1);
    await pick();
    await arrive();
    expect(listOf(4029)).toHaveLength(2);
  });

  test('starts from nothing again, and so can be cancelled, where the site fails on it each time', async () => {
    app.site.fail(UPLOAD, { page: 500 });
    const shown: number[] = [];
    await pick(undefined, (percent) => shown.push(percent));
    // The file went out in full before the site failed, hence 100. The retry must report 0 again,
    // because the upload box disables its Cancel button at 100.
    await waitFor(() => expect(shown.slice(-2)).toEqual([100, 0]));
  });

  test('is given up where the web server says that it is too large', async () => {
    app.site.fail(UPLOAD, { page: 413 });
    await pick();
    await waitForAlert();
    expect(app.store.getState().assignments.uploadState.loading).toBe(false);
    // Unlike a 500 or 502, a 413 ends the upload after one request, with an alert, since the same
    // file would be refused again.
    expect(app.site.sent(UPLOAD)).toHaveLength(1);
  });

  test('is not handed in twice', async () => {
    const held = app.site.holdAnswer(UPLOAD, 1);
    await pick();
    await held.arrived;
    // The app restarts after the upload has reached the site but before the answer is released. On
    // the next start it must find the file already handed in, which one request and one stored
    // copy prove.
    await app.launch();
    await held.release();
    await app.start();
    await arrive();
    expect(app.site.sent(UPLOAD)).toHaveLength(1);
  });

  // In the second row the uri names a folder that the file was not written to. The upload succeeds
  // only if the file is looked up in the present cache folder.
  test.each([
    ['', cacheDirectory],
    [', also if an update has moved the app’s folders', 'file:///before/the/update/'],
  ])('waits for the next start%s', async (_also, folder) => {
    const mend = app.site.fail(UPLOAD, 'dropped connection');
    await pick(folder);
    await waitFor(() => expect(app.site.sent(UPLOAD)).not.toEqual([]));
    await app.launch();
    mend();
    await app.start();
    await arrive();
  });

  test('waits for the next login of its member', async () => {
    const mend = app.site.fail(UPLOAD, 'dropped connection');
    await pick();
    await waitFor(() => expect(app.site.sent(UPLOAD)).not.toEqual([]));
    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    mend();
    // Counted before the administrator logs in, so the final `tries + 1` shows that this login
    // sent nothing and the member's own login sent the file once.
    const tries = app.site.sent(UPLOAD).length;
    await app.logIn(app.site.logins.administrator);
    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    await app.logIn();
    await arrive();
    expect(app.site.sent(UPLOAD)).toHaveLength(tries + 1);
  });

  test('waits for the administrator who picked it while they see the app as a member', async () => {
    const mend = app.site.fail(UPLOAD, 'dropped connection');
    const { assignments, progress } = app.site.db;
    // `pick` waits for a list of one assignment, so the one of step 4029 has to belong to user 2
    // here.
    assignments.find(({ step }) => step === 4029)!.author = 2;
    progress[2] = progress[1]!;
    await pick(undefined, undefined, app.site.logins.administrator);
    await waitFor(() => expect(app.site.sent(UPLOAD)).not.toEqual([]));
    // Logging in has already recorded types. Emptying the array makes the next wait look for the
    // start that follows the switch.
    app.types.length = 0;
    app.store.dispatch(viewAsSwitchRequest({ id: 1, name: 'Mara' }));
    await waitFor(() => expect(app.types).toContain('APP_INITIALISATION_FINISHED'));
    mend();
    const tries = app.site.sent(UPLOAD).length;
    // Null rather than false: in the member's view no upload has begun, although the
    // administrator's is still waiting.
    expect(app.store.getState().assignments.uploadState.loading).toBeNull();
    app.store.dispatch(viewAsRestoreRequest());
    await arrive();
    expect(app.site.sent(UPLOAD)).toHaveLength(tries + 1);
    // The file is handed in under the administrator's id, not under that of the member being
    // viewed.
    expect(app.site.db.assignments.find(({ name }) => name === 'plan.pdf')?.author).toBe(2);
  });

  test('is no more sent after "Cancel"', async () => {
    app.site.fail(UPLOAD, 'dropped connection', 1);
    await pick();
    await waitFor(() => expect(app.site.sent(UPLOAD)).toHaveLength(1));
    app.store.dispatch(assignmentActions.assignmentUploadCancel());
    // A restart would send an upload that was still kept, so this shows that cancelling also drops
    // it for later starts.
    await app.launch();
    await app.start();
    expect([plan(), app.store.getState().assignments.uploadState.loading]).toEqual([0, null]);
  });
});

test('while the phone still prepares a file, no second one can be picked', async () => {
  const { store, close } = await openApp(app.site);
  app.store = store;
  await app.logIn();
  await waitFor(() => screen.getAllByLabelText('Forums'));
  await go('LessonSingleScreen', { courseId: 3007, lessonId: 4029 });
  const path = `${cacheDirectory}tray.png`;
  await writeFile(path, 'Tray');
  // Left unresolved, this keeps the phone busy with the picked image while the test looks at the
  // button.
  const prepared = Promise.withResolvers<void>();
  playPhone.willPick([{ path, mime: 'image/png', size: 4, width: 40, height: 30 }], prepared.promise);
  await press('Upload Assignments');
  await answer('Gallery');
  expect(screen.getByRole('button', { name: 'Upload Assignments' })).toBeDisabled();
  await act(async () => prepared.resolve());
  await screen.findByText('tray.png');
  await waitFor(() => expect(screen.getByRole('button', { name: 'Upload Assignments' })).toBeEnabled());
  await close();
});

test('a cancelled upload ends without a word', async () => {
  await app.launch();
  await app.logIn();
  const held = app.site.hold(UPLOAD);
  app.store.dispatch(assignmentActions.assignmentUploadRequested(file, 4029));
  await held.arrived;
  app.store.dispatch(assignmentActions.assignmentUploadCancel());
  // The answer is let go only after the cancel, so a late reply must change neither the state nor
  // bring up an alert.
  await held.release();
  expect(app.store.getState().assignments.uploadState).toMatchObject({ loading: false, success: false, error: null });
  expect(shownAlert()).toBeUndefined();
});

// The limit of 2 means 2 × 1024² = 2097152 bytes, with a little tolerance. Divided by 1024², the
// first two sizes give about 2.0000496 and 2.0000505, either side of 2.00005, where rounding to
// four decimals turns from 2.0000 to 2.0001.
test.each([
  ['plan.pdf', 2 * 1024 ** 2 + 52, undefined],
  ['plan.pdf', 2 * 1024 ** 2 + 53, 'Maximum upload file size: 2'],
  ['plan.docx', 1, 'Allowed file types: pdf, png'],
])('%s of %d bytes is refused with %p', async (name, size, message) => {
  const handleDocSelection = jest.fn();
  playPhone.willPickDocuments([{ uri: `file:///${name}`, name, size }]);
  // Not awaited yet, because the picker's question is answered by the press that follows.
  const picking = pickFile({
    t,
    handleDocSelection,
    settings: { file_extensions: ['pdf', 'png'], file_size_limit: '2' },
  });
  pressAlert('Browse...');
  await picking;
  expect(shownAlert()?.message).toBe(message);
  expect(handleDocSelection).toHaveBeenCalledTimes(message ? 0 : 1);
});
