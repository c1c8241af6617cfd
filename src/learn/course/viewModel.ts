/*
 * Flattens a course record into the plain object that course rows and tiles draw, with defaults
 * for many of the fields a record may lack. buildCourse gathers the fields and leans on the small
 * helpers above it for enrolment, prerequisite text and date. courseToViewModel then passes the
 * result through custom code, which has the last word and may return nothing, so callers check
 * before drawing.
 */
import type { Course } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { titleTrim } from '@/lib/text';
import { isOpenToViewer, prerequisiteCodes } from '../tree/access';

export const canUserEnroll = (course: Course) => Boolean(course.can_enroll) || isOpenToViewer(course);

/**
 * Only an error whose code is among the prerequisite codes yields its message. Any other error
 * gives null here, though buildCourse still hands it on under error.
 */
export const getIncompletePrerequisiteMessage = ({ error_message: error }: Course) =>
  prerequisiteCodes.includes(error?.code) ? (error?.message ?? null) : null;

/**
 * The fallbacks use ||, so an empty string counts as missing just like null, and the next value is
 * tried.
 */
export const lastActivityOf = (course: Course) => course.last_activity_time || course.date_gmt || null;

/** All lesson ids of a course, in its order. */
export const getAllLessonIdsFromCourse = ({ lessons = [] }: Course) =>
  lessons.flatMap(({ lessons_list }) => lessons_list ?? []);

interface Options {
  bigCoverImage?: boolean;
  onClick?: (course: Course) => unknown;
  isLearndashDateVisible?: boolean;
}

/**
 * Progression may arrive as text: '45.5' becomes 45.5, while a missing value turns into NaN and
 * then 0.
 */
function buildCourse(course: Course, { bigCoverImage, onClick, isLearndashDateVisible }: Options) {
  const size = bigCoverImage ? 'large' : 'small';
  // Anything but an array counts as no sections, which makes both counts below 0 instead of
  // throwing.
  const sections = Array.isArray(course.lessons) ? course.lessons : [];
  return {
    isFullObject: Boolean(course._embedded),
    canEnroll: canUserEnroll(course),
    incompletePrerequisiteMessage: getIncompletePrerequisiteMessage(course),
    id: course.id,
    featuredUrl: course.featured_media?.[size] || '',
    coverUrl: course.cover_media?.[size] || '',
    title: titleTrim(course.title?.rendered),
    progression: Number.parseFloat(String(course.progression)) || 0,
    date: course.date_gmt ?? '',
    // In spite of their names, these two count sections.
    lessonsCount: sections.length,
    lessonsCompleted: sections.filter(({ completed }) => completed).length,
    // The handler gets the raw record, not this view model.
    onClick: () => onClick?.(course),
    isClosed: course.is_closed ?? false,
    hasAccess: course.has_course_access ?? false,
    hasContentAccess: course.has_content_access ?? false,
    hideContentTable: course.hide_content_table ?? false,
    paidCourse: course.purchasable,
    completed: course.completed,
    link: course.link,
    purchasable: course.purchasable,
    offlineDisabled: course.offline_disabled,
    videoUrl: course.video,
    tq_access: course.tq_access,
    price: course.price?.rendered ?? null,
    error: { message: course.error_message?.message ?? null, code: course.error_message?.code ?? null },
    authorId: course.author,
    author: course._embedded?.members?.[0],
    modifiedDate: isLearndashDateVisible ? lastActivityOf(course) : null,
    showStart: course.show_start,
    certificate: course.certificate,
    members: course.members,
    enrolledMembers: course.enrolled_members,
    courseStatus: course.course_status,
  };
}

export type CourseViewModel = ReturnType<typeof buildCourse>;

/** Custom code may leave a course out by returning nothing for it. */
export const courseToViewModel = (
  course: Course,
  options: Options = { bigCoverImage: false },
  navigation?: unknown,
): CourseViewModel | null | undefined =>
  getExternalCodeSetup().coursesHooksApi.courseViewModelFilter(
    buildCourse(course, options),
    course,
    options,
    navigation,
  );
