/*
 * Builds the load, post and remove effects for 'COURSE', which read the thread through the
 * selectors given here.
 */
import { threadEffectsOf } from '@/blog/comments/threadEffects';
import { getCourseSingleComments, getCourseThread } from './selectors';

const { load, post, remove } = threadEffectsOf('COURSE', getCourseThread, getCourseSingleComments);

export const commentEffects = { loadCourseSingleComments: load, courseComment: post, deleteCourseComment: remove };
