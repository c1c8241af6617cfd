import { existsSync, readdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { waitFor } from '@testing-library/react-native';
import { lastValueFrom, type Observable } from 'rxjs';
import type { setUpApp } from '@/app/testing';
import { documentDirectory } from '@/platform/files';
import { setGlobalStore } from '@/store/lifecycle/globalStore';
import { changeNetworkStatus } from '@/store/slices/network';
import { getDownloadManager } from './downloads/DownloadManager';
import { parentDownloadId, type Status } from './downloads/kinds';
import { getOwner } from './owner';
import { ObservableRequestSelector } from './requestSelector';
import { forgetSingletons } from './singleton';
import { initSqlite } from './start';

/** The seeded course with all kinds of content, and its steps in their order. */
export const pond = { course: 3009, plan: 4035, liner: 4036, plants: 4037, fill: 4038, guests: 4039 };

export const learndash = 'tessarine-app/learndash/v1';

/** The names of all files in the app's documents. */
export function storedFiles() {
  const folder = fileURLToPath(documentDirectory);
  const entries = existsSync(folder) ? readdirSync(folder, { recursive: true, withFileTypes: true }) : [];
  return entries.filter((entry) => entry.isFile()).map(({ name }) => name);
}

/** Lets the waits before a second try pass at once, before the site can answer anything else. */
export function skipRetryDelays() {
  const { setTimeout: real } = globalThis;
  const skipping = (run: () => void, delay?: number) =>
    delay === 5000 || delay === 1000 ? setImmediate(run) : real(run, delay);
  return jest.spyOn(globalThis, 'setTimeout').mockImplementation(skipping as unknown as typeof real);
}

/** What a learner does with downloads, on the app of `setUpApp`. */
export function learnerOf(app: ReturnType<typeof setUpApp>) {
  const parentId = (course: number) => {
    const { siteId, userId } = getOwner(app.store.getState());
    return parentDownloadId(siteId, userId, course);
  };
  const learner = {
    parentId,
    owner: () => getOwner(app.store.getState()),
    connect: (type = 'wifi') => void app.store.dispatch(changeNetworkStatus(type !== 'none', type)),

    /** As when the app's process starts, with what the last one stored. */
    async open(type = 'wifi') {
      forgetSingletons();
      await app.launch();
      learner.connect(type);
      setGlobalStore(app.store);
      await initSqlite();
    },
    async openLoggedIn() {
      await learner.open();
      await app.start();
      await app.logIn();
    },

    status: (course = pond.course) => getDownloadManager().state.parentDownloads.get(parentId(course))?.status,
    reach: (status: Status | undefined, course = pond.course) =>
      waitFor(() => expect(learner.status(course)).toBe(status), { interval: 5 }),
    queue: (postId = pond.course) =>
      getDownloadManager().queueParentDownload({ type: 'course', parentId: parentId(postId), postId, recursive: true }),
    async download(course = pond.course) {
      await learner.queue(course);
      await learner.reach('Complete', course);
    },
    remove: (course = pond.course) => getDownloadManager().cancel({ id: parentId(course) }),

    /** One operation of the request selector. */
    ask: <Result>(operation: (selector: ObservableRequestSelector) => Observable<Result>) =>
      lastValueFrom(operation(new ObservableRequestSelector(app.store.getState()))),
    completeTopic: (id: number, action: 'complete' | 'incomplete' = 'complete') =>
      learner.ask((selector) => selector.completeTopic(id, pond.plan, pond.course, action)),
    completeLesson: (id: number, action: 'complete' | 'incomplete' = 'complete', course = pond.course) =>
      learner.ask((selector) => selector.completeLesson(id, course, action)),

    /** The completions that reached the site, as in "4036/complete". */
    sentCompletions: () =>
      app.site.requests.flatMap(
        ({ method, path }) => (method === 'POST' && /\d+\/(in)?complete$/.exec(path)?.[0]) || [],
      ),
  };
  afterEach(() => {
    setGlobalStore(null);
    jest.restoreAllMocks();
  });
  return learner;
}
