import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { go } from '@/app/testing/person';
import { getNavigationService } from '@/navigation';

/** The whole app with a member logged in, for the tests of screens. The site may be changed before `start`. */
export function setUpScreens() {
  const app = setUpApp();
  const openAsMember = setUpOpening(app);

  const postWith = (text: string) => app.site.db.activity.find(({ content }) => content.includes(text))!;
  return {
    app,
    open: go,
    postWith,
    start: async () => {
      await openAsMember();
      await waitFor(() => expect(app.types).toContain('ACTIVITIES_FETCH_SUCCESS'));
    },
    openPost: async (text: string) => {
      await go('ActivitySingleScreen', { id: postWith(text).id });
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
