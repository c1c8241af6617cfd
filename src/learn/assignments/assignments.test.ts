import { waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { t } from '@/i18n';
import { playPhone, pressAlert, shownAlert } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { assignmentActions } from './actions';
import { pickFile } from './pickFile';
import { getAssignments } from './selectors';

const app = setUpApp();
const listOf = (step: number) => getAssignments(app.store.getState(), step);

describe('a list that comes late', () => {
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
  app.site.fail(UPLOAD, { body: [] });
  app.store.dispatch(assignmentActions.assignmentUploadRequested(file, 4029));
  await waitFor(() => expect(app.store.getState().assignments.uploadState.success).toBe(true));
  expect(shownAlert()).toBeUndefined();
});

test('a cancelled upload ends without a word', async () => {
  await app.launch();
  await app.logIn();
  const held = app.site.hold(UPLOAD);
  app.store.dispatch(assignmentActions.assignmentUploadRequested(file, 4029));
  await held.arrived;
  app.store.dispatch(assignmentActions.assignmentUploadCancel());
  await held.release();
  expect(app.store.getState().assignments.uploadState).toMatchObject({ loading: false, success: false, error: null });
  expect(shownAlert()).toBeUndefined();
});

test.each([
  ['plan.pdf', 2 * 1024 ** 2 + 52, undefined],
  ['plan.pdf', 2 * 1024 ** 2 + 53, 'Maximum upload file size: 2'],
  ['plan.docx', 1, 'Allowed file types: pdf, png'],
])('%s of %d bytes is refused with %p', async (name, size, message) => {
  const handleDocSelection = jest.fn();
  playPhone.willPickDocuments([{ uri: `file:///${name}`, name, size }]);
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
