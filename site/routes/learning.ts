/*
 * Serves courses, their lessons and topics, certificates and assignments as LearnDash-style JSON,
 * built from `call.db` on each request. A member's progress is one list of finished step ids per
 * course, in `db.progress[member][course]`, and the presence of that list, even an empty one, is
 * what counts as having joined. Enrolling creates the list and finishing a step changes it, so
 * enrolling has to come first. Access flags, the share done, the participants and the certificates
 * are all worked out from that list and stored nowhere else.
 */
import type { Course, Lesson } from '../data/courses.ts';
import { address, type Member } from '../data/index.ts';
import { now } from '../data/time.ts';
import { addComment, removeComment, showComment } from './blog.ts';
import { embedMember, showMember } from './members.ts';
import { wideScene } from './pictures.ts';
import {
  find,
  isOn,
  listOf,
  matches,
  nextId,
  ordered,
  paged,
  Refusal,
  signedIn,
  toggled,
  type Call,
  type Eyes,
  type Routes,
} from '../server/route.ts';
import { excerpt, rendered } from '../server/text.ts';
import { keepFile } from './uploads.ts';

/**
 * Lessons and topics weigh the same: two lessons with three topics each make eight steps. The quiz
 * isn't among them, so it has no part in the share done.
 */
const stepsOf = ({ lessons }: Course) => lessons.flatMap((lesson) => [lesson, ...lesson.topics]);
/**
 * Undefined means that the viewer hasn't joined, an empty list that they joined and finished
 * nothing. Callers rely on that difference. A guest is looked up as member 0.
 */
const doneBy = (course: Course, { db, viewer }: Eyes) => db.progress[viewer?.id ?? 0]?.[course.id];

/**
 * Three of eight steps give 37.5, which rounds to 38. A viewer who hasn't joined counts as having
 * done nothing.
 */
const shareDone = (course: Course, eyes: Eyes) =>
  Math.round(((doneBy(course, eyes)?.length ?? 0) / stepsOf(course).length) * 100);

/**
 * Spread into courses, steps and tree nodes alike, so access is decided for a course as a whole
 * and never for one lesson.
 */
const permission = (course: Course, eyes: Eyes) => {
  const hasAccess = doneBy(course, eyes) !== undefined;
  return {
    has_course_access: hasAccess,
    has_content_access: hasAccess,
    error_message: hasAccess ? {} : { code: 'learndash_json_no_access', message: 'Please join this course first.' },
  };
};

/**
 * An empty list is truthy, so members count from the moment they enroll.
 */
const participants = (course: Course, { db }: Eyes) => db.members.filter(({ id }) => db.progress[id]?.[course.id]);

/**
 * The rounded share drives three things together: `completed`, the certificate's availability, and
 * `show_start`, which is true only at 0. The member count is the real one plus a fixed 12, so
 * three participants show as 15.
 */
export function showCourse(course: Course, eyes: Eyes) {
  const share = shareDone(course, eyes);
  return {
    id: course.id,
    title: rendered(course.title),
    content: rendered(`<p>${course.about}</p>`),
    excerpt: rendered(course.about),
    content_native: [],
    link: `${address}/courses/${course.id}/`,
    author: course.author,
    date_gmt: course.created,
    last_activity_time: course.created,
    featured_media: { large: wideScene(course.id, 800), small: wideScene(course.id, 400) },
    cover_media: { large: wideScene(course.id, 800), small: wideScene(course.id, 400) },
    lessons: [{ section_title: '', lessons_list: course.lessons.map(({ id }) => id) }],
    progression: share,
    completed: share === 100,
    is_closed: false,
    purchasable: course.isPaid,
    price: { value: course.isPaid ? 24 : 0, rendered: course.isPaid ? '€24' : 'Free' },
    show_start: share === 0,
    hide_content_table: false,
    offline_disabled: false,
    video: '',
    materials: '',
    enrolled_members: participants(course, eyes).length + 12,
    course_status: { is_seats_available: true },
    certificate: {
      available: share === 100,
      link: `${address}/certificates/${course.id}`,
      filename: `${course.title}.pdf`,
    },
    iap_products: [],
    ...permission(course, eyes),
    _embedded: { members: embedMember(course.author, eyes) },
  };
}

