import { getApi, httpStatusOf, type SiteApiClient } from '@/api';
import { t } from '@/i18n';
import { uuid } from '@/lib/functions';
import { isSameId, type Id } from '@/lib/id';
import { makeListeners } from '@/lib/listeners';
import { titleTrim } from '@/lib/text';
import { alert } from '@/platform/alert';
import { followGlobalStore, globalStore } from '@/store/lifecycle/globalStore';
import { courseActions } from '../../course/actions';
import { isSessionOver, isUnanswered } from '../failures';
import { getOwner, isSameOwner, type Owner } from '../owner';
import { getSqliteQuery } from '../queries/SqliteQuery';
import { singleton } from '../singleton';
import { QueuedRequestStatus as Status, type QueuedCall, type QueuedRequest } from './queuedRequest';

const RETRY_DELAY = 1000;
const LONGEST_DELAY = 60_000;
/** Both a try and its failure add one, so this is reached by the second try. */
const GIVE_UP_AT = 3;

const isWaiting = ({ status }: QueuedRequest) => status === Status.pending || status === Status.paused;
const currentSiteAndUserIds = () => getOwner(globalStore?.getState());
const ignore = () => {};

const send = (api: SiteApiClient, call: QueuedCall) =>
  call.api === 'completeLesson' ? api.completeLesson(...call.args) : api.completeTopic(...call.args);

/** Whether the site already shows what a request asks for. */
async function hasArrived(api: SiteApiClient, request: QueuedRequest) {
  const [id] = request.args;
  const query = { course_id: request.courseId };
  const step = await (request.api === 'completeLesson' ? api.getLesson(id, query) : api.getSingleTopic(id, query));
  return Boolean(step.completed) === request.args.includes('complete');
}

/** Sends what was completed offline to the site: one request at a time, oldest first. */
export class QueuedRequestManager {
  private readonly query = getSqliteQuery();
  /** Of every member and site, as in the table. */
  private readonly queuedRequests = new Map<string, QueuedRequest>();
  /** Those that may have arrived although no answer was seen, as when the app ended during a try. */
  private readonly interrupted = new Set<string>();
  /** The courses of requests that were given up, until the member is told. */
  private readonly errors = new Set<number>();
  private readonly listeners = makeListeners<number | null>();
  private online = false;
  private owner = currentSiteAndUserIds();
  private activeRequest?: QueuedRequest;
  private retry?: ReturnType<typeof setTimeout>;
  private unansweredTries = 0;
  courseIdUpdating: number | null = null;
  private stopFollowing?: () => void;

  /** Runs again after each switch of sites. The queue and its subscription outlive that. */
  async init() {
    if (this.stopFollowing) return;
    const rows = await this.query.fetchQueuedRequests();
    for (const row of rows.sort((one, other) => one.dateAdded - other.dateAdded)) {
      if (row.status === Status.complete) await this.query.deleteQueuedRequest(row.id).catch(ignore);
      else if (row.status !== Status.started) this.updateQueuedRequestState(row);
      else {
        this.updateQueuedRequestState({ ...row, status: Status.pending, attempts: row.attempts - 1 });
        this.interrupted.add(row.id);
      }
    }
    this.stopFollowing ??= followGlobalStore(() => this.onStoreUpdate());
  }

  destroy() {
    this.stopFollowing?.();
    this.stopFollowing = undefined;
    this.online = false;
    clearTimeout(this.retry);
  }

  /** Never fails. */
  async queue(courseId: Id, call: QueuedCall, owner = currentSiteAndUserIds()) {
    let id = uuid();
    while (this.queuedRequests.has(id)) id = uuid();
    // A clock that was set back must not change the order.
    const dateAdded = Math.max(Date.now(), [...this.queuedRequests.values()].at(-1)?.dateAdded ?? 0);
    await this.save({
      ...call,
      ...owner,
      id,
      courseId: Number(courseId),
      status: Status.pending,
      dateAdded,
      attempts: 0,
    });
    // The network may have come back meanwhile.
    this.next();
  }

  /** Whether the phone knows of progress, of this course if one is given, that the site doesn't have yet. */
  hasUnsent = (owner: Owner, courseId?: Id) =>
    [...this.queuedRequests.values()].some(
      (one) =>
        isSameOwner(one, owner) &&
        one.status !== Status.failed &&
        (courseId === undefined || isSameId(one.courseId, courseId)),
    );

  /** The listener gets the course whose request is being sent, or null. */
  subscribeCourseUpdating = (listener: (courseId: number | null) => void) => {
    listener(this.courseIdUpdating);
    this.listeners.add(listener);
    return () => this.unsubscribeCourseUpdating(listener);
  };

  unsubscribeCourseUpdating = this.listeners.remove;

