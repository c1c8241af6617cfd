/*
 * Keeps what the course screens need besides the course records: the trees, the running requests,
 * the errors, and what is unfolded. A load or enrolment adds the course's id to a set, and its
 * success or failure takes it out, so several courses can be under way at once, while the error
 * fields are shared by all of them. Completed steps and freshly loaded lessons and topics are
 * written into the stored tree, which keeps it current between two loads of the details.
 */
import { Map, Set } from 'immutable';
import type { CourseTree } from '@/api/records';
import type { Id } from '@/lib/id';
import { createFieldsTransform } from '@/store/lists';
import { on, slice } from '@/store/slice';
import { whyLocked } from '../tree/access';
import { completeStep, layOver, newsIn, type StepNews } from '../tree/progress';

/** Courses are kept by their id as a number, also where a link named one in a text. */
const initialState = {
  courseTree: Map<number, CourseTree>(),
  loadingDetails: Set<number>(),
  errorDetailsCode: null as string | null,

  loading: Set<number>(),
  /** The courses that were loaded whole at least once. */
  loaded: Set<number>(),
  errorCode: null as string | null,

  isEnrolling: Set<number>(),
  enrollErrorMessage: null as string | null,

  /** The lessons and topics that are unfolded on the section screen. */
  opened: [] as number[],
  expanded: false,
};

type State = typeof initialState;

/**
 * Gives a new list and leaves the old one as it was: 2 toggled in [1, 2] gives [1], and 3 gives
 * [1, 2, 3].
 */
export const toggled = (ids: number[], id: number) =>
  ids.includes(id) ? ids.filter((one) => one !== id) : [...ids, id];

/** A lesson's topics may come with null entries among them. */
function withoutGaps(tree: CourseTree): CourseTree {
  if (!Array.isArray(tree.lessons)) return tree;
  // Empty entries among the lessons go as well, and before the map, which reads the topics of each
  // one.
  const lessons = tree.lessons
    .filter(Boolean)
    .map((lesson) => (Array.isArray(lesson.topics) ? { ...lesson, topics: lesson.topics.filter(Boolean) } : lesson));
  return { ...tree, lessons };
}

/** The course's screens go by its tree, also where the site's next one doesn't arrive. */
const withTree = (state: State, courseId: Id | undefined, change: (tree: CourseTree) => CourseTree) => {
  const tree = state.courseTree.get(Number(courseId));
  const changed = tree && change(tree);
  // Without a stored tree both values are undefined, thus equal, and the state stays the same
  // object. The same holds for a change that returns its tree untouched, so nothing renders again
  // for it.
  return changed === tree ? state : { ...state, courseTree: state.courseTree.set(Number(courseId), changed!) };
};

/** A lesson's list of topics is asked for without the cookies of watched videos, so what it locks may be open. */
const withoutLocks = (news: StepNews): StepNews =>
  news.has_content_access && !whyLocked(news)
    ? news
    : { ...news, has_content_access: undefined, error_message: undefined };

