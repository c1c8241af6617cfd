/** What a person does in the open app. */
import { StackActions, type NavigationState } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { getNavigationService, type RouteName } from '@/navigation';
import { pressAlert } from '@/platform/testing';

export const go = (name: RouteName, params?: object) => act(async () => getNavigationService().navigate(name, params));

/** Presses a button of the alert that is shown. */
export const answer = (button: string) => act(async () => pressAlert(button));

/** A button is deaf for a while after each press. The test restores the mocks. */
export const aMomentLater = () => void jest.spyOn(performance, 'now').mockReturnValue(performance.now() + 2000);

export async function press(name: string | RegExp) {
  aMomentLater();
  await fireEvent.press(await screen.findByRole('button', { name }));
}

/** Fills in the field of this name; the eye beside a password bears it as well. */
export const type = async (label: string, text: string) =>
  fireEvent.changeText((await screen.findAllByLabelText(label))[0]!, text);

/** The swipe by which an iPhone's screen is left, as its navigator hears of it. */
export const swipeBack = () =>
  act(async () => {
    const navigator = getNavigationService().getNavigator();
    let state = navigator?.getRootState();
    for (let inner = state; inner; inner = inner.routes[inner.index]?.state as NavigationState) state = inner;
    navigator?.dispatch({ ...StackActions.pop(), source: state?.routes[state.index]?.key, target: state?.key });
  });
