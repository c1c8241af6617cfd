/**
 * May this step be opened? Everything that shows, opens or enters a step asks here. Some places are stricter than
 * others: each rule says whose it is. Which steps a completed one opens is in `progress.ts`.
 */
import type { Course, Lesson, TreeNode } from '@/api/records';

/** What the rules read of a node of the tree, or of the step's own record. */
export type Access = Pick<TreeNode, 'has_content_access' | 'has_course_access' | 'can_take_again' | 'error_message'>;

/** By these codes the site locks what no completed step opens. Both odd spellings are the site's. */
export const prerequisiteCodes: readonly unknown[] = [
  'learndash_json_course_prerequities',
  'learndash_json_course_points_access',
];

export const unauthorizedCodes: readonly unknown[] = [
  'learndash_json_memberpress_course_access_invaild',
  'learndash_json_memberpress_course_access_invalid',
];

export const staysLocked = ({ error_message }: Access) =>
  [...prerequisiteCodes, ...unauthorizedCodes].includes(error_message?.code);

export const whyLocked = ({ error_message }: Access) => error_message?.message;

export const isOpenToViewer = (course: Partial<Course>) =>
  Boolean(course.has_course_access && course.has_content_access && !course.hide_content_table);

/** To a guest, such a course's steps are open whatever the site says of each. The rules call this `isOpenToGuest`. */
export const shouldShowCourseContentForGuestUser = (
  course: Partial<Course> | null | undefined,
  isLoggedIn: boolean | undefined,
) => !isLoggedIn && (!course || isOpenToViewer(course));

/** A press on a lesson or topic opens it. */
export const opensStep = (step: Access, isOpenToGuest = false) => isOpenToGuest || Boolean(step.has_content_access);

/** A press on a quiz opens it. */
export const opensQuiz = (quiz: Access, isOpenToGuest: boolean) =>
  isOpenToGuest || Boolean((quiz.has_course_access || quiz.has_content_access) && quiz.can_take_again);

/** "Previous", "Next" and "Continue" lead to it. An open course opens no step here that the site locks. */
export const isWithinReach = (step: Access & { type?: string }, isOpenToGuest = false) =>
  Boolean(step.has_content_access && (isOpenToGuest || step.type !== 'quiz' || step.can_take_again));

/** Its row in the course's tree, or below a lesson or topic, shows no lock. A watched video opens the quizzes below it. */
export const isUnlockedInTree = (step: Access, isVideoWatched?: boolean) =>
  (Boolean(step.has_content_access) || isVideoWatched === true) && !whyLocked(step);

/** A course's own quizzes, at its end, are locked until the course is bought. */
export const isFinalQuizUnlocked = (quiz: Access, isToBeBought: boolean, isOpenToGuest: boolean) =>
  isOpenToGuest || Boolean(quiz.has_course_access && quiz.has_content_access && !isToBeBought);

/** On the pages that custom code opens for a section or a list of quizzes, all is locked for guests. */
export const isUnlockedOnPage = (step: Access, isLoggedIn: boolean | undefined) =>
  Boolean(isLoggedIn && step.has_content_access);

export const isQuizUnlockedOnPage = (quiz: Access, isLoggedIn: boolean | undefined) =>
  isUnlockedOnPage(quiz, isLoggedIn) && Boolean(quiz.has_course_access && quiz.can_take_again);

/** The screens send away whoever may not be there. A sample lesson is for everybody. */
export const isLessonDenied = (lesson: Lesson, course: Course | undefined) =>
  !course?.has_course_access && lesson.is_sample === false;

/** Whether the learner has the course doesn't count. */
export const isTopicDenied = (topic: Access) => !topic.has_content_access || Boolean(whyLocked(topic));

/** A course that isn't known yet denies nothing. */
export const isQuizDenied = (quiz: Access, course: Course | undefined) =>
  course?.has_course_access === false || Boolean(whyLocked(quiz));
