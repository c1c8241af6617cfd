import { defer, type Observable, type ObservableInput } from 'rxjs';
import { switchMap } from 'rxjs/operators';
import {
  getApi,
  wasAnsweredAsGuest,
  type CancelableRequest,
  type Completion,
  type Query,
  type SiteApiClient,
} from '@/api';
import type { LearnTopic, Lesson } from '@/api/records';
import type { Headers } from '@/api/types';
import type { Id } from '@/lib/id';
import { asObservable } from '@/store/effects';
import type { RootState } from '@/store/state';
import { getOwner, type Owner } from './owner';
import { getSqliteQuery, stored } from './queries/SqliteQuery';
import { queuedRequestApis } from './queue/queuedRequest';
import { getQueuedRequestManager } from './queue/QueuedRequestManager';

/** What an operation does with the local database. */
interface Local<Args extends unknown[], Result> {
  /** Writes the site's answer over the downloaded copy, where there is one. */
  refresh?: (result: Result, ...args: Args) => Promise<unknown>;
  offline: (...args: Args) => Promise<Result>;
  /** For what tells of a course's progress: the course. */
  courseOf?: (...args: Args) => Id;
  /** For what can be queued: the course, whose steps have to reach the site in their order. */
  queueOf?: (...args: Args) => Id;
}

/** The site refuses a step with a video or a required time unless the cookies say that these are done. */
const withHeaders = (headers?: Headers): [Headers?] => (headers ? [headers] : []);

/**
 * The one way by which courses, lessons and topics are read and completed: on the site, or without a network in the
 * local database. Make a new one for each request.
 */
export class ObservableRequestSelector {
  private readonly _online: boolean;
  private readonly _api: SiteApiClient;
  /** The site and the member, which go ahead of the arguments of every local query. */
  private readonly _defaultSqliteParams: Owner;
  private readonly _sqliteQuery = getSqliteQuery();
  private readonly _queuedRequestManager = getQueuedRequestManager();

  constructor(state: RootState, api: SiteApiClient = getApi(state.config)) {
    this._online = state.network.online;
    this._api = api;
    this._defaultSqliteParams = getOwner(state);
  }

  /** Each operation emits its result once. Unsubscribing cancels its request. */
  private online<Args extends unknown[], Result>(send: (...args: Args) => CancelableRequest<Result>) {
    const local =
      ({ refresh, offline, courseOf, queueOf }: Local<Args, Result>) =>
      (...args: Args): Observable<Result> => {
        const hasUnsent = (course?: Id) => this._queuedRequestManager.hasUnsent(this._defaultSqliteParams, course);
        const isAhead = () => Boolean(courseOf && hasUnsent(courseOf(...args)));
        const copyOr = async (result: Result) => {
          const copy = await offline(...args).catch(() => result);
          return Array.isArray(copy) && !copy.length ? result : copy;
        };
        return defer((): ObservableInput<Result> => {
          if (!this._online || (queueOf && hasUnsent(queueOf(...args)))) return offline(...args);
          // Until the queue is sent, the downloaded copy is ahead of the site, and so of what the site is asked now.
          const [wasAhead, hadUnsent] = [isAhead(), hasUnsent()];
          const newest = async (result: Result) => {
            // A guest gets lessons without their content.
            if (wasAnsweredAsGuest() || wasAhead || isAhead()) return copyOr(result);
            if (!hadUnsent && !hasUnsent()) refresh?.(result, ...args).catch(() => {});
            return result;
          };
          return asObservable(send(...args)).pipe(switchMap(newest));
        });
      };
    return { local };
  }

  /** The course inside a stored step has the percent of the day of its download, and the cache would take that over. */
  private async withStoredCourse<Step extends Lesson | LearnTopic>(step: Step): Promise<Step> {
    const course =
      step._embedded?.course && (await this._sqliteQuery.getSingleCourse(this._defaultSqliteParams, step.course ?? 0));
    return course ? { ...step, _embedded: { ...step._embedded, course: [course] } } : step;
  }

