import { threadEffectsOf } from '@/blog/comments/threadEffects';
import { getCourseThread } from './selectors';

const { load, post, remove } = threadEffectsOf('COURSE', getCourseThread);

export const commentEffects = { loadCourseSingleComments: load, courseComment: post, deleteCourseComment: remove };
