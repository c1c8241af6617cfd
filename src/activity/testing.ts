import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { getNavigationService } from '@/navigation';
import type { RouteName } from '@/navigation';

/** The whole app with a member logged in, for the tests of screens. The site may be changed before `start`. */
export function setUpScreens() {
  const app = setUpApp();
  let close: () => Promise<void>;
  afterEach(() => close());

  const open = (name: RouteName, params?: object) => act(async () => getNavigationService().navigate(name, params));
  const postWith = (text: string) => app.site.db.activity.find(({ content }) => content.includes(text))!;
  return {
    app,
    open,
    postWith,
    start: async () => {
      ({ store: app.store, close } = await openApp(app.site));
      await app.logIn();
      await waitFor(() => screen.getAllByLabelText('Forums'));
      await waitFor(() => expect(app.types).toContain('ACTIVITIES_FETCH_SUCCESS'));
    },
    openPost: async (text: string) => {
      await open('ActivitySingleScreen', { id: postWith(text).id });
      await waitFor(() => expect(app.types).toContain('ACTIVITY_COMMENT_SUCCESS'));
      // Lets the screen draw them.
      await act(() => new Promise(requestAnimationFrame));
    },
    routeName: () => getNavigationService().getCurrentRoute()?.name,
  };
}

/** Presses the first thing with this text, once it is there. */
export const press = async (text: string | RegExp) => fireEvent.press((await screen.findAllByText(text))[0]!);
export const pressButton = async (label: string) => fireEvent.press((await screen.findAllByLabelText(label))[0]!);
