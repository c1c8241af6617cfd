/*
 * Lists and shows lessons and topics, marks them complete or incomplete, and resolves links to
 * them or to a quiz. The same handlers serve both kinds, with routesOf binding them to one kind at
 * a time. A step is first found as a place, which carries its course and lesson along, and its
 * lock is then worked out for the viewer at each request. Completing writes to the progress list
 * of the member and course, and the answer is built after that, so it shows the new state.
 */
import type { Step } from '../data/courseTypes.ts';
import { address, type Db } from '../data/index.ts';
import { isOn, paged, Refusal, signedIn, toggled, type Call, type Eyes, type Routes } from '../server/route.ts';
import { excerpt, rendered } from '../server/text.ts';
import { renderedTitle } from '../server/wordpress.ts';
import {
  accessFields,
  admit,
  areDone,
  hasAccess,
  isDone,
  isLesson,
  isQuizDone,
  placesOf,
  stepLock,
  type Place,
} from './courseRules.ts';
import { showCourse } from './courses.ts';
import { showQuizzes } from './courseTree.ts';
import { embedMember } from './members.ts';

type Kind = 'lesson' | 'topic';

const kindOf = (place: Place): Kind => (isLesson(place) ? 'lesson' : 'topic');
const allPlaces = (db: Db) => db.courses.flatMap(placesOf);

/** The lesson or topic of that id, or the site's refusal. In several courses, it is that of the course asked for. */
export function findPlace(db: Db, id: unknown, kind?: Kind, courseId?: unknown) {
  const places = allPlaces(db).filter((one) => one.step.id === Number(id) && (!kind || kindOf(one) === kind));
  // A step used in several courses has several places. If the course asked for is missing or does
  // not hold the step, the first place in the order of db.courses is taken, without a refusal.
  const place = places.find(({ course }) => course.id === Number(courseId)) ?? places[0];
  if (!place) throw new Refusal(404, `learndash_json_${kind ?? 'step'}_invalid_id`, `Invalid ${kind ?? 'step'} ID.`);
  return place;
}

/**
 * The same name goes out as cookie_key in the step's record and is looked up again in
 * checkCompletion, so both must use this function. The same holds for the timer.
 */
const videoCookie = ({ id }: Step) => `learndash-video-progress-${id}`;
const timerCookie = ({ id }: Step) => `learndash_timer_cookie_${id}`;

/** A browser may not set the Cookie header, so there the app sends the same under another name. */
const cookiesOf = ({ headers }: Call) =>
  new Map(
    `${headers.cookie ?? ''};${headers['x-cookie'] ?? ''}`.split(';').map((pair) => {
      // Values are not decoded, so checkCompletion compares them with raw text. Pairs from
      // x-cookie come last in the string and replace pairs of the same name in the Map.
      const [name, value] = pair.trim().split('=');
      return [name, value];
    }),
  );

const videoSettings = (step: Step) => ({
  shown: step.video?.shown ?? '',
  auto_start: false,
  show_controls: true,
  shown_after_lesson_video_auto_complete: Boolean(step.video?.completesStep),
  shown_after_lesson_video_auto_complete_delay: 0,
  shown_after_lesson_video_show_complete_button: false,
  cookie_key: videoCookie(step),
});

const siblingsOf = (place: Place): Step[] => (isLesson(place) ? place.course.lessons : place.lesson.topics);
/**
 * Undefined after the last sibling. It stays among the siblings: the last topic of a lesson does
 * not lead on to the next lesson.
 */
const nextOf = (place: Place) => siblingsOf(place)[siblingsOf(place).indexOf(place.step) + 1];

function showStep(place: Place, eyes: Eyes) {
  const { course, lesson, step } = place;
  const lock = stepLock(place, eyes);
  // The record says 0 where no step follows.
  const next = nextOf(place)?.id ?? 0;
  return {
    id: step.id,
    title: renderedTitle(step.title),
    // Whoever takes part gets the content of locked steps too: a downloaded course needs it later.
    content: rendered(hasAccess(course, eyes) || !lock ? step.text : ''),
    content_native: hasAccess(course, eyes) || !lock ? (step.blocks ?? []) : [],
    excerpt: rendered(excerpt(step.text)),
    link: `${address}/courses/${course.id}/${kindOf(place)}s/${step.id}/`,
    author: course.author,
    date_gmt: course.created,
    menu_order: siblingsOf(place).indexOf(step) + 1,
    featured_media: { large: '', small: '' },
    course: course.id,
    ...(isLesson(place)
      ? { next_lesson: next, is_sample: Boolean(lesson.isSample), topics: lesson.topics.map(({ id }) => id) }
      : { next_topic: next, lesson: lesson.id }),
    quizzes: step.quiz ? [step.quiz] : [],
    completed: isDone(course, step.id, eyes),
    quiz_completed: isQuizDone(course, step, eyes),
    duration: step.seconds ? { min: step.seconds, cookie_key: timerCookie(step) } : { min: 0 },
    video: step.video?.url ?? '',
    materials: step.materials ?? '',
    assignment_upload: Boolean(step.assignment),
    settings: { video: videoSettings(step), assignment_upload: step.assignment },
    can_comment: Boolean(eyes.viewer) && !lock,
    tq_access: { can_access: true },
    ...accessFields(course, lock, eyes),
  };
}

