/*
 * Ties the names of the learning screens to the parameters they take and to the components that
 * show them. The types are merged into the navigation's own `RouteParams`, while `routes` gives
 * each name a screen whose module is imported through a callback. A new screen needs an entry in
 * both, under the same name.
 */
import type { CourseSection, QuizRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { lazyScreen, perRecord, type RouteRows } from '@/navigation';
import type { CourseRef } from './course/actions';
import type { StepClicks } from './tree/stepClicks';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    CourseCategoriesScreen: NoParams;
    HomeCourseCategoriesScreen: NoParams;
    CoursesScreen: NoParams;
    CoursesCategorySingleScreen: { title?: string; categoryId?: Id };
    /**
     * Just the id is required; a caller can pass along whatever part of the course it already has.
     */
    CoursesSingleScreen: { id: Id; course?: Partial<CourseRef>; courseRouteName?: string };
    /**
     * Takes the handlers of `StepClicks` together with the section, so the screen that opens it
     * decides what a click does.
     */
    CourseSectionScreen: StepClicks & { title?: string; section?: CourseSection; course: { id: Id; title?: string } };
    CourseQuizzesScreen: {
      course?: { title?: string };
      quizzes?: QuizRecord[];
      /**
       * A function among the parameters means that they can't be turned into JSON and back without
       * losing it.
       */
      onQuizClick?: (quiz: QuizRecord) => unknown;
    };
    CourseMaterialsScreen: { title?: string; screenTitle?: string; materials?: string };
    /**
     * The lesson can come as an id or as a record. Both are optional, so the type alone doesn't
     * promise that either is there.
     */
    LessonSingleScreen: {
      courseId: Id;
      lessonId?: Id;
      lesson?: { id?: Id };
      courseRouteName?: string;
      openComments?: boolean;
    };
    /**
     * The lesson and the course are required besides the topic's own id, as completing a topic
     * takes all three.
     */
    LearnTopicSingleScreen: { id: Id; lessonId: Id; courseId: Id; topic?: object; openComments?: boolean };
    MyLibraryScreen: NoParams;
    DownloadedCoursesScreen: { backLabel?: string };
    ProfileCourses: ProfileParams;
    ProfileCertificates: ProfileParams;
    GroupCourses: GroupTabParams;
  }
}

/**
 * Shared by two route names, so both show the same component and its import is written once.
 */
const courseCategories = lazyScreen(() => import('./lists/screens/CourseCategoriesScreen'), 'courses');

/**
 * `satisfies` checks the rows against `RouteRows` but keeps the exact names as the type. The
 * category screen is also keyed by its `categoryId`, which may be undefined, since that parameter
 * is optional.
 */
export const routes = {
  CourseCategoriesScreen: courseCategories,
  HomeCourseCategoriesScreen: courseCategories,
  CoursesScreen: lazyScreen(() => import('./lists/screens/CoursesScreen'), 'courses'),
  CoursesCategorySingleScreen: perRecord(
    lazyScreen(() => import('./lists/screens/CoursesByCategoryScreen'), 'courses'),
    ({ categoryId }) => categoryId,
  ),
  CoursesSingleScreen: lazyScreen(() => import('./course/screens/CoursesSingleScreen'), 'course'),
  CourseSectionScreen: lazyScreen(() => import('./tree/screens/CourseSectionScreen'), 'course'),
  CourseQuizzesScreen: lazyScreen(() => import('./tree/screens/CourseQuizzesScreen'), 'course'),
  CourseMaterialsScreen: lazyScreen(() => import('./tree/screens/CourseMaterialsScreen'), 'course'),
  LessonSingleScreen: lazyScreen(() => import('./step/screens/LessonSingleScreen'), 'lesson'),
  LearnTopicSingleScreen: lazyScreen(() => import('./step/screens/LearnTopicSingleScreen'), 'lessonTopic'),
  MyLibraryScreen: lazyScreen(() => import('./offline/library/screens/MyLibraryScreen'), 'library'),
  DownloadedCoursesScreen: lazyScreen(() => import('./offline/library/screens/DownloadedCoursesScreen'), 'library'),
  ProfileCourses: lazyScreen(() => import('./lists/screens/ProfileCourses'), 'courses'),
  ProfileCertificates: lazyScreen(() => import('./certificates/screens/ProfileCertificates'), 'profile'),
  GroupCourses: lazyScreen(() => import('./lists/screens/GroupCourses'), 'courses'),
} satisfies RouteRows;
