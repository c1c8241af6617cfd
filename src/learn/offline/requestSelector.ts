import { defer, type Observable, type ObservableInput } from 'rxjs';
import { catchError, switchMap, tap } from 'rxjs/operators';
import {
  getApi,
  isRefused,
  wasAnsweredAsGuest,
  type CancelableRequest,
  type Completion,
  type Query,
  type SiteApiClient,
} from '@/api';
import type { Course, LearnTopic, Lesson } from '@/api/records';
import type { Headers } from '@/api/types';
import { isSameId, type Id } from '@/lib/id';
import { asObservable } from '@/store/effects';
import type { RootState } from '@/store/state';
import { getCourseTree } from '../course/selectors';
import { getLesson, getTopic } from '../step/selectors';
import { completeStep, courseBy, readBy, type DoneStep } from '../tree/progress';
import { getOwner, type Owner } from './owner';
import { getSqliteQuery, NotStored, stored } from './queries/SqliteQuery';
import { queuedRequestApis, stepOf, type QueuedCall } from './queue/queuedRequest';
import { getQueuedRequestManager } from './queue/QueuedRequestManager';

/** What the site doesn't have yet of a course. */
type Unsent = (courseId: Id | undefined) => DoneStep[];

/** What an operation does with the local database. */
interface Local<Args extends unknown[], Result> {
  /** Writes the site's answer over the downloaded copy, where there is one. */
  refresh?: (result: Result, ...args: Args) => Promise<unknown>;
  offline: (...args: Args) => Promise<Result>;
  /** For what tells of a course's progress: the site's answer with what is still to be sent. */
  lay?: (result: Result, unsent: Unsent, ...args: Args) => Result | Promise<Result>;
}

interface StepCompletion<Step> {
  courseId: Id;
  call: QueuedCall;
  send: () => CancelableRequest<Step>;
  /** On the downloaded copy. */
  complete: () => Promise<Step>;
  /** The step as its screen shows it. */
  shown: Step | undefined;
}

/** The site refuses a step with a video or a required time unless the cookies say that these are done. */
const withHeaders = (headers?: Headers): [Headers?] => (headers ? [headers] : []);

const ignore = () => {};

/**
 * The one way by which courses, lessons and topics are read and completed: on the site, or without a network in the
 * local database. Make a new one for each request.
 */
export class ObservableRequestSelector {
  private readonly state: RootState;
  private readonly _online: boolean;
  private readonly _api: SiteApiClient;
  /** The site and the member, which go ahead of the arguments of every local query. */
  private readonly _defaultSqliteParams: Owner;
  private readonly _sqliteQuery = getSqliteQuery();
  private readonly _queuedRequestManager = getQueuedRequestManager();

  constructor(state: RootState, api: SiteApiClient = getApi(state.config)) {
    this.state = state;
    this._online = state.network.online;
    this._api = api;
    this._defaultSqliteParams = getOwner(state);
  }

  /** Each operation emits its result once. Unsubscribing cancels its request. */
  private online<Args extends unknown[], Result>(send: (...args: Args) => CancelableRequest<Result>) {
    const local =
      ({ refresh, offline, lay }: Local<Args, Result>) =>
      (...args: Args): Observable<Result> => {
        const copyOr = async (result: Result) => {
          const copy = await offline(...args).catch(() => result);
          return Array.isArray(copy) && !copy.length ? result : copy;
        };
        return defer((): ObservableInput<Result> => {
          if (!this._online) return offline(...args);
          const listUnsent = () => this._queuedRequestManager.unsentRequests(this._defaultSqliteParams);
          // The answer may be from before a step that reaches the site meanwhile.
          const before = listUnsent();
          const newest = async (result: Result) => {
            // A guest gets lessons without their content.
            if (wasAnsweredAsGuest()) return copyOr(result);
            const all = [...before, ...listUnsent()];
            const unsent: Unsent = (courseId) => all.filter((one) => isSameId(one.courseId, courseId)).map(stepOf);
            const laid = lay ? await lay(result, unsent, ...args) : result;
            refresh?.(laid, ...args).catch(ignore);
            return laid;
          };
          return asObservable(send(...args)).pipe(
            switchMap(newest),
            // The phone also counts as online where its Wi-Fi leads nowhere, as on a plane.
            catchError((failure: unknown) => {
              if (isRefused(failure)) throw failure;
              return offline(...args).catch(() => Promise.reject(failure));
            }),
          );
        });
      };
    return { local };
  }

