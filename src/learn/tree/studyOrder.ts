/** Which step of a course comes before and after another. */
import type { CourseTree, StepType, StudyStep, TreeNode } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { rememberRecord } from '@/lib/remember';
import { isWithinReach } from './access';

export type QuizParent = 'lesson' | 'topic' | 'course';

/**
 * `parentType` is set on quizzes only, since they can hang on a lesson, a topic or the course
 * itself.
 */
type Entry = TreeNode & { parentType?: QuizParent };
export type LookUpTable = Record<StepType, Record<number, Entry>>;

export type Step = Entry & StudyStep & { sameLevel?: boolean };
/** Null where there is no step, "disabled" where it may not be opened. */
export type StepTarget = Step | null | 'disabled';

/**
 * Where an id occurs twice, the later entry wins.
 */
const byId = (entries: Entry[]) => Object.fromEntries(entries.map((entry) => [entry.id, entry]));

const quizzesOf = (parents: Pick<TreeNode, 'quiz'>[], parentType: QuizParent) =>
  parents.flatMap(({ quiz }) => quiz ?? []).map((quiz) => ({ ...quiz, parentType }));

/** A tree's nodes by type and id. Each tree's table is made once. */
export const makeLookUpTable = rememberRecord((tree: CourseTree): LookUpTable => {
  // Quizzes are joined in the order lesson, topic, course, so a quiz listed both under a lesson
  // and under the course ends up with the parent type "course".
  const lessons = tree.lessons ?? [];
  const topics = lessons.flatMap((lesson) => lesson.topics ?? []);
  return {
    lesson: byId(lessons),
    topic: byId(topics),
    quiz: byId([...quizzesOf(lessons, 'lesson'), ...quizzesOf(topics, 'topic'), ...quizzesOf([tree], 'course')]),
  };
});

interface Question {
  id: Id;
  courseTree?: CourseTree;
  isShowingOpenCourseForGuestUser?: boolean;
  lookUpTableDefault?: LookUpTable;
}

export interface Neighbours {
  currentObject?: StepTarget;
  nextObject: StepTarget;
  prevObject: StepTarget;
  lookUpTable?: LookUpTable;
}

export function getSingleNav({
  id,
  courseTree,
  isShowingOpenCourseForGuestUser,
  lookUpTableDefault,
}: Question): Neighbours {
  const line = courseTree?.prenext ?? [];
  const at = line.findIndex((step) => isSameId(step.id, id));
  // An unknown id gives -1, and `line[-1]` is undefined. Returning on that also keeps `at + 1`
  // from pointing to the first step as if it came next.
  const current = line[at];
  if (!courseTree || !current) return { nextObject: null, prevObject: null };
  const lookUpTable = lookUpTableDefault ?? makeLookUpTable(courseTree);

  const resolve = (entry: StudyStep | undefined): StepTarget => {
    if (!entry) return null;
    // The entry from `prenext` is spread over the tree's node and wins where both have a field.
    // `sameLevel` is set on neighbours only.
    const step: Step = {
      ...lookUpTable[entry.type]?.[entry.id],
      ...entry,
      ...(entry !== current && { sameLevel: entry.parent === current.parent }),
    };
    // A step out of reach counts as absent when the course is shown open to guests, and as
    // "disabled" otherwise.
    if (isWithinReach(step, isShowingOpenCourseForGuestUser)) return step;
    return isShowingOpenCourseForGuestUser ? null : 'disabled';
  };
  // With steps 4, 5 and 6 in line and 5 as the current one, the next is 6 and the previous 4. Past
  // either end the lookup is undefined, which resolves to null.
  return {
    currentObject: resolve(current),
    nextObject: resolve(line[at + 1]),
    prevObject: resolve(line[at - 1]),
    lookUpTable,
  };
}