export const singleCourse = slice(initialState, {
  SINGLE_COURSE_DETAILS_REQUEST: (state) => ({ ...state, errorDetailsCode: null }),
  SINGLE_COURSE_DETAILS_LOADING: (state, { id }) => ({
    ...state,
    loadingDetails: state.loadingDetails.add(Number(id)),
  }),
  // The gaps are taken out before the tree is stored, so readers of the tree need no check for
  // null.
  SINGLE_COURSE_DETAILS_SUCCESS: (state, { id, courseTree }) => ({
    ...state,
    courseTree: state.courseTree.set(Number(id), withoutGaps(courseTree)),
    loadingDetails: state.loadingDetails.remove(Number(id)),
  }),
  // The tree of an earlier load stays, and so does what the screens show of it.
  SINGLE_COURSE_DETAILS_FAIL: (state, { id, errorCode }) => ({
    ...state,
    errorDetailsCode: errorCode,
    loadingDetails: state.loadingDetails.remove(Number(id)),
  }),

  COURSE_STEP_CHANGED: (state, { courseId, step }) => withTree(state, courseId, (tree) => completeStep(tree, step)),
  // A failed attempt leaves the tree as it is.
  QUIZ_COMPLETE_REQUEST_SUCCESS: (state, { quizId: id, results, course }) =>
    results.is_pass
      ? withTree(state, course.id, (tree) => completeStep(tree, { type: 'quiz', id, completed: true }))
      : state,
  LESSON_COMPLETE_REQUEST_SUCCESS: (state, { lesson, course, nextLesson }) =>
    withTree(state, course.id, (tree) => {
      // Takes the site's word for it: an answer in which the lesson is still open does not mark it
      // as completed.
      const step = { type: 'lesson', id: lesson.id, completed: Boolean(lesson.completed) } as const;
      // The step is completed first, and the news from the answer is laid over the result. The
      // next lesson may be absent, as after the last one.
      return layOver(
        completeStep(tree, step),
        [lesson, nextLesson].flatMap((one) => (one ? newsIn('lesson', one) : [])),
      );
    }),
  SINGLE_TOPIC_COMPLETE_SUCCESS: (state, { topic, course, nextTopic }) =>
    withTree(state, course.id, (tree) => {
      const step = { type: 'topic', id: topic.id, completed: Boolean(topic.completed) } as const;
      return layOver(
        completeStep(tree, step),
        [topic, nextTopic].flatMap((one) => (one ? newsIn('topic', one) : [])),
      );
    }),
  // The lesson's own news is taken whole, locks included. Just the topics pass through the
  // function that drops locks.
  SINGLE_LESSON_LOAD_SUCCESS: (state, { lesson, topics }) =>
    withTree(state, lesson.course, (tree) =>
      layOver(tree, [
        ...newsIn('lesson', lesson),
        ...topics.flatMap((topic) => newsIn('topic', topic).map(withoutLocks)),
      ]),
    ),
  SINGLE_TOPIC_LOAD_SUCCESS: (state, { topic }) =>
    withTree(state, topic.course, (tree) => layOver(tree, newsIn('topic', topic))),

  // Clears the last error before the load starts. The screen treats an error code as an answer,
  // and would otherwise show the old failure.
  SINGLE_COURSE_LOAD_REQUEST: (state) => ({ ...state, errorCode: null }),
  SINGLE_COURSE_LOAD_LOADING: (state, { id }) => ({ ...state, loading: state.loading.add(Number(id)) }),
  ...on(['SINGLE_COURSE_LOAD_SUCCESS', 'SINGLE_COURSE_ENROLL_SUCCESS'], (state: State, { course: { id } }) => ({
    ...state,
    loaded: state.loaded.add(Number(id)),
    loading: state.loading.remove(Number(id)),
    isEnrolling: state.isEnrolling.remove(Number(id)),
  })),
  // The mark for a course that was once loaded whole is not touched, so a failed refresh does not
  // undo it.
  SINGLE_COURSE_LOAD_FAILURE: (state, { id, errorCode }) => ({
    ...state,
    errorCode,
    loading: state.loading.remove(Number(id)),
  }),

  // Clearing the message matters for a second refusal with the same words: the message goes
  // through null in between, and is therefore seen as new and told again.
  SINGLE_COURSE_ENROLL_REQUEST: (state, { id }) => ({
    ...state,
    enrollErrorMessage: null,
    isEnrolling: state.isEnrolling.add(Number(id)),
  }),
  // Code and message are both optional here, and null takes the place of a missing one. The alert
  // goes by the message.
  SINGLE_COURSE_ENROLL_FAILURE: (state, { id, errorCode = null, message = null }) => ({
    ...state,
    errorCode,
    enrollErrorMessage: message,
    isEnrolling: state.isEnrolling.remove(Number(id)),
  }),

  // Folds everything again, so that one course's ids don't stay unfolded in the next.
  SINGLE_COURSE_OPENED: (state) => ({ ...state, opened: [], expanded: false }),
  TOGGLE_SECTION: (state, { id }) => ({ ...state, opened: toggled(state.opened, id) }),
  // With no ids there is nothing to unfold, and expanded stays false.
  EXPAND_ALL: (state, { ids }) => ({ ...state, opened: ids, expanded: ids.length > 0 }),
});

/**
 * Names the tree and the loaded marks alone. Marks of running requests are not among them, as no
 * request outlives the app to take them out again.
 */
export const persistorTransform = createFieldsTransform(initialState, 'courseTree', 'loaded');