  getCourseDetails = this.online((courseId: Id, cookie?: string) => this._api.getCourseDetails(courseId, cookie)).local(
    {
      refresh: (tree, courseId) => this._sqliteQuery.refreshCourseDetails(this._defaultSqliteParams, courseId, tree),
      offline: async (courseId) =>
        stored(await this._sqliteQuery.getCourseDetails(this._defaultSqliteParams, courseId)),
      courseOf: (courseId) => courseId,
    },
  );

  getSingleCourse = this.online((courseId: Id, params?: Query) => this._api.getSingleCourse(courseId, params)).local({
    refresh: (course) => this._sqliteQuery.updateCourse(this._defaultSqliteParams, course),
    offline: async (courseId) => stored(await this._sqliteQuery.getSingleCourse(this._defaultSqliteParams, courseId)),
    courseOf: (courseId) => courseId,
  });

  getCourseMembers = this.online((courseId: Id, params?: Query) => this._api.getCourseMembers(courseId, params)).local({
    refresh: (members) =>
      Promise.all(members.map((member) => this._sqliteQuery.updateMember(this._defaultSqliteParams, member))),
    // No download holds them. As a failure, it leaves the cached members in place.
    offline: async () => stored<never>(null),
  });

  getLesson = this.online((lessonId: Id, params?: Query, cookie?: string) =>
    this._api.getLesson(lessonId, params, cookie),
  ).local({
    refresh: (lesson) => this._sqliteQuery.updateLesson(this._defaultSqliteParams, lesson),
    offline: async (lessonId) =>
      this.withStoredCourse(await this._sqliteQuery.getLesson(this._defaultSqliteParams, lessonId)),
    courseOf: (_lessonId, params) => params?.course_id as Id,
  });

  completeLesson = this.online((lessonId: Id, courseId: Id, action: Completion, headers?: Headers) =>
    this._api.completeLesson(lessonId, courseId, action, headers),
  ).local({
    refresh: (lesson) => this._sqliteQuery.updateLesson(this._defaultSqliteParams, lesson),
    offline: async (lessonId, courseId, action, headers) => {
      const api = queuedRequestApis.completeLesson;
      await this._queuedRequestManager.queue(
        courseId,
        { api, args: [lessonId, courseId, action, ...withHeaders(headers)] },
        this._defaultSqliteParams,
      );
      return this.withStoredCourse(
        await this._sqliteQuery.completeLesson(this._defaultSqliteParams, lessonId, courseId, action),
      );
    },
    queueOf: (_lessonId, courseId) => courseId,
  });

  loadTopicsOfLesson = this.online((lessonId: Id, courseId: Id, params?: Query) =>
    this._api.loadTopicsOfLesson(lessonId, courseId, params),
  ).local({
    offline: (lessonId) => this._sqliteQuery.loadTopicsOfLesson(this._defaultSqliteParams, lessonId),
    courseOf: (_lessonId, courseId) => courseId,
  });

  getSingleTopic = this.online((topicId: Id, params?: Query, cookie?: string) =>
    this._api.getSingleTopic(topicId, params, cookie),
  ).local({
    refresh: (topic) => this._sqliteQuery.updateTopic(this._defaultSqliteParams, topic),
    offline: async (topicId) =>
      this.withStoredCourse(await this._sqliteQuery.getSingleTopic(this._defaultSqliteParams, topicId)),
    courseOf: (_topicId, params) => params?.course_id as Id,
  });

  completeTopic = this.online((topicId: Id, lessonId: Id, courseId: Id, action: Completion, headers?: Headers) =>
    this._api.completeTopic(topicId, lessonId, courseId, action, headers),
  ).local({
    refresh: (topic) => this._sqliteQuery.updateTopic(this._defaultSqliteParams, topic),
    offline: async (topicId, lessonId, courseId, action, headers) => {
      const api = queuedRequestApis.completeTopic;
      const args = [topicId, lessonId, courseId, action] as const;
      await this._queuedRequestManager.queue(
        courseId,
        { api, args: [...args, ...withHeaders(headers)] },
        this._defaultSqliteParams,
      );
      return this.withStoredCourse(await this._sqliteQuery.completeTopic(this._defaultSqliteParams, ...args));
    },
    queueOf: (_topicId, _lessonId, courseId) => courseId,
  });
}
