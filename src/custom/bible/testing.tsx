/*
 * Starts the app with the Bible reader for a test, and offers helpers that press, scroll and read
 * the chapters on the page. setUpBible registers its own hooks around each test, so it belongs in
 * a describe block or at the top of a test file, not inside a test.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService, unlistedRoute } from '@/navigation';
import { buildConfig } from '@/store/config';
import { addBibleReader } from '.';
import type { BibleParams } from './params';

export const TEXT = 'GET /api/bibles/filesets/:fileset/:book/:chapter';
export const INFORMATION = 'GET /api/bibles/:fileset/book';

/** The whole app with the Bible reader, on a site that also plays the Bible service. */
export function setUpBible() {
  const app = setUpApp('bible');
  let close: (() => Promise<void>) | undefined;
  beforeEach(() => {
    // The service looks its hosts up at each request, so setting them here is early enough.
    Object.assign(buildConfig.bible_service, { main_host: app.site.url, second_host: app.site.url });
  });
  afterEach(async () => {
    await close?.();
    // Forgetting the closed app makes the next test's open start a new one.
    close = undefined;
  });

  const start = async () => {
    addBibleReader(getExternalCodeSetup());
    ({ store: app.store, close } = await openApp(app.site));
    await app.logIn();
    await screen.findByLabelText('Bible');
  };
  const open = async <Id extends keyof BibleParams>(id: Id, params: BibleParams[Id]) => {
    // A second open within a test navigates in the app that already runs.
    if (!close) await start();
    await act(async () => getNavigationService().navigate(unlistedRoute(id), params));
  };
  return { app, start, open };
}

export const press = async (name: string | RegExp, role = 'button') =>
  fireEvent.press(await screen.findByRole(role, { name }));

/**
 * A heading's children can be a list such as "Chapter " and "3", so they are joined as JSON before
 * the number is picked out.
 */
export const shownChapters = () =>
  screen.queryAllByText(/^\s*Chapter \d+\s*$/).map((heading) => Number(/\d+/.exec(JSON.stringify(heading.children))));

export const expectChapters = (...numbers: number[]) => waitFor(() => expect(shownChapters()).toEqual(numbers));

/**
 * At the end, 1300 scrolled plus 700 visible make up the full 2000.
 */
export const scrollTo = async (end: 'top' | 'end') =>
  fireEvent.scroll(await screen.findByTestId('bible-page'), {
    nativeEvent: {
      contentOffset: { y: end === 'top' ? 0 : 1300 },
      layoutMeasurement: { height: 700 },
      contentSize: { height: 2000 },
    },
  });
