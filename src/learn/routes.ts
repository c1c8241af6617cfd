import type { CourseSection, QuizRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { lazyScreen, type RouteRows } from '@/navigation';
import type { CourseRef } from './course/actions';
import type { StepClicks } from './tree/stepClicks';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    CourseCategoriesScreen: NoParams;
    HomeCourseCategoriesScreen: NoParams;
    CoursesScreen: NoParams;
    CoursesCategorySingleScreen: { title?: string; categoryId?: Id };
    CoursesSingleScreen: { id: Id; course?: Partial<CourseRef>; courseRouteName?: string };
    CourseSectionScreen: StepClicks & { title?: string; section?: CourseSection; course: { id: Id; title?: string } };
    CourseQuizzesScreen: {
      course?: { title?: string };
      quizzes?: QuizRecord[];
      onQuizClick?: (quiz: QuizRecord) => unknown;
    };
    CourseMaterialsScreen: { title?: string; screenTitle?: string; materials?: string };
    LessonSingleScreen: {
      courseId: Id;
      lessonId?: Id;
      lesson?: { id?: Id };
      courseRouteName?: string;
      openComments?: boolean;
    };
    LearnTopicSingleScreen: { id: Id; lessonId: Id; courseId: Id; topic?: object; openComments?: boolean };
    MyLibraryScreen: NoParams;
    DownloadedCoursesScreen: { backLabel?: string };
    ProfileCourses: ProfileParams;
    ProfileCertificates: ProfileParams;
    GroupCourses: GroupTabParams;
  }
}

const courseCategories = lazyScreen(() => import('./lists/screens/CourseCategoriesScreen'));

export const routes = {
  CourseCategoriesScreen: courseCategories,
  HomeCourseCategoriesScreen: courseCategories,
  CoursesScreen: lazyScreen(() => import('./lists/screens/CoursesScreen')),
  CoursesCategorySingleScreen: lazyScreen(() => import('./lists/screens/CoursesByCategoryScreen')),
  CoursesSingleScreen: lazyScreen(() => import('./course/screens/CoursesSingleScreen')),
  CourseSectionScreen: lazyScreen(() => import('./tree/screens/CourseSectionScreen')),
  CourseQuizzesScreen: lazyScreen(() => import('./tree/screens/CourseQuizzesScreen')),
  CourseMaterialsScreen: lazyScreen(() => import('./tree/screens/CourseMaterialsScreen')),
  LessonSingleScreen: lazyScreen(() => import('./step/screens/LessonSingleScreen')),
  LearnTopicSingleScreen: lazyScreen(() => import('./step/screens/LearnTopicSingleScreen')),
  MyLibraryScreen: lazyScreen(() => import('./offline/library/screens/MyLibraryScreen')),
  DownloadedCoursesScreen: lazyScreen(() => import('./offline/library/screens/DownloadedCoursesScreen')),
  ProfileCourses: lazyScreen(() => import('./lists/screens/ProfileCourses')),
  ProfileCertificates: lazyScreen(() => import('./certificates/screens/ProfileCertificates')),
  GroupCourses: lazyScreen(() => import('./lists/screens/GroupCourses')),
} satisfies RouteRows;
