/*
 * Picks the one label for a course's cover, or null for none. A logged-in learner with access is
 * told how far they are, and others whether the course is free.
 */
import type { Translate } from '@/i18n';
import type { ThemeColors } from '@/ui/theme';
import type { CourseViewModel } from '../course/viewModel';
import type { Labels } from '../labels';

export function getCourseStatusTag(
  course: CourseViewModel,
  colors: ThemeColors,
  t: Translate,
  labels: Labels | undefined,
  isLoggedIn: boolean | undefined,
) {
  if (isLoggedIn && course.hasAccess) {
    // Completion is asked first, so a finished course isn't called in progress. After that, a
    // progression of 40 means in progress and 0 means not started.
    if (course.completed) return { text: t('course:completed'), color: colors.coursesLabelCompleted };
    if (course.progression !== 0) return { text: t('course:inProgress'), color: colors.coursesLabelProgress };
    return { text: t('course:startCourseButton', { label: labels?.course }), color: colors.coursesLabelStart };
  }
  // Without access or login, a course that has progress or can't be enrolled in gets no tag.
  if (!course.canEnroll || course.progression !== 0) return null;
  return course.purchasable || course.isClosed
    ? { text: t('course:notEnrolled'), color: colors.coursesLabelNotEnrolled }
    : { text: t('course:free'), color: colors.coursesLabelFree };
}
