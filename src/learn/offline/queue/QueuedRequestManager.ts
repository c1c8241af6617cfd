import { Observable, of } from 'rxjs';
import { timeout } from 'rxjs/operators';
import { getApi, isRefused, type SiteApiClient } from '@/api';
import { t } from '@/i18n';
import { uuid } from '@/lib/functions';
import { isSameId, type Id } from '@/lib/id';
import { makeListeners } from '@/lib/listeners';
import { titleTrim } from '@/lib/text';
import { alert } from '@/platform/alert';
import { followGlobalStore, globalStore } from '@/store/lifecycle/globalStore';
import { courseActions } from '../../course/actions';
import { getCourseById, getCourseTree } from '../../course/selectors';
import { makeLookUpTable } from '../../tree/studyOrder';
import { getOwner, isSameOwner, type Owner } from '../owner';
import { getSqliteQuery } from '../queries/SqliteQuery';
import { singleton } from '../singleton';
import { QueuedRequestStatus as Status, stepOf, type QueuedCall, type QueuedRequest } from './queuedRequest';

const RETRY_DELAY = 1000;
const LONGEST_DELAY = 60_000;
/** What waits for the queue doesn't hang with it on a connection that has died. */
const PATIENCE = 10_000;
/** Both a try and its refusal add one, so this is reached by the second try. */
const GIVE_UP_AT = 3;

const currentSiteAndUserIds = () => getOwner(globalStore?.getState());
const ignore = () => {};

const send = (api: SiteApiClient, call: QueuedCall) =>
  call.api === 'completeLesson' ? api.completeLesson(...call.args) : api.completeTopic(...call.args);

/** Whether the site already shows what a request asks for. */
async function hasArrived(api: SiteApiClient, request: QueuedRequest) {
  const { id, completed } = stepOf(request);
  const query = { course_id: request.courseId };
  const step = await (request.api === 'completeLesson' ? api.getLesson(id, query) : api.getSingleTopic(id, query));
  return Boolean(step.completed) === completed;
}

/**
 * Sends what was completed without the site: one request at a time, oldest first. What has no answer is sent again until
 * it has one. Meanwhile the later steps of its course wait too, and those of other courses go on.
 */
export class QueuedRequestManager {
  private readonly query = getSqliteQuery();
  /** Of every member and site, as in the table. */
  private readonly queuedRequests = new Map<string, QueuedRequest>();
  /** Those that may have arrived although no answer was seen, as when the app ended during a try. */
  private readonly interrupted = new Set<string>();
  /** The titles of the steps that the site refused, by their course, until the member is told. */
  private readonly errors = new Map<number, string[]>();
  private readonly listeners = makeListeners<number | null>();
  private online = false;
  private owner = currentSiteAndUserIds();
  private activeRequest?: QueuedRequest;
  /** The courses that wait before their next try. */
  private readonly retries = new Map<number, ReturnType<typeof setTimeout>>();
  private readonly unansweredTries = new Map<number, number>();
  courseIdUpdating: number | null = null;
  private isLoaded = false;
  private stopFollowing?: () => void;

  /** Runs again after each switch of sites. The queue and its subscription outlive that. */
  async init() {
    if (this.isLoaded) return;
    const rows = await this.query.fetchQueuedRequests();
    for (const row of rows.sort((one, other) => one.dateAdded - other.dateAdded)) {
      const isInterrupted = row.status === Status.started;
      if (row.status === Status.complete) await this.query.deleteQueuedRequest(row.id).catch(ignore);
      else this.updateQueuedRequestState(isInterrupted ? { ...row, attempts: row.attempts - 1 } : row);
      // The learner may have completed a refused step by hand since.
      if (isInterrupted || row.status === Status.failed) this.interrupted.add(row.id);
    }
    this.isLoaded = true;
    this.follow();
  }

  /** Without its table, the queue still sends what comes in. */
  follow() {
    this.stopFollowing ??= followGlobalStore(() => this.onStoreUpdate());
  }

  /** After a loss of the table. */
  async writeAgain() {
    for (const request of this.queuedRequests.values()) await this.save(request);
  }

  destroy() {
    this.stopFollowing?.();
    this.stopFollowing = undefined;
    this.online = false;
    this.endWaits();
  }

  /** Never fails. */
  async queue(courseId: Id, call: QueuedCall, owner = currentSiteAndUserIds(), mayHaveArrived = false) {
    let id = uuid();
    while (this.queuedRequests.has(id)) id = uuid();
    if (mayHaveArrived) this.interrupted.add(id);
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

  /** What the site doesn't know of yet, of one course if that is given, in its order. */
  unsentRequests = (owner: Owner, courseId?: Id) =>
    [...this.queuedRequests.values()].filter(
      (one) => isSameOwner(one, owner) && (courseId === undefined || isSameId(one.courseId, courseId)),
    );

  hasUnsent = (owner: Owner, courseId: Id) => this.unsentRequests(owner, courseId).length > 0;

  /** Whether the site will soon know of the member's steps in a course. Those without an answer may take days. */
  isOnItsWay = (courseId: Id) =>
    this.online && !this.retries.has(Number(courseId)) && this.hasUnsent(this.owner, courseId);

  /** Emits once the site has all steps of a course, or can't be told of them now. Until then, it refuses what follows. */
  whenSent = (courseId: Id | undefined) =>
    new Observable<void>((subscriber) => {
      const check = () => {
        if (courseId !== undefined && this.isOnItsWay(courseId)) return;
        subscriber.next();
        subscriber.complete();
      };
      subscriber.add(this.listeners.add(check));
      check();
    }).pipe(timeout({ first: PATIENCE, with: () => of(undefined) }));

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
    this.endWaits();
    this.next();
  }