  /** The course's tree as the phone knows it, ahead of the site. */
  private async treeAhead(courseId: Id, unsent: DoneStep[]) {
    const tree =
      (await this._sqliteQuery.getCourseDetails(this._defaultSqliteParams, courseId).catch(() => null)) ??
      getCourseTree(this.state, courseId);
    return tree && unsent.reduce(completeStep, tree);
  }

  private async layOverCourse(course: Course, unsent: Unsent): Promise<Course> {
    const steps = unsent(course.id);
    const tree = steps.length ? await this.treeAhead(course.id, steps) : undefined;
    return tree ? courseBy(tree, course) : course;
  }

  private async layOverStep<Step extends Lesson | LearnTopic>(
    type: 'lesson' | 'topic',
    step: Step,
    unsent: Unsent,
  ): Promise<Step> {
    const steps = unsent(step.course);
    const tree = steps.length ? await this.treeAhead(step.course!, steps) : undefined;
    if (!tree) return step;
    const course = step._embedded?.course?.map((one) => courseBy(tree, one));
    return { ...(readBy(tree)[type](step) as Step), ...(course && { _embedded: { ...step._embedded, course } }) };
  }

  /** The course inside a stored step has the percent of the day of its download, and the cache would take that over. */
  private async withStoredCourse<Step extends Lesson | LearnTopic>(step: Step): Promise<Step> {
    const course =
      step._embedded?.course && (await this._sqliteQuery.getSingleCourse(this._defaultSqliteParams, step.course ?? 0));
    return course ? { ...step, _embedded: { ...step._embedded, course: [course] } } : step;
  }

  /** Completes a step on the site. What has no answer there is kept on the phone until it has one. */
  private complete<Step extends Lesson | LearnTopic>(completion: StepCompletion<Step>): Observable<Step> {
    const { courseId, call, send } = completion;
    const owner = this._defaultSqliteParams;
    return defer((): ObservableInput<Step> => {
      // The steps of one course have to reach the site in their order.
      if (!this._online || this._queuedRequestManager.hasUnsent(owner, courseId)) return this.keep(completion);
      return asObservable(send()).pipe(
        tap((step) => void this.refreshCompleted(courseId, stepOf(call), step).catch(ignore)),
        catchError((failure: unknown): ObservableInput<Step> => {
          if (isRefused(failure) || !owner.userId) throw failure;
          return this.keep(completion, true);
        }),
      );
    });
  }

  private async refreshCompleted(courseId: Id, step: DoneStep, answer: Lesson | LearnTopic) {
    await this._sqliteQuery.completeStep(this._defaultSqliteParams, courseId, step);
    await this._sqliteQuery.refreshStep(this._defaultSqliteParams, step.type as 'lesson' | 'topic', answer);
    // The site may count its steps in another way than the phone.
    const { id, progression, completed } = answer._embedded?.course?.[0] ?? {};
    if (id) await this._sqliteQuery.updateCourse(this._defaultSqliteParams, { id, progression, completed });
  }

  private async keep<Step extends Lesson | LearnTopic>(
    { courseId, call, complete, shown }: StepCompletion<Step>,
    mayHaveArrived?: boolean,
  ): Promise<Step> {
    const owner = this._defaultSqliteParams;
    await this._queuedRequestManager.queue(courseId, call, owner, mayHaveArrived);
    try {
      return await this.withStoredCourse(await complete());
    } catch (failure) {
      if (!(failure instanceof NotStored)) throw failure;
      // Not all of the course was downloaded, but the step is on the screen.
      const step = stepOf(call);
      await this._sqliteQuery.completeStep(owner, courseId, step).catch(ignore);
      const tree = getCourseTree(this.state, courseId);
      const course = tree && courseBy(completeStep(tree, step), { id: Number(courseId) });
      const known = { ...shown, id: step.id, course: Number(courseId), completed: step.completed } as Step;
      return { ...known, _embedded: { ...shown?._embedded, ...(course && { course: [course] }) } };
    }
  }

