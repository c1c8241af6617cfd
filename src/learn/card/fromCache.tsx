/*
 * Wraps components so that they can be given an id in place of a record. The record is read from
 * the store with a selector, so the component renders again when it changes, and the other props
 * are handed on.
 */
import type { ComponentType } from 'react';
import type { Course, MemberRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { getCachedUser } from '@/members/users/selectors';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getCourseById } from '../course/selectors';

/** Turns `userId`, where it is given, into `user`. */
export const withUserFromCache = <Props extends { user?: MemberRecord }>(Component: ComponentType<Props>) =>
  function WithUserFromCache(props: Props & { userId?: Id }) {
    // A `user` that was handed in counts when there is no `userId`; otherwise the cached one
    // replaces it.
    const user = useAppSelector((state) =>
      props.userId === undefined ? props.user : getCachedUser(state, props.userId),
    );
    return <Component {...props} user={user} />;
  };

/** Turns `courseId` into `course`. */
export const withCourseFromCache = <Props extends { course?: Course }>(Component: ComponentType<Props>) =>
  function WithCourseFromCache(props: Props & { courseId: Id }) {
    return <Component {...props} course={useAppSelector((state) => getCourseById(state)(props.courseId))} />;
  };
