/*
 * Creates the actions for a course's record, details, members and enrolment, and for the sections
 * on its page. A load or an enrolment goes from its loading action to success or failure, in most
 * cases after a request. The loading and failure actions carry the course's id, which tells apart
 * courses that load at the same time. The types of all these actions are derived from this one
 * object.
 */
import type { Course, CourseTree, MemberRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { coursesSchema, normalize } from '@/store/records/schemas';
import type { DoneStep } from '../tree/progress';

/** A course of which only the id need be known. */
export type CourseRef = Omit<Course, 'id'> & { id: Id };

/**
 * Whoever handles an action must match its type exactly, and the endings differ: failed details
 * end in FAIL, the other failures in FAILURE.
 */
export const courseActions = {
  requestSingleCourse: (course: CourseRef) => makeAction('SINGLE_COURSE_LOAD_REQUEST', { course }),
  courseLoading: (id: Id) => makeAction('SINGLE_COURSE_LOAD_LOADING', { id }),
  // Carries the whole course and no separate id. refreshCoursesBlocks is false unless the caller
  // asks for it.
  courseLoaded: (course: Course, refreshCoursesBlocks = false) =>
    makeAction('SINGLE_COURSE_LOAD_SUCCESS', { course, refreshCoursesBlocks }),
  courseFailed: (id: Id, errorCode: string) => makeAction('SINGLE_COURSE_LOAD_FAILURE', { id, errorCode }),

  requestDetails: (course: CourseRef) => makeAction('SINGLE_COURSE_DETAILS_REQUEST', { course }),
  detailsLoading: (id: Id) => makeAction('SINGLE_COURSE_DETAILS_LOADING', { id }),
  detailsLoaded: (id: Id, courseTree: CourseTree) => makeAction('SINGLE_COURSE_DETAILS_SUCCESS', { id, courseTree }),
  detailsFailed: (id: Id, errorCode: string) => makeAction('SINGLE_COURSE_DETAILS_FAIL', { id, errorCode }),

  /** Without an answer of the site: one that was lost, or refused. */
  stepChanged: (courseId: Id, step: DoneStep) => makeAction('COURSE_STEP_CHANGED', { courseId, step }),

  // Members have no request action here, unlike the course and its details.
  membersLoading: (id: Id) => makeAction('SINGLE_COURSE_MEMBERS_LOADING', { id }),
  membersLoaded: (id: Id, members: MemberRecord[]) => makeAction('SINGLE_COURSE_MEMBERS_SUCCESS', { id, members }),
  membersFailed: (id: Id, errorCode: string) => makeAction('SINGLE_COURSE_MEMBERS_FAILURE', { id, errorCode }),

  enrollCourse: (id: Id) => makeAction('SINGLE_COURSE_ENROLL_REQUEST', { id }),
  enrollLoading: (id: Id) => makeAction('SINGLE_COURSE_ENROLL_LOADING', { id }),
  enrolled: (course: Course) => makeAction('SINGLE_COURSE_ENROLL_SUCCESS', { course }),
  // Code and message are both optional, so a handler must cope with neither being there.
  enrollFailed: (id: Id, errorCode?: string, message?: string) =>
    makeAction('SINGLE_COURSE_ENROLL_FAILURE', { id, errorCode, message }),

  courseOpened: (id: Id) => makeAction('SINGLE_COURSE_OPENED', { id }),
  toggleSection: (id: number) => makeAction('TOGGLE_SECTION', { id }),
  // Takes all the ids in one action, where toggleSection takes a single one.
  expandAll: (ids: number[]) => makeAction('EXPAND_ALL', { ids }),

  // The courses are normalized before they are sent, so a handler finds them under response in
  // that form and not as the list that was passed in.
  cacheRefreshed: (courses: Course[]) =>
    makeAction(ActionTypes.REFRESH_COURSES_CACHE, { response: normalize(courses, coursesSchema) }),
};

/**
 * Merges the fields of each creator above into the store's action types. A new creator in
 * courseActions is typed there without another entry.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof courseActions> {}
}