  private updateListeners(courseId: number | null) {
    if (courseId === this.courseIdUpdating) return;
    this.courseIdUpdating = courseId;
    this.listeners.tell(courseId);
  }

  private onStoreUpdate() {
    const online = globalStore?.getState().network.online ?? false;
    const isNewOwner = !isSameOwner(currentSiteAndUserIds(), this.owner);
    if (online === this.online && !isNewOwner) return;
    if (isNewOwner) this.errors.clear();
    this.online = online;
    this.owner = currentSiteAndUserIds();
    this.unansweredTries = 0;
    this.tryAgain();
  }

  private tryAgain() {
    clearTimeout(this.retry);
    this.retry = undefined;
    this.next();
  }

  private next() {
    if (this.activeRequest || this.retry) return;
    const request = [...this.queuedRequests.values()].find((one) => isWaiting(one) && this.maySend(one));
    this.updateListeners(request?.courseId ?? null);
    if (!request) return void (this.online && this.handleErrors());

    this.activeRequest = request;
    void this.start(request).then((delay) => {
      this.activeRequest = undefined;
      if (delay && this.maySend(request)) this.retry = setTimeout(() => this.tryAgain(), delay);
      else this.next();
    });
  }

  private maySend = (request: QueuedRequest) => this.online && isSameOwner(request, this.owner);

  /** One try. Gives the time to wait before the next, where one is due. */
  private async start(request: QueuedRequest): Promise<number | void> {
    const started = { ...request, status: Status.started, attempts: request.attempts + 1 };
    await this.save(started);
    // Asked again after each wait: the client always sends the token of whoever is logged in now.
    const client = () => (globalStore && this.maySend(request) ? getApi(globalStore.getState().config) : undefined);
    try {
      let api = client();
      if (api && this.interrupted.has(request.id) && (await hasArrived(api, request))) return this.complete(request);
      api = client();
      if (!api) return this.save(request);
      await send(api, request);
      return this.complete(request);
    } catch (failure) {
      // A session may run out during a long time offline. The progress then waits for the next login.
      if (!isUnanswered(failure) && !isSessionOver(failure)) return this.onRefused(started, failure);
      this.interrupted.add(request.id);
      await this.save(request);
      this.updateListeners(null);
      return Math.min(RETRY_DELAY * 2 ** this.unansweredTries++, LONGEST_DELAY);
    }
  }

  private async onRefused(request: QueuedRequest, failure: unknown): Promise<number | void> {
    this.interrupted.delete(request.id);
    if (request.attempts < GIVE_UP_AT) {
      await this.save({ ...request, status: Status.pending, attempts: request.attempts + 1 });
      return RETRY_DELAY;
    }
    if (httpStatusOf(failure) === 500) return this.save({ ...request, status: Status.failed });
    if (isSameOwner(request, this.owner)) this.errors.add(request.courseId);
    return this.complete(request);
  }

  /** A request that is already queued keeps its place. */
  private updateQueuedRequestState(request: QueuedRequest) {
    this.queuedRequests.set(request.id, request);
  }

  private deleteRequestFromState({ id }: QueuedRequest) {
    this.queuedRequests.delete(id);
    this.interrupted.delete(id);
  }

  /** A request whose row can't be written is still sent while the app runs. */
  private async save(request: QueuedRequest) {
    this.updateQueuedRequestState(request);
    await this.query.saveQueuedRequest(request).catch(ignore);
  }

  private async complete(request: QueuedRequest) {
    this.deleteRequestFromState(request);
    this.unansweredTries = 0;
    await this.query
      .deleteQueuedRequest(request.id)
      .catch(() => this.query.saveQueuedRequest({ ...request, status: Status.complete }))
      .catch(ignore);
    this.reloadWhenSent(request);
  }

  /** Lists that were loaded before the queue was through have put the site's older progress into the cache. */
  private reloadWhenSent(request: QueuedRequest) {
    const { courseId } = request;
    const hasMore = [...this.queuedRequests.values()].some(
      (one) => one.courseId === courseId && isWaiting(one) && this.maySend(one),
    );
    if (!hasMore && this.maySend(request)) globalStore?.dispatch(courseActions.requestSingleCourse({ id: courseId }));
  }

  private async handleErrors() {
    const ids = [...this.errors];
    if (!ids.length) return;
    this.errors.clear();
    const courses = await this.query.fetchCourses(this.owner, ids).catch(() => []);
    const titles = ids.map(
      (id) => titleTrim(courses.find((course) => course.id === id)?.title?.rendered) || t('course:oneOfYourCourse'),
    );
    const several = titles.length > 1 ? 'The following courses: ' : '';
    alert('Course Update Failed', `There was a problem updating ${several}${titles.join(', ')}`);
  }
}

export const getQueuedRequestManager = singleton(() => new QueuedRequestManager());
