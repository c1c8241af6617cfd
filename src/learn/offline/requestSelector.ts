import { defer, type Observable } from 'rxjs';
import { getApi, type CancelableRequest, type Completion, type Query, type SiteApiClient } from '@/api';
import type { Headers } from '@/api/types';
import type { Id } from '@/lib/id';
import { asObservable } from '@/store/effects';
import type { RootState } from '@/store/state';

interface Operation<Args extends unknown[], Result> {
  online: (...args: Args) => CancelableRequest<Result>;
}

/** The one way by which courses, lessons and topics are read and completed. Make a new one for each request. */
export class ObservableRequestSelector {
  private readonly _api: SiteApiClient;

  constructor(state: RootState, api: SiteApiClient = getApi(state.config)) {
    this._api = api;
  }

  /** Each operation emits its result once. Unsubscribing cancels its request. */
  private operation<Args extends unknown[], Result>({ online }: Operation<Args, Result>) {
    return (...args: Args): Observable<Result> => defer(() => asObservable(online(...args)));
  }

  getCourseDetails = this.operation({
    online: (courseId: Id, cookie?: string) => this._api.getCourseDetails(courseId, cookie),
  });

  getSingleCourse = this.operation({
    online: (courseId: Id, params?: Query) => this._api.getSingleCourse(courseId, params),
  });

  getCourseMembers = this.operation({
    online: (courseId: Id, params?: Query) => this._api.getCourseMembers(courseId, params),
  });

  getLesson = this.operation({
    online: (lessonId: Id, params?: Query, cookie?: string) => this._api.getLesson(lessonId, params, cookie),
  });

  completeLesson = this.operation({
    online: (lessonId: Id, courseId: Id, action: Completion, headers?: Headers) =>
      this._api.completeLesson(lessonId, courseId, action, headers),
  });

  loadTopicsOfLesson = this.operation({
    online: (lessonId: Id, courseId: Id, params?: Query) => this._api.loadTopicsOfLesson(lessonId, courseId, params),
  });

  getSingleTopic = this.operation({
    online: (topicId: Id, params?: Query, cookie?: string) => this._api.getSingleTopic(topicId, params, cookie),
  });

  completeTopic = this.operation({
    online: (topicId: Id, lessonId: Id, courseId: Id, action: Completion, headers?: Headers) =>
      this._api.completeTopic(topicId, lessonId, courseId, action, headers),
  });
}
