/*
 * Keeps course records by id and updates them from the answers of many requests. Lists, blocks and
 * categories deliver normalized courses, while completed steps and member loads change single
 * fields through withFields. A single course that is loaded or joined replaces its record, apart
 * from the members already known.
 */
import type { Map } from 'immutable';
import type { Course } from '@/api/records';
import type { Id } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { createByIdCache } from '@/store/records/byIdCache';
import { BlockTypes } from '@/store/records/contentBlocks';
import { on } from '@/store/slice';

/**
 * The keys are strings. Ids may come as numbers or strings, so each is converted before a lookup
 * or a write.
 */
type Courses = Map<string, Course>;

/** A course that isn't cached gets a record of these fields alone, which doesn't count as loaded. */
const withFields = (byId: Courses, id: Id, fields: Partial<Course>) =>
  byId.set(String(id), { id: Number(id), ...byId.get(String(id)), ...fields });

export const coursesCache = createByIdCache<Course>('coursesCache', ['progression', 'members'], (answered) => ({
  ...answered(
    [
      ActionTypes.COURSES_REQUEST_SUCCESS,
      ActionTypes.PROFILE_COURSES_REQUEST_SUCCESS,
      ActionTypes.GROUP_COURSES_REQUEST_SUCCESS,
      ActionTypes.COURSES_BY_CATEGORY_REQUEST_SUCCESS,
      ActionTypes.REFRESH_COURSES_CACHE,
    ],
    ({ response }) => response?.entities?.courses,
  ),
  ...answered(
    [ActionTypes.BLOCK_CONTENT_DATA_SUCCESS, ActionTypes.GROUP_BLOCK_CONTENT_DATA_SUCCESS],
    ({ block, response }) => (block?.type === BlockTypes.PLEXARN_COURSES ? response?.entities?.courses : undefined),
  ),
  ...answered(
    [ActionTypes.COURSE_CATEGORIES_REQUEST_SUCCESS],
    ({ coursesNormalized }) => coursesNormalized?.entities?.courses,
  ),

  ...on(
    ['SINGLE_LESSON_LOAD_SUCCESS', 'LESSON_COMPLETE_REQUEST_SUCCESS', 'SINGLE_TOPIC_COMPLETE_SUCCESS'],
    (byId: Courses, { course }) =>
      course?.progression === undefined ? byId : withFields(byId, course.id, { progression: course.progression }),
  ),
  SINGLE_COURSE_MEMBERS_SUCCESS: (byId, { id, members }) => withFields(byId, id, { members }),
  ...on(['SINGLE_COURSE_LOAD_SUCCESS', 'SINGLE_COURSE_ENROLL_SUCCESS'], (byId: Courses, { course }) => {
    // The new record replaces the old one entirely, so known members are carried over. Without
    // this they would vanish until they are loaded again.
    const members = byId.get(String(course.id))?.members;
    return byId.set(String(course.id), members ? { ...course, members } : course);
  }),
}));
