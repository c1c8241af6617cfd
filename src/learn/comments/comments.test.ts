/*
 * Runs the course comments through a whole app with a simulated site: tests dispatch actions, wait
 * for the store to settle and read the thread through the selectors. Before each test the app is
 * launched, logged in and given thread 4001, on whose contents the expected counts and ids depend.
 */
import { waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { makeAction } from '@/store/action';
import { courseComment, courseSingleCommentsRequested, deleteCourseComment } from './actions';
import { getCourseSingleComments, getCourseThread } from './selectors';

const app = setUpApp();
const thread = () => getCourseSingleComments(app.store.getState());

/**
 * With refresh false it asks for the next page instead of starting over. The wait also ends after
 * a failed load, on which the last test relies.
 */
async function load(post: number, refresh = true) {
  app.store.dispatch(courseSingleCommentsRequested(refresh, { post }));
  await waitFor(() => expect(getCourseThread(app.store.getState()).loadingState).toBe('idle'));
}

beforeEach(async () => {
  await app.launch();
  await app.logIn();
  await load(4001);
});

test('a posted comment is held once when a later page brings it again', async () => {
  app.store.dispatch(courseComment({ post: 4001, parent: 0, content: 'Mine' }));
  await waitFor(() => expect(thread()).toHaveLength(11));
  // The page adds two, from 11 to 13. A second copy of 'Mine' would make 14.
  await load(4001, false);
  expect(thread()).toHaveLength(13);
  expect(thread().at(-1)?.content?.rendered).toBe('<p>Mine</p>');
});

test('a reply joins its parent, and leaves it when it is deleted', async () => {
  // Reads the third level: the replies to the first reply of the first comment.
  const replies = () => thread()[0]?.children?.[0]?.children ?? [];
  app.store.dispatch(courseComment({ post: 4001, parent: 8102, content: 'Mine' }));
  await waitFor(() => expect(replies()).toHaveLength(2));
  // The new reply's id comes from the store, as the second after 8103.
  app.store.dispatch(deleteCourseComment({ comment_id: replies()[1]!.id }));
  await waitFor(() => expect(replies().map(({ id }) => id)).toEqual([8103]));
});

test('a comment that is posted late does not join the next thread', async () => {
  const held = app.site.hold('POST wp/v2/comments');
  app.store.dispatch(courseComment({ post: 4001, parent: 0, content: 'Mine' }));
  // The post must have reached the site before the thread changes, or it would not be the late
  // one.
  await held.arrived;
  await load(4002);
  await held.release();
  // The thread is empty before the answer too, so the check means something only once the success
  // has been seen.
  await waitFor(() => expect(app.types).toContain('COURSE_COMMENT_SUCCESS'));
  expect(thread()).toEqual([]);
});

test('a thread that custom code names by its lesson alone takes what is posted there', async () => {
  // Built by hand because this request carries no post, only lesson_topic_id.
  const request = makeAction<string, object>('COURSE_SINGLE_COMMENTS_REQUEST', {
    refresh: true,
    lesson_topic_id: 4002,
  });
  app.store.dispatch(request);
  await waitFor(() => expect(thread()).toEqual([]));
  app.store.dispatch(courseComment({ post: 4002, parent: 0, content: 'Mine' }));
  await waitFor(() => expect(thread()).toHaveLength(1));
});

test('the last thread does not stand in for one that fails to load', async () => {
  app.site.fail('GET wp/v2/comments', { status: 500 });
  await load(4002);
  expect(thread()).toEqual([]);
});
