import type { Id } from '@/lib/id';
import { laterScreen as later, type RouteRows } from '@/navigation';
import type { CourseRef } from './course/actions';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    CourseCategoriesScreen: NoParams;
    HomeCourseCategoriesScreen: NoParams;
    CoursesScreen: NoParams;
    CoursesCategorySingleScreen: { title?: string; categoryId?: Id };
    CoursesSingleScreen: { id: Id; course?: Partial<CourseRef>; courseRouteName?: string };
    CourseSectionScreen: NoParams;
    CourseQuizzesScreen: NoParams;
    CourseMaterialsScreen: NoParams;
    LessonSingleScreen: {
      courseId: Id;
      lessonId?: Id;
      lesson?: object;
      courseRouteName?: string;
      openComments?: boolean;
    };
    LearnTopicSingleScreen: { id: Id; lessonId: Id; courseId: Id; topic?: object; openComments?: boolean };
    MyLibraryScreen: NoParams;
    DownloadedCoursesScreen: NoParams;
    ProfileCourses: ProfileParams;
    ProfileCertificates: ProfileParams;
    GroupCourses: GroupTabParams;
  }
}

const courseCategories = later('home:courses');

export const routes = {
  CourseCategoriesScreen: courseCategories,
  HomeCourseCategoriesScreen: courseCategories,
  CoursesScreen: later('home:courses'),
  CoursesCategorySingleScreen: later('home:courses'),
  CoursesSingleScreen: later('profile:course'),
  CourseSectionScreen: later('profile:course'),
  CourseQuizzesScreen: later('course:finalQuizzes'),
  CourseMaterialsScreen: later('lesson:materials'),
  LessonSingleScreen: later('lesson:content'),
  LearnTopicSingleScreen: later('lesson:content'),
  MyLibraryScreen: later('library:screenTitle'),
  DownloadedCoursesScreen: later('library:downloadedCourses'),
  ProfileCourses: later('profile:filterCourses'),
  ProfileCertificates: later('profile:filterCertificates'),
  GroupCourses: later('group:filterCourses'),
} satisfies RouteRows;
