/*
 * Lists and shows courses, lets members join them, and lists categories, participants and earned
 * certificates. showCourse builds the record as one viewer sees it, from the rules on access,
 * locks and progress; showAsked adds related records where the request wants them. The course list
 * is filtered, sorted and paged before any record is built. Taking part is not stored in the
 * course but follows from a progress list in the database, which enroll creates through admit.
 */
import type { Course } from '../data/courseTypes.ts';
import { address, type Db } from '../data/index.ts';
import {
  find,
  isOn,
  listOf,
  matches,
  ordered,
  paged,
  Refusal,
  signedIn,
  type Call,
  type Eyes,
  type Routes,
} from '../server/route.ts';
import { rendered } from '../server/text.ts';
import { renderedTitle } from '../server/wordpress.ts';
import { admit, entryLock, hasAccess, isCompleted, percentDone, takesPart } from './courseRules.ts';
import { showQuizzes, treeOf } from './courseTree.ts';
import { avatarOf, embedMember, fullName, showMember } from './members.ts';
import { wideScene } from './pictures.ts';
import { productsOfCourse } from './purchases.ts';

/**
 * Ids follow the order in which categories first appear: courses in A, B, A give A the id 501 and
 * B 502. They must be worked out from all courses, since a filtered list would shift them.
 */
export const courseCategoriesOf = (db: Db) =>
  [...new Set(db.courses.map(({ category }) => category))].map((name, at) => ({
    id: 501 + at,
    name,
    slug: name.toLowerCase(),
  }));
/**
 * The category is found for any course in db.courses, because the list is made from those same
 * courses.
 */
const categoryOf = (course: Course, db: Db) => courseCategoriesOf(db).find(({ name }) => name === course.category)!;
const groupIdOf = (course: Course, db: Db) => db.groups.find(({ slug }) => slug === course.groupSlug)?.id ?? 0;
/**
 * Each member in turn is put in as the viewer, so the rule for the person asking also counts
 * everybody else.
 */
const participantsOf = (course: Course, db: Db) => db.members.filter((viewer) => takesPart(course, { db, viewer }));

export const hasEarnedCertificate = (course: Course, eyes: Eyes) =>
  Boolean(course.hasCertificate) && isCompleted(course, eyes);
const certificateFile = ({ id }: Course) => ({
  link: `${address}/certificates/${id}`,
  filename: `certificate-${id}.pdf`,
});

function sectionsOf({ lessons }: Course) {
  const sections: { section_title: string; lessons_list: number[] }[] = [];
  for (const { id, section = '' } of lessons) {
    // A lesson without a section continues the one before: lessons 1 (Start), 2 (none) and 3 (End)
    // give Start with 1 and 2, and End with 3. If the very first has none, a section with an empty
    // title is opened, so that at(-1) below finds one.
    if (section || !sections.length) sections.push({ section_title: section, lessons_list: [] });
    sections.at(-1)!.lessons_list.push(id);
  }
  return sections;
}

export function showCourse(course: Course, eyes: Eyes) {
  const { id, entry } = course;
  // Access and lock are separate questions: a paid course without a prerequisite has no entry
  // lock, yet somebody who has not joined has no access to its steps.
  const isIn = hasAccess(course, eyes);
  const lock = entryLock(course, eyes);
  const pictures = course.hasNoPicture
    ? { large: '', small: '' }
    : { large: wideScene(id, 800), small: wideScene(id, 400) };
  const completed = isCompleted(course, eyes);
  return {
    id,
    title: renderedTitle(course.title),
    content: { rendered: `<p>${course.about}</p>`, short: course.about },
    excerpt: rendered(course.about),
    content_native: course.blocks ?? [],
    link: `${address}/courses/${id}/`,
    author: course.author,
    date_gmt: course.created,
    last_activity_time: takesPart(course, eyes) ? course.created : null,
    featured_media: pictures,
    cover_media: pictures,
    categories: [categoryOf(course, eyes.db).id],
    lessons: sectionsOf(course),
    quizzes: course.quiz ? [course.quiz] : [],
    video: course.video ?? '',
    materials: course.materials ?? '',
    forum: course.forum ?? 0,
    group: groupIdOf(course, eyes.db),
    hide_content_table: false,
    offline_disabled: Boolean(course.isOnlineOnly),

    has_course_access: isIn,
    // Whoever may ask for a place sees what the course holds.
    has_content_access: !lock,
    can_enroll: !lock,
    error_message: lock ?? {},
    tq_access: { can_access: true },
    is_closed: entry === 'closed',
    purchasable: entry === 'paid',
    price: entry === 'paid' ? { value: 24, rendered: '€24' } : { value: 0, rendered: 'Free' },
    iap_products: productsOfCourse(id, eyes).map(({ product_id }) => product_id),
    // PHP's ways to say false, and that nothing was set.
    course_status: course.isFull && !isIn ? { is_seats_available: '', btn_text: 'No seats left' } : [],
    enrolled_members: participantsOf(course, eyes.db).length,

    progression: percentDone(course, eyes),
    completed,
    show_start: percentDone(course, eyes) === 0,
    course_completion_page: course.completionPage ?? null,
    certificate: {
      available: hasEarnedCertificate(course, eyes),
      ...(hasEarnedCertificate(course, eyes) && certificateFile(course)),
    },
  };
}

