/*
 * Describes a completion call as plain data that can be kept and sent later: api decides the shape
 * of args, and QueuedRequest adds the owner, status and attempts. stepOf turns a call back into a
 * step. It searches args for 'complete' because the action is third for a lesson but fourth for a
 * topic.
 */
import type { Completion } from '@/api';
import type { Headers } from '@/api/types';
import type { Id } from '@/lib/id';
import type { DoneStep } from '../../tree/progress';
import type { Owner } from '../owner';

export const QueuedRequestStatus = Object.freeze({
  pending: 'Pending',
  started: 'Started',
  paused: 'Paused',
  canceled: 'Canceled',
  finishing: 'Finishing',
  complete: 'Complete',
  update: 'Update',
  failed: 'Failed',
});

export const queuedRequestApis = Object.freeze({ completeLesson: 'completeLesson', completeTopic: 'completeTopic' });

/** A method of the site's client, with its arguments. */
export type QueuedCall =
  | { api: 'completeLesson'; args: [lessonId: Id, courseId: Id, action: Completion, headers?: Headers] }
  | { api: 'completeTopic'; args: [topicId: Id, lessonId: Id, courseId: Id, action: Completion, headers?: Headers] };

/**
 * Intersecting with the union keeps api and args paired, so checking api still narrows args.
 */
export type QueuedRequest = QueuedCall &
  Owner & {
    id: string;
    courseId: number;
    status: (typeof QueuedRequestStatus)[keyof typeof QueuedRequestStatus];
    dateAdded: number;
    attempts: number;
  };

/** What a request asks the site to book. */
export const stepOf = ({ api, args }: QueuedCall): DoneStep => ({
  type: api === 'completeLesson' ? 'lesson' : 'topic',
  id: Number(args[0]),
  completed: (args as unknown[]).includes('complete'),
});
