import { laterScreen as later } from '@/navigation';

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
};