/** One lesson, or one topic of a lesson. */
function showStep(course: Course, step: Omit<Lesson, 'topics'>, lesson: Lesson | undefined, eyes: Eyes): object {
  // Whether a step is a lesson shows only at run time, by its having `topics`. A lesson then calls
  // this function once for each topic with itself as the parent, and a topic has no `topics`,
  // which ends the recursion. The `lesson` field is the parent's id for a topic and 0 for a
  // lesson.
  const done = doneBy(course, eyes) ?? [];
  return {
    id: step.id,
    title: rendered(step.title),
    content: rendered(step.text),
    excerpt: rendered(excerpt(step.text)),
    content_native: [],
    link: `${address}/courses/${course.id}/lessons/${step.id}/`,
    course: course.id,
    lesson: lesson?.id ?? 0,
    date_gmt: course.created,
    completed: done.includes(step.id),
    quiz_completed: true,
    quizzes: [],
    topics:
      'topics' in step ? (step as Lesson).topics.map((topic) => showStep(course, topic, step as Lesson, eyes)) : [],
    duration: { min: 0 },
    video: '',
    materials: '',
    assignment_upload: false,
    can_comment: true,
    ...permission(course, eyes),
    _embedded: {
      author: embedMember(course.author, eyes),
      course: [{ id: course.id, title: rendered(course.title) }],
      quizzes: [],
    },
  };
}

/** The way through a course: its steps as a tree, and as a line to go forwards and back on. */
function treeOf(course: Course, eyes: Eyes) {
  // Without a list every node shows as not completed, and the tree is still sent whole.
  const done = doneBy(course, eyes) ?? [];
  // Worked out once, since each node of the course carries the same access.
  const { has_content_access, has_course_access, error_message } = permission(course, eyes);
  const node = ({ id, title }: { id: number; title: string }) => ({
    id,
    title,
    completed: done.includes(id),
    has_content_access,
    has_course_access,
    error_message,
    quiz: [],
  });
  // A filter and not a find: a course whose quiz isn't there gets an empty list, and both uses
  // below then add nothing.
  const quiz = eyes.db.quizzes.filter(({ id }) => id === course.quiz);
  const line = (id: number, type: string, parent: number) => ({ id, type, parent, completed: done.includes(id) });
  return {
    lessons: course.lessons.map((lesson) => ({ ...node(lesson), topics: lesson.topics.map(node) })),
    quiz: quiz.map((one) => ({ ...node(one), can_take_again: true })),
    prenext: [
      ...course.lessons.flatMap((lesson) => [
        line(lesson.id, 'lesson', course.id),
        ...lesson.topics.map(({ id }) => line(id, 'topic', lesson.id)),
      ]),
      ...quiz.map(({ id }) => line(id, 'quiz', course.id)),
    ],
  };
}

function listCourses(call: Call) {
  const { db, query, viewer } = call;
  // These stay strings, which is why the course id is turned into one before it is compared.
  const wanted = listOf(query.include);
  // The member whose courses are wanted: the one named by `user_id`, or else the viewer. The value
  // 0 turns this filter off.
  const whose = isOn(query.mycourses) ? Number(query.user_id) || viewer?.id || 0 : 0;
  const categories = listOf(query.categories);
  // A course must pass every filter, and a filter whose parameter is empty lets all courses
  // through.
  const found = db.courses.filter(
    (course) =>
      (!wanted.length || wanted.includes(String(course.id))) &&
      (!whose || db.progress[whose]?.[course.id]) &&
      (!categories.length || categories.includes(String(categoryId(call, course.category)))) &&
      matches(query.search, course.title, course.about),
  );
  // Sorting by `my_progress` uses the viewer's own share, also when `user_id` names another
  // member.
  const sorted = ordered(call, found, {
    title: ({ title }) => title,
    date: ({ created }) => created,
    my_progress: (course) => shareDone(course, call),
  });
  // Paging comes before showing, so the full record is built only for the courses that are sent.
  return paged(call, sorted).map((course) => showCourse(course, call));
}

