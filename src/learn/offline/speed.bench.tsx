/*
 * Times whole course downloads through the app and counts what they cause elsewhere: redraws of
 * another control and SQL statements on store changes. Both tests share one app and one learner,
 * who is logged in again before each test. The first test compares courses of different sizes, so
 * its result is a ratio and not a time that depends on the machine.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Profiler } from 'react';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { tell } from '@/app/testing/bench';
import * as downloads from '@/platform/downloads';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { block } from '../../../site/data/blocks';
import { CourseDownloadButton } from './controls/CourseDownloadButton';
import { SqliteDatabase } from './database/SqliteDatabase';
import { learndash, learnerOf, pond } from './testing';

const app = setUpApp();
const learner = learnerOf(app);
beforeEach(() => learner.openLoggedIn());

/** Lessons that all show one picture. The site's own work for a lesson grows with its course, so it is left out. */
async function timeOfCourse(id: number, lessons: number) {
  // Course 3003 with 400 lessons gets the ids 3003000 to 3003399, so courses of up to 1000 lessons
  // never share one.
  const lessons_list = Array.from({ length: lessons }, (_, at) => id * 1000 + at);
  // The course's id is part of the file name, so a picture fetched for one course can't spare the
  // next one its fetch.
  const content_native = [block('core/image', { data: { src: `${app.site.url}/pictures/jar-${id}.png?width=20` } })];
  const ends = [
    app.site.fail(`GET ${learndash}/courses/:id`, { body: { id, lessons: [{ lessons_list }] } }),
    app.site.fail(`GET ${learndash}/lessons/:id`, { body: { id: 1, content_native } }),
  ];
  const begun = Date.now();
  await learner.download(id);
  for (const end of ends) end();
  return Date.now() - begun;
}

test('a download takes as long as it has children, one fetch at a time, and a shared file once', async () => {
  // Taken before the spy replaces it, or the mock would call itself without end.
  const { download } = downloads;
  let running = 0;
  let most = 0;
  jest.spyOn(downloads, 'download').mockImplementation((...args) => {
    // Counts up before the real download begins and down once it settles, failed or not, so `most`
    // keeps the highest overlap.
    most = Math.max(most, ++running);
    const task = download(...args);
    return { ...task, result: task.result.finally(() => running--) };
  });
  // This run isn't timed, so work done just on first use doesn't make the small course look slow.
  await timeOfCourse(3001, 100);
  const small = await timeOfCourse(3002, 100);
  const large = await timeOfCourse(3003, 400);
  // Four times the lessons give a ratio of about 4 when the time grows in step with them.
  tell('A course of 400 children against one of 100', large / small, 5);
  // No two fetches overlapped, and the picture that 400 lessons show was asked for once.
  expect([most, app.site.sent('/pictures/jar-3003.png').length]).toEqual([1, 1]);
});

test('a download redraws no other control, and a change of the store runs no SQL', async () => {
  const onRender = jest.fn();
  await render(
    <Provider store={app.store}>
      <Profiler id="other" onRender={onRender}>
        <CourseDownloadButton postId={3001} size={36} />
      </Profiler>
    </Provider>,
  );
  expect(screen.getByRole('button', { name: 'Download course' })).toBeOnTheScreen();
  // Drops the renders of mounting, so that just those during the download count.
  onRender.mockClear();
  await learner.download(pond.course);
  tell('Redraws of another course’s control', onRender.mock.calls.length, 0, '');

  const database = await new SqliteDatabase().getManager();
  const spies = (['run', 'all', 'exec', 'transaction'] as const).map((method) => jest.spyOn(database, method));
  // Even counts enable and odd ones disable, so no action repeats the one before it.
  for (let count = 0; count < 100; count++) {
    await act(
      async () =>
        void app.store.dispatch(
          makeAction(count % 2 ? ActionTypes.DISABLE_MAINTENANCE_MODE : ActionTypes.ENABLE_MAINTENANCE_MODE),
        ),
    );
  }
  tell('Statements for 100 changes of the store', spies.flatMap((spy) => spy.mock.calls).length, 0, '');
});