  getCourseDetails = this.online((courseId: Id, cookie?: string) => this._api.getCourseDetails(courseId, cookie)).local(
    {
      refresh: (tree, courseId) => this._sqliteQuery.updateCourseDetails(this._defaultSqliteParams, courseId, tree),
      offline: async (courseId) =>
        stored(await this._sqliteQuery.getCourseDetails(this._defaultSqliteParams, courseId)),
      lay: (tree, unsent, courseId) => unsent(courseId).reduce(completeStep, tree),
    },
  );

  getSingleCourse = this.online((courseId: Id, params?: Query) => this._api.getSingleCourse(courseId, params)).local({
    refresh: (course) => this._sqliteQuery.updateCourse(this._defaultSqliteParams, course),
    offline: async (courseId) => stored(await this._sqliteQuery.getSingleCourse(this._defaultSqliteParams, courseId)),
    lay: (course, unsent) => this.layOverCourse(course, unsent),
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
    refresh: (lesson) => this._sqliteQuery.refreshStep(this._defaultSqliteParams, 'lesson', lesson),
    offline: async (lessonId, params) =>
      this.withStoredCourse(await this._sqliteQuery.getLesson(this._defaultSqliteParams, lessonId, params?.course_id)),
    lay: (lesson, unsent) => this.layOverStep('lesson', lesson, unsent),
  });

  completeLesson = (lessonId: Id, courseId: Id, action: Completion, headers?: Headers) =>
    this.complete<Lesson>({
      courseId,
      call: { api: queuedRequestApis.completeLesson, args: [lessonId, courseId, action, ...withHeaders(headers)] },
      send: () => this._api.completeLesson(lessonId, courseId, action, headers),
      complete: () => this._sqliteQuery.completeLesson(this._defaultSqliteParams, lessonId, courseId, action),
      shown: getLesson(this.state, lessonId),
    });

  loadTopicsOfLesson = this.online((lessonId: Id, courseId: Id, params?: Query) =>
    this._api.loadTopicsOfLesson(lessonId, courseId, params),
  ).local({
    offline: async (lessonId, courseId) => {
      // Fails for a lesson that was never downloaded, which would seem to have no topics.
      await this._sqliteQuery.getLesson(this._defaultSqliteParams, lessonId);
      return this._sqliteQuery.loadTopicsOfLesson(this._defaultSqliteParams, lessonId, courseId);
    },
    lay: (topics, unsent) => Promise.all(topics.map((topic) => this.layOverStep('topic', topic, unsent))),
  });

  getSingleTopic = this.online((topicId: Id, params?: Query, cookie?: string) =>
    this._api.getSingleTopic(topicId, params, cookie),
  ).local({
    refresh: (topic) => this._sqliteQuery.refreshStep(this._defaultSqliteParams, 'topic', topic),
    offline: async (topicId, params) =>
      this.withStoredCourse(
        await this._sqliteQuery.getSingleTopic(this._defaultSqliteParams, topicId, params?.course_id),
      ),
    lay: (topic, unsent) => this.layOverStep('topic', topic, unsent),
  });

  completeTopic = (topicId: Id, lessonId: Id, courseId: Id, action: Completion, headers?: Headers) =>
    this.complete<LearnTopic>({
      courseId,
      call: {
        api: queuedRequestApis.completeTopic,
        args: [topicId, lessonId, courseId, action, ...withHeaders(headers)],
      },
      send: () => this._api.completeTopic(topicId, lessonId, courseId, action, headers),
      complete: () => this._sqliteQuery.completeTopic(this._defaultSqliteParams, topicId, lessonId, courseId, action),
      shown: getTopic(this.state, topicId, lessonId),
    });
}
