/*
 * Tells in Unix seconds when a course last changed, and lists those of its lessons and topics that
 * changed after the timestamp in the request.
 */
import { find, type Routes } from '../server/route.ts';
import { isLesson, placesOf } from './courseRules.ts';

/**
 * Without the Z, a date and time would be read in the server's local zone.
 */
const secondsOf = (date: string) => Math.floor(Date.parse(date.endsWith('Z') ? date : `${date}Z`) / 1000);

/** What has changed in a course since an app downloaded it. Anybody may ask. */
export const courseChanges: Routes = {
  'GET tessarine-app/v1/meta/last-changed/course': ({ db, query }) => {
    const course = find(db.courses, query.item_id, 'course');
    return {
      self_changed: secondsOf(course.modified ?? course.created),
      child_updated: placesOf(course)
        .filter(({ step }) => secondsOf(step.modified ?? course.created) > Number(query.timestamp))
        .map((place) => ({ id: place.step.id, type: isLesson(place) ? 'lesson' : 'topic' })),
    };
  },
};