/** With what belongs to it, where the request asks for that. */
function showAsked(place: Place, call: Call) {
  if (!isOn(call.query._embed)) return showStep(place, call);
  const { course, lesson } = place;
  const next = nextOf(place);
  // For a lesson this is false, and spreading false adds no fields. A topic gets its lesson, and
  // the next topic if there is one.
  const ofTopic = !isLesson(place) && {
    lesson: [showStep({ course, lesson, step: lesson }, call)],
    ...(next && { next_topic: [showStep({ course, lesson, step: next }, call)] }),
  };
  return {
    ...showStep(place, call),
    _embedded: {
      author: embedMember(course.author, call),
      course: [showCourse(course, call)],
      quizzes: showQuizzes(course, place, call),
      ...ofTopic,
    },
  };
}

function checkCompletion(place: Place, call: Call) {
  const { course, lesson, step } = place;
  const kind = kindOf(place);
  const cookies = cookiesOf(call);
  // The order matters, as the first unmet demand gives the refusal. A lesson with open topics and
  // an open quiz is refused for its topics. Demands that a step does not have, such as a video or
  // a minimum time, count as met.
  const demands: [isMet: boolean, code: string, message: string][] = [
    [
      kind === 'topic' || areDone(course, lesson.topics, call),
      'topics_not_completed',
      'Please complete all topics first.',
    ],
    [isQuizDone(course, step, call), 'quizzes_not_completed', 'Please complete the quiz first.'],
    [
      !step.video || cookies.get(videoCookie(step)) === '{"video_state":"complete"}',
      'video_not_watched',
      'Please watch the video first.',
    ],
    [!step.seconds || cookies.get(timerCookie(step)) === '0', 'time_not_spent', 'Please take more time.'],
  ];
  // With every demand met, find gives undefined, the empty array leaves message undefined, and
  // nothing is thrown.
  const [, code, message] = demands.find(([isMet]) => !isMet) ?? [];
  if (message) throw new Refusal(400, `learndash_json_${kind}_${code}`, message);
}

const complete = (kind: Kind, isComplete: boolean) => (call: Call) => {
  const { db, params, query } = call;
  const member = signedIn(call).id;
  const place = findPlace(db, params.id, kind, query.course_id);
  const { course, step } = place;
  // The lock applies to marking incomplete as well. A step that is done has no lock for whoever
  // has access, so it can be taken back at any time.
  const lock = stepLock(place, call);
  if (lock) throw new Refusal(403, lock.code, lock.message);
  // stepLock lets anybody into a sample lesson. Without this second check, completing one would
  // reach admit and join the member to the course.
  if (!hasAccess(course, call)) throw new Refusal(403, 'learndash_json_no_access', 'Please join this course first.');
  if (isComplete) checkCompletion(place, call);
  // In an open course a member may get here without having joined; admit then makes the list, and
  // with it the member takes part.
  const done = admit(db, member, course.id);
  // The member's entry exists because admit has just run, so the order of these two lines matters.
  db.progress[member]![course.id] = toggled(done, step.id, isComplete);
  return showAsked(place, call);
};

const list = (kind: Kind) => (call: Call) => {
  const { course_id, lesson_id } = call.query;
  // A missing or zero id sets no filter. A step used in two courses is listed once for each,
  // unless course_id narrows it down.
  const found = allPlaces(call.db).filter(
    (place) =>
      kindOf(place) === kind &&
      (!Number(course_id) || place.course.id === Number(course_id)) &&
      (!Number(lesson_id) || place.lesson.id === Number(lesson_id)),
  );
  return paged(call, found).map((place) => showAsked(place, call));
};

/** What a link to a lesson, a topic or a quiz leads to. */
export function resolveStep(id: string, call: Call) {
  // Steps are tried before quizzes, so if a step and a quiz had the same id, the step would win.
  const place = allPlaces(call.db).find(({ step }) => step.id === Number(id));
  if (place) {
    return {
      action: isLesson(place) ? 'open_sfwd-lessons' : 'open_sfwd-topic',
      _embedded: { [kindOf(place)]: [showStep(place, call)] },
    };
  }
  // The undefined place stands for the quiz at the end of the course, which is tried before those
  // of its steps. An id found nowhere gives undefined as the result.
  const quiz = call.db.courses
    .flatMap((course) => [undefined, ...placesOf(course)].flatMap((one) => showQuizzes(course, one, call)))
    .find((one) => one.id === Number(id));
  return quiz && { action: 'open_sfwd-quiz', _embedded: { quiz: [quiz] } };
}

const routesOf = (kind: Kind): Routes => {
  const path = `tessarine-app/learndash/v1/${kind}s`;
  return {
    [`GET ${path}`]: list(kind),
    [`GET ${path}/:id`]: (call) => showAsked(findPlace(call.db, call.params.id, kind, call.query.course_id), call),
    [`POST ${path}/:id/complete`]: complete(kind, true),
    [`POST ${path}/:id/incomplete`]: complete(kind, false),
  };
};

/**
 * The paths differ by kind, so neither set of routes overwrites the other.
 */
export const courseSteps: Routes = { ...routesOf('lesson'), ...routesOf('topic') };