  private endWaits() {
    for (const timer of this.retries.values()) clearTimeout(timer);
    this.retries.clear();
    this.unansweredTries.clear();
  }

  private next() {
    if (this.activeRequest) return;
    const request = [...this.queuedRequests.values()].find(
      (one) => this.maySend(one) && !this.retries.has(one.courseId),
    );
    this.updateListeners(request?.courseId ?? null);
    if (!request) return void (this.online && this.handleErrors());

    this.activeRequest = request;
    void this.start(request).then((delay) => {
      this.activeRequest = undefined;
      if (delay && this.maySend(request)) this.tryLater(request.courseId, delay);
      this.next();
    });
  }

  private tryLater(courseId: number, delay: number) {
    const tryAgain = () => {
      this.retries.delete(courseId);
      this.next();
    };
    this.retries.set(courseId, setTimeout(tryAgain, delay));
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
      if (isRefused(failure)) return this.onRefused(started);
      this.interrupted.add(request.id);
      await this.save({ ...request, status: Status.pending });
      const tries = this.unansweredTries.get(request.courseId) ?? 0;
      this.unansweredTries.set(request.courseId, tries + 1);
      return Math.min(RETRY_DELAY * 2 ** tries, LONGEST_DELAY);
    }
  }

  private async onRefused(request: QueuedRequest): Promise<number | void> {
    this.interrupted.delete(request.id);
    if (request.attempts < GIVE_UP_AT) {
      await this.save({ ...request, status: Status.pending, attempts: request.attempts + 1 });
      return RETRY_DELAY;
    }
    await this.takeBack(request);
    if (request.attempts > GIVE_UP_AT) return this.complete(request);
    // The next start tries it once more. Until then it holds up nothing.
    this.deleteRequestFromState(request);
    await this.query.saveQueuedRequest({ ...request, status: Status.failed }).catch(ignore);
    this.reloadWhenSent(request);
  }

  /** The phone shows the step as it was before. */
  private async takeBack(request: QueuedRequest) {
    const { courseId } = request;
    const asked = stepOf(request);
    const before = { ...asked, completed: !asked.completed };
    const stored = await this.query.getCourseDetails(request, courseId).catch(() => null);
    if (stored) await this.query.completeStep(request, courseId, before).catch(ignore);
    if (!globalStore || !isSameOwner(request, this.owner)) return;
    const tree = getCourseTree(globalStore.getState(), courseId) ?? stored;
    const title = tree && makeLookUpTable(tree)[asked.type][asked.id]?.title;
    this.errors.set(courseId, [...(this.errors.get(courseId) ?? []), ...(title ? [titleTrim(title)] : [])]);
    globalStore.dispatch(courseActions.stepChanged(courseId, before));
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
    this.unansweredTries.delete(request.courseId);
    await this.query
      .deleteQueuedRequest(request.id)
      .catch(() => this.query.saveQueuedRequest({ ...request, status: Status.complete }))
      .catch(ignore);
    this.reloadWhenSent(request);
  }

  /** Lists that were loaded before the queue was through have put the site's older progress into the cache. */
  private reloadWhenSent(request: QueuedRequest) {
    const { courseId } = request;
    if (this.maySend(request) && !this.hasUnsent(request, courseId))
      globalStore?.dispatch(courseActions.requestSingleCourse({ id: courseId }));
  }

  private async handleErrors() {
    // A course whose next step is being refused as well is named once, with all of them.
    const refused = new Map([...this.errors].filter(([id]) => !this.retries.has(id)));
    if (!refused.size) return;
    for (const id of refused.keys()) this.errors.delete(id);
    const courses = await this.query.fetchCourses(this.owner, [...refused.keys()]).catch(() => []);
    const nameOf = (id: number) => {
      const course = courses.find((one) => one.id === id) ?? (globalStore && getCourseById(globalStore.getState())(id));
      return titleTrim(course?.title?.rendered) || t('course:oneOfYourCourse');
    };
    const titles = [...refused].map(
      ([id, steps]) => nameOf(id) + (steps.length ? ` (${[...new Set(steps)].join(', ')})` : ''),
    );
    const several = titles.length > 1 ? 'The following courses: ' : '';
    alert('Course Update Failed', `There was a problem updating ${several}${titles.join(', ')}`);
  }
}

export const getQueuedRequestManager = singleton(() => new QueuedRequestManager());