/**
 * A Set keeps the order of insertion, so names come in the order in which the courses first use
 * them.
 */
const categoriesOf = ({ db }: Eyes) => [...new Set(db.courses.map(({ category }) => category))];
/**
 * Categories have no stored id. The first name gets 501, the second 502, so the ids hold only
 * while the order of first use in `db.courses` does. A name that no course uses would give 500.
 */
const categoryId = (eyes: Eyes, name: string) => 501 + categoriesOf(eyes).indexOf(name);

/**
 * Looks through lessons and topics together and takes the first match, so an id must be unique
 * among all steps of all courses.
 */
function findStep(call: Call) {
  const id = Number(call.params.id);
  for (const course of call.db.courses) {
    for (const lesson of course.lessons) {
      // The undefined `lesson` marks the step as a lesson itself, and `showStep` then reports 0 as
      // its parent.
      if (lesson.id === id) return { course, lesson: undefined, step: lesson };
      const topic = lesson.topics.find((one) => one.id === id);
      if (topic) return { course, lesson, step: topic };
    }
  }
  // An id that isn't a number becomes NaN, equals nothing and ends here too.
  throw new Refusal(404, 'learndash_json_lesson_invalid_id', 'Invalid lesson ID.');
}

/**
 * Serves the lesson and the topic address alike, since `findStep` doesn't ask which kind was
 * meant.
 */
const showFound = (call: Call) => {
  const { course, step, lesson } = findStep(call);
  return showStep(course, step, lesson, call);
};

/**
 * Marks one step as finished or takes the mark back. Only that step's id changes: finishing a
 * lesson leaves its topics as they are.
 */
const finish = (call: Call) => {
  const { course, step } = findStep(call);
  const done = doneBy(course, call);
  // Stands before the check on joining, so that a guest is told to sign in and not to join the
  // course. The lines below also rely on there being a viewer.
  signedIn(call);
  if (!done) throw new Refusal(403, 'learndash_json_no_access', 'Please join this course first.');
  // Any action other than `complete` takes the step out of the list.
  call.db.progress[call.viewer!.id]![course.id] = toggled(done, step.id, call.params.action === 'complete');
  // Looks the step up again after the write, so the answer shows the new state.
  return showFound(call);
};

const enroll = (call: Call) => {
  const { id } = signedIn(call);
  const course = find(call.db.courses, call.params.id, 'course');
  // Both assignments fill in only what is absent, so enrolling a second time keeps the steps
  // already done.
  const mine = (call.db.progress[id] ??= {});
  mine[course.id] ??= [];
  return showCourse(course, call);
};

/**
 * The date is that of the request, as progress holds no date of completion. The link ends in
 * course and member, such as `7-3`, where the one in `showCourse` names the course alone.
 */
const showCertificate = (course: Course, member: Member) => ({
  id: course.id,
  title: course.title,
  date: now(),
  link: `${address}/certificates/${course.id}-${member.id}`,
  filename: `${course.title}.pdf`,
});

/**
 * Only the viewer's own work on this step. A guest's id is undefined and matches no author, so a
 * guest gets an empty list.
 */
const assignmentsOf = (call: Call) =>
  call.db.assignments.filter(({ step, author }) => step === Number(call.params.step) && author === call.viewer?.id);

