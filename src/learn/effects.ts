import { awaited } from '@/store/effects';

export const effects = {
  ...awaited(`
    loadCoursesOnRequest loadCoursesByCategoryOnRequest loadCoursesWithCategoriesOnRequest coursesDetails
    loadSingleCourse loadSingleCourseMembers enrollCourse loadSingleLessonWithTopics completeLesson loadSingleTopic
    completeTopic loadProfileCourses loadGroupCourses loadAssignmentsRequest uploadAssignment deleteAssignment
    loadCourseSingleComments courseComment deleteCourseComment
  `),
};
