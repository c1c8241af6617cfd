/*
 * Defines the actions for four lists of courses and for the list of course categories. Each family
 * supplies creators for the stages of a request, and its rules are spread into the matching epic
 * in the list effects. Responses are normalized on the way, so that reducers can keep ids apart
 * from records. The exports at the end offer the same creators under flat names.
 */
import type { Course, CourseCategory } from '@/api/records';
import type { Id } from '@/lib/id';
import { listFamily } from '@/store/families';
import { courseCategoriesSchema, coursesSchema, normalize, normalized } from '@/store/records/schemas';
import { courseActions } from '../course/actions';

const courses = normalized(coursesSchema);
const errorField = 'errorMessage';

/**
 * The optional courseIds travel with the request, where the effect turns them into the include
 * parameter.
 */
export const courseList = listFamily('COURSES', courses, { errorField, extra: (courseIds?: Id[]) => ({ courseIds }) });
/**
 * The parent name is a contract: the effect reads action.categoryId, and the reducer nests its
 * lists under the same field. The group and profile families below follow the same pattern, so
 * rename such a field in all those places together.
 */
export const categoryCourseList = listFamily('COURSES_BY_CATEGORY', courses, { errorField, parent: 'categoryId' });
export const groupCourseList = listFamily('GROUP_COURSES', courses, { errorField, parent: 'groupId' });
export const profileCourseList = listFamily('PROFILE_COURSES', courses, { errorField, parent: 'userId' });

/** The first courses of a page of categories, which arrive with it. */
export const firstCourses = (records: Course[]) => ({ coursesNormalized: normalize(records, coursesSchema) });

export const categoryList = listFamily(
  'COURSE_CATEGORIES',
  (categories: CourseCategory[]) => {
    const response = normalize(categories, courseCategoriesSchema);
    // The category reducers read courseCategoriesNormalized. The empty course set gives the action
    // a coursesNormalized even when the effect finds no courses to fetch alongside.
    return { response, courseCategoriesNormalized: response, ...firstCourses([]) };
  },
  { errorField },
);

export const {
  requested: requestGroupCourses,
  loading: groupCoursesLoading,
  success: groupCoursesSuccess,
  fail: groupCoursesFail,
} = groupCourseList;
export const {
  requested: requestProfileCourses,
  loading: profileCoursesLoading,
  success: profileCoursesSuccess,
  fail: profileCoursesFail,
} = profileCourseList;

export const coursesActions = {
  requestCourses: courseList.requested,
  coursesLoading: courseList.loading,
  coursesSuccess: courseList.success,
  coursesFail: courseList.fail,
  requestCoursesByCategory: categoryCourseList.requested,
  coursesByCategoryLoading: categoryCourseList.loading,
  coursesByCategorySuccess: categoryCourseList.success,
  coursesByCategoryFail: categoryCourseList.fail,
  requestCourseCategories: categoryList.requested,
  courseCategoriesLoading: categoryList.loading,
  courseCategoriesSuccess: categoryList.success,
  courseCategoriesFail: categoryList.fail,
  requestSingleCourse: courseActions.requestSingleCourse,
};

/**
 * Adds the payload fields of these five families to the shared action type, so a new family has to
 * be listed here too.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    | typeof courseList
    | typeof categoryCourseList
    | typeof groupCourseList
    | typeof profileCourseList
    | typeof categoryList
  > {}
}