export const learning: Routes = {
  'GET tessarine-app/learndash/v1/courses': listCourses,
  'GET tessarine-app/learndash/v1/course-categories': (call) =>
    paged(call, categoriesOf(call)).map((name) => {
      // Never empty, because the names come from the courses themselves, and so `inside[0]!`
      // holds. The count covers all courses of the category, while at most three are listed and
      // embedded.
      const inside = call.db.courses.filter(({ category }) => category === name);
      return {
        id: categoryId(call, name),
        name,
        slug: name.toLowerCase(),
        count: inside.length,
        image: { full: wideScene(inside[0]!.id, 600), small: wideScene(inside[0]!.id, 300) },
        courses: inside.slice(0, 3).map(({ id }) => id),
        _embedded: { courses: inside.slice(0, 3).map((course) => showCourse(course, call)) },
      };
    }),
  'GET tessarine-app/learndash/v1/courses/:id': (call) =>
    showCourse(find(call.db.courses, call.params.id, 'course'), call),
  'GET tessarine-app/learndash/v1/courses/:id/details': (call) =>
    treeOf(find(call.db.courses, call.params.id, 'course'), call),
  'GET tessarine-app/learndash/v1/courses/:id/members': (call) =>
    paged(call, participants(find(call.db.courses, call.params.id, 'course'), call)).map((one) =>
      showMember(one, call),
    ),
  'POST tessarine-app/learndash/v1/courses/:id/enroll': enroll,
  'GET tessarine-app/learndash/v1/certificates': (call) => {
    // The list follows present progress: a step that is taken back also takes the certificate away
    // until it is finished again.
    const viewer = signedIn(call);
    return call.db.courses
      .filter((course) => shareDone(course, call) === 100)
      .map((course) => showCertificate(course, viewer));
  },

  'GET tessarine-app/learndash/v1/lessons': (call) => {
    const courses = call.db.courses.filter(({ id }) => !call.query.course_id || id === Number(call.query.course_id));
    // Each lesson travels with its course, because `showStep` needs both.
    const all = courses.flatMap((course) => course.lessons.map((lesson) => ({ course, lesson })));
    return paged(call, all).map(({ course, lesson }) => showStep(course, lesson, undefined, call));
  },
  'GET tessarine-app/learndash/v1/lessons/:id': showFound,
  'POST tessarine-app/learndash/v1/lessons/:id/:action': finish,
  'GET tessarine-app/learndash/v1/topics': (call) => {
    const lessons = call.db.courses.flatMap((course) => course.lessons.map((lesson) => ({ course, lesson })));
    // Without `lesson_id` the topics of all lessons are listed, in the order of courses and
    // lessons.
    const wanted = lessons.filter(({ lesson }) => !call.query.lesson_id || lesson.id === Number(call.query.lesson_id));
    const all = wanted.flatMap(({ course, lesson }) => lesson.topics.map((topic) => ({ course, lesson, topic })));
    return paged(call, all).map(({ course, lesson, topic }) => showStep(course, topic, lesson, call));
  },
  'GET tessarine-app/learndash/v1/topics/:id': showFound,
  'POST tessarine-app/learndash/v1/topics/:id/:action': finish,

  'GET tessarine-app/learndash/v1/assignments/:step': (call) => assignmentsOf(call),
  'POST tessarine-app/learndash/v1/assignments/:step/upload': (call) => {
    const { db, body, params } = call;
    const { name, url } = keepFile(db, body.attachment);
    const author = signedIn(call).id;
    // The record keeps the address and name of the stored file, not its content. `author` is what
    // `assignmentsOf` later matches, so it has to be the member's id.
    const one = {
      id: nextId(db.assignments),
      step: Number(params.step),
      author,
      title: rendered(name),
      link: url,
      date_gmt: now(),
    };
    db.assignments.push(one);
    return one;
  },
  'DELETE tessarine-app/learndash/v1/assignments/:step/:id': (call) => {
    // Searching among the viewer's own assignments keeps others' out of reach. When nothing is
    // found, `gone` is undefined, the filter below removes nothing and the answer is `deleted:
    // false`.
    const gone = assignmentsOf(call).find(({ id }) => id === Number(call.params.id));
    call.db.assignments = call.db.assignments.filter((one) => one !== gone);
    return { deleted: Boolean(gone) };
  },
  'GET tessarine-app/learndash/v1/assignments/:step/comments/:id': (call) => {
    // Comments hang on the assignment's id as their `post`; the step in the address isn't used.
    const about = call.db.comments.filter(({ post }) => post === Number(call.params.id));
    return paged(call, about).map((comment) => showComment(comment, call));
  },
  'POST tessarine-app/learndash/v1/assignments/:step/comments/:id': (call) => addComment(call, Number(call.params.id)),
  'DELETE tessarine-app/learndash/v1/assignments/:step/comments/:id/:comment': (call) =>
    removeComment(call, call.params.comment),
};
