/**
 * How far the learner has come in a course. All that is known of it is laid over the course's tree, whether the site or
 * this phone says it, and what shows a step reads it from there.
 */
import type { Course, CourseTree, LearnTopic, Lesson, QuizRecord, StepType, TreeNode } from '@/api/records';
import { isEqual } from '@/lib/equality';
import { rememberRecord } from '@/lib/remember';
import { staysLocked } from './access';
import { makeLookUpTable } from './studyOrder';

export const areCompleted = (steps: readonly { completed?: boolean }[] | null | undefined) =>
  !Array.isArray(steps) || steps.every(({ completed }) => completed);

const standingFields = ['completed', 'has_content_access', 'error_message', 'can_take_again'] as const;
type Standing = Pick<TreeNode, (typeof standingFields)[number]>;

/** A step of which something is known anew. */
export type StepNews = { type: StepType; id: number } & Standing;

/** A lesson, topic or quiz that was completed, or opened again. */
export type DoneStep = { type: StepType; id: number; completed: boolean };

/** Lists and records in which nothing changes stay the same, so that their screens don't redraw. */
function each<Item>(list: Item[], change: (item: Item) => Item): Item[];
function each<Item>(list: Item[] | undefined, change: (item: Item) => Item): Item[] | undefined;
function each<Item>(list: Item[] | undefined, change: (item: Item) => Item) {
  if (!Array.isArray(list)) return list;
  const changed = list.map(change);
  return changed.every((item, at) => item === list[at]) ? list : changed;
}

function withStanding<Step extends Standing>(step: Step, news: Standing | undefined): Step {
  // Screens turn away from a step that still says why it was locked.
  const isUnlocked = news?.has_content_access && !news.error_message && step.error_message;
  const told: Standing = { ...news, ...(isUnlocked && { error_message: {} }) };
  const isNews = (field: keyof Standing) => told[field] !== undefined && !isEqual(told[field], step[field]);
  const changes = standingFields.filter(isNews);
  return changes.length ? { ...step, ...Object.fromEntries(changes.map((field) => [field, told[field]])) } : step;
}

export function layOver(tree: CourseTree, news: readonly StepNews[]): CourseTree {
  const newsOf = ({ id }: { id: number }, type: StepType) => news.find((one) => one.id === id && one.type === type);
  const lay =
    (type: StepType) =>
    (node: TreeNode): TreeNode => {
      const laid = withStanding(node, newsOf(node, type));
      const inside = { topics: each(node.topics, lay('topic')), quiz: each(node.quiz, lay('quiz')) };
      if (inside.topics === node.topics && inside.quiz === node.quiz && laid.completed === node.completed) return laid;
      // The site's percent of a lesson is out of date now. Without it, the lesson's ring counts the completed steps.
      const { progression: _old, ...rest } = laid;
      return { ...rest, ...(node.topics && { topics: inside.topics }), ...(node.quiz && { quiz: inside.quiz }) };
    };
  const lessons = each(tree.lessons, lay('lesson'));
  const quiz = each(tree.quiz, lay('quiz'));
  const prenext = each(tree.prenext, (step) => {
    const completed = newsOf(step, step.type)?.completed ?? step.completed;
    return completed === step.completed ? step : { ...step, completed };
  });
  const isSame = lessons === tree.lessons && quiz === tree.quiz && prenext === tree.prenext;
  return isSame ? tree : { ...tree, lessons, quiz, prenext };
}

/** A step opens with the first step inside it. */
function access(type: StepType, node: TreeNode | undefined, isOpen: boolean): StepNews[] {
  if (!node || staysLocked(node)) return [];
  const [topic] = node.topics ?? [];
  const inside = topic
    ? access('topic', topic, isOpen)
    : (node.quiz ?? []).flatMap((quiz) => access('quiz', quiz, isOpen));
  return [{ type, id: node.id, has_content_access: isOpen }, ...inside];
}

/** The steps in the order of study: this one's entry, and those after it. */
function placeOf({ prenext = [] }: CourseTree, type: StepType, id: number) {
  const at = prenext.findIndex((step) => step.id === id && step.type === type);
  return at < 0 ? undefined : { parent: prenext[at]!.parent, later: prenext.slice(at + 1) };
}