/** With what belongs to it, where the request asks for that. */
const showAsked = (course: Course, call: Call) => ({
  ...showCourse(course, call),
  ...(isOn(call.query._embed) && {
    _embedded: {
      members: embedMember(course.author, call),
      categories: [[categoryOf(course, call.db)]],
      quizzes: [showQuizzes(course, undefined, call)],
      iap_products: [productsOfCourse(course.id, call)],
    },
  }),
});

/**
 * Ids in a query arrive as text, so the number is turned into text to compare.
 */
const isAmong = (id: number, ids: string[]) => ids.includes(String(id));

function listCourses(call: Call) {
  const { db, query } = call;
  const wanted = listOf(query.include);
  const categories = listOf(query.categories);
  // A course must pass every filter, and a filter that the request leaves out lets all courses
  // through.
  const found = db.courses.filter(
    (course) =>
      (!wanted.length || isAmong(course.id, wanted)) &&
      !isAmong(course.id, listOf(query.exclude)) &&
      (!isOn(query.mycourses) || takesPart(course, call)) &&
      (!categories.length || isAmong(categoryOf(course, db).id, categories)) &&
      (!query.group_id || groupIdOf(course, db) === Number(query.group_id)) &&
      matches(query.search, course.title, course.about),
  );
  const sorted = ordered(call, found, {
    title: ({ title }) => title,
    date: ({ created }) => created,
    my_progress: (course) => percentDone(course, call),
  });
  return paged(call, sorted).map((course) => showAsked(course, call));
}

function listCategories(call: Call) {
  const { db, query, reply } = call;
  // Courses are filtered before they are grouped, so the counts and hide_empty go by what is left,
  // while the category ids still come from all courses.
  const listed = db.courses.filter(
    (course) =>
      !isAmong(course.id, listOf(query.courses_exclude)) && (!isOn(query.mycourses) || takesPart(course, call)),
  );
  const found = courseCategoriesOf(db)
    .map((category) => ({ ...category, courses: listed.filter((course) => course.category === category.name) }))
    .filter(({ id, courses }) => !isAmong(id, listOf(query.exclude)) && (courses.length || !isOn(query.hide_empty)));
  // Counted before paging, so the header covers the categories of all pages.
  reply.headers['x-wp-totalcourses'] = String(found.flatMap(({ courses }) => courses).length);
  // Categories have no date, so sorting by date goes by id. The count is taken from the full list,
  // before courses_limit cuts it: 5 courses with a limit of 2 give a count of 5 and two ids. A
  // limit of 0 or none becomes undefined, and slice then keeps everything.
  return paged(call, ordered(call, found, { name: ({ name }) => name, date: ({ id }) => id })).map(
    ({ courses, ...category }) => ({
      ...category,
      count: courses.length,
      icon: { large: `${address}/files/leaf.svg` },
      courses: courses.slice(0, Number(query.courses_limit) || undefined).map(({ id }) => id),
    }),
  );
}

const courseOf = ({ db, params }: Call) => find(db.courses, params.id, 'course');

function enroll(call: Call) {
  const { id } = signedIn(call);
  const course = courseOf(call);
  // The lock is checked first and applies even to those who already have access, though entryLock
  // itself returns none for them.
  const lock = entryLock(course, call);
  if (lock) throw new Refusal(403, lock.code, lock.message);
  // Whoever already has access skips the checks on entry and seats, so a member of a full or paid
  // course can repeat the request without a refusal. Others can join by themselves only where
  // entry is 'free'.
  if (!hasAccess(course, call)) {
    if (course.entry !== 'free')
      throw new Refusal(403, 'learndash_json_course_not_free', 'You cannot join this course by yourself.');
    if (course.isFull) throw new Refusal(403, 'learndash_json_course_full', 'All seats are taken.');
  }
  // Reached only after all checks, so a refusal leaves no trace in the progress. For an open
  // course, this is what makes the viewer a participant.
  admit(call.db, id, course.id);
  return showCourse(course, call);
}

function listCertificates(call: Call) {
  const { db, query } = call;
  const asker = signedIn(call);
  // The member asked about becomes the viewer below, so certificates go by that member's progress
  // and not by the asker's.
  const viewer = query.user_id ? find(db.members, query.user_id, 'user') : asker;
  const earned = db.courses.filter((course) => hasEarnedCertificate(course, { db, viewer }));
  return paged(call, earned).map((course) => ({
    id: course.id,
    title: renderedTitle(course.title),
    date: course.created,
    ...certificateFile(course),
  }));
}

export const courses: Routes = {
  'GET tessarine-app/learndash/v1/courses': listCourses,
  'GET tessarine-app/learndash/v1/course-categories': listCategories,
  'GET tessarine-app/learndash/v1/courses/:id': (call) => showAsked(courseOf(call), call),
  'GET tessarine-app/learndash/v1/courses/:id/details': (call) => treeOf(courseOf(call), call),
  'GET tessarine-app/learndash/v1/courses/:id/members': (call) =>
    paged(call, participantsOf(courseOf(call), call.db)).map((member) => {
      const shown = showMember(member, call);
      return { ...shown, member_rest: { fullname: fullName(member), avatar: avatarOf(member) } };
    }),
  'POST tessarine-app/learndash/v1/courses/:id/enroll': enroll,
  'GET tessarine-app/learndash/v1/certificates': listCertificates,
};
