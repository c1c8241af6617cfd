import { screen, waitFor } from '@testing-library/react-native';
import { Map } from 'immutable';
import { cacheDirectory, getFileInfo, writeFile } from '@/platform/files';
import { storeAttempt } from '@/quiz/storedAttempts';
import { makeAction } from '@/store/action';
import { saveStoredJsonItem } from '@/store/persistence/storage';
import { setUpApp } from '../testing';
import { setUpOpening } from '../testing/openApp';

const app = setUpApp();
const open = setUpOpening(app);

test('copies of what was picked last as long as the app runs, and what a learner hands in until the site has it', async () => {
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
  await open();
  await waitFor(async () => expect(await isThere(before!)).toBe(false));
  expect([await isThere(assignment!), await isThere(essay!)]).toEqual([true, true]);
  await writeFile(now!, 'plan');
  // Each new site starts the app again, while what was begun waits in its drafts.
  await open();
  expect(await isThere(now!)).toBe(true);
});

test('an open app stays open when the site can’t be asked for its settings again', async () => {
  await open();
  app.site.fail('POST tessarine-app/v1/batch', { status: 500, message: 'The site is tired.' });
  app.store.dispatch(makeAction('HANDLE_REST_NO_ROUTE'));
  await waitFor(() => expect(app.store.getState().appInitialisation.error).toBe('The site is tired.'));
  expect(screen.getAllByLabelText('Forums')).not.toHaveLength(0);
  expect(screen.queryByText('Error Loading')).toBeNull();
});