/** The next lesson opens, or the final quiz after the last one. */
function completeCourseDetailsLesson(tree: CourseTree, id: number, completed: boolean) {
  const place = placeOf(tree, 'lesson', id);
  if (!place) return tree;
  const next = place.later.find((step) => step.type === 'lesson' && !step.completed);
  if (next) return layOver(tree, access('lesson', makeLookUpTable(tree).lesson[next.id], completed));
  const areAllDone = areCompleted(tree.prenext!.filter(({ parent }) => parent !== place.parent));
  return areAllDone ? layOver(tree, access('quiz', tree.quiz?.[0], completed)) : tree;
}

/** The next step of the same lesson opens. */
function completeCourseDetailsTopic(tree: CourseTree, id: number, completed: boolean) {
  const place = placeOf(tree, 'topic', id);
  const next = place?.later.find(({ parent }) => parent !== id);
  if (!next || next.parent !== place?.parent) return tree;
  return layOver(tree, access(next.type, makeLookUpTable(tree)[next.type][next.id], completed));
}

/** The tree as the site would show it after this step. */
export function completeStep(tree: CourseTree, step: DoneStep): CourseTree {
  const done = layOver(tree, [step]);
  if (step.type === 'lesson') return completeCourseDetailsLesson(done, step.id, step.completed);
  return step.type === 'topic' ? completeCourseDetailsTopic(done, step.id, step.completed) : done;
}

/** What a record from the site says of the steps that it holds. */
export const newsIn = (type: 'lesson' | 'topic', { id, _embedded, ...step }: Lesson | LearnTopic): StepNews[] => [
  { type, id, ...standingIn(step) },
  ...(_embedded?.quizzes ?? []).map((quiz) => ({ type: 'quiz' as const, id: quiz.id, ...standingIn(quiz) })),
];

const standingIn = ({ completed, has_content_access, error_message, can_take_again }: Standing): Standing => ({
  completed,
  has_content_access,
  error_message,
  can_take_again,
});

/** Reads the records of a course by its tree. */
export const readBy = rememberRecord((tree: CourseTree) => {
  const nodes = makeLookUpTable(tree);
  const withNode =
    (type: 'lesson' | 'topic') =>
    <Step extends Lesson | LearnTopic>(step: Step): Step => {
      const node = nodes[type][step.id];
      if (!node) return step;
      const laid = withStanding(step, node);
      const quizzes = each(step._embedded?.quizzes, (quiz) => withStanding(quiz, nodes.quiz[quiz.id]));
      const quiz_completed = step.quiz_completed || (Boolean(node.quiz?.length) && areCompleted(node.quiz!));
      if (quizzes === step._embedded?.quizzes && quiz_completed === step.quiz_completed) return laid;
      return { ...laid, quiz_completed, _embedded: step._embedded && { ...step._embedded, quizzes } };
    };
  return {
    lesson: rememberRecord(withNode('lesson')) as (lesson: Lesson) => Lesson,
    topic: rememberRecord(withNode('topic')) as (topic: LearnTopic) => LearnTopic,
  };
});

/** In percent. The quizzes of lessons and topics don't count. */
export function calculateCourseProgression({ lessons, quiz }: CourseTree) {
  const steps = [...(lessons ?? []), ...(quiz ?? [])].flatMap((step) => [step, ...(step.topics ?? [])]);
  return steps.length ? Math.round((100 * steps.filter(({ completed }) => completed).length) / steps.length) : 0;
}

/** A course that was once completed stays so. */
export const updateCourseProgression = (course: Course, percent: number): Course => ({
  ...course,
  progression: percent,
  ...(percent === 100 && { completed: true }),
});

/** A course with the progress of its tree. */
export function courseBy(tree: CourseTree, course: Course): Course {
  const nodes = makeLookUpTable(tree).quiz;
  const read = (quiz: QuizRecord) => withStanding(quiz, nodes[quiz.id]);
  // The site embeds them as a list, or as a list inside a list.
  const quizzes = course._embedded?.quizzes?.map((one) => (Array.isArray(one) ? one.map(read) : read(one)));
  return {
    ...updateCourseProgression(course, calculateCourseProgression(tree)),
    ...(quizzes && { _embedded: { ...course._embedded, quizzes: quizzes as QuizRecord[] } }),
  };
}
