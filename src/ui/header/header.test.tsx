/*
 * Checks the list's search, a screen's bar and the choice of icon colour. The search tests drive a
 * small parent that holds the state and prints it as text, and the bar tests mount the header in a
 * real stack navigator. Each test starts with fake timers and without customer components, so
 * neither carries over from one to the next.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { initTranslations, staticTranslations } from '@/i18n';
import { defaultAppConfig } from '@/store/config';
import { AnimatedScreenHeader, ListHeader, type AnimatedNumber, type AnimatedScreenHeaderProps } from '.';
import { wait } from '../testing';
import { globalStyle } from '../theme';
import { headerIconOnPage } from './headerIconOnPage';

// The tests find elements by their English words, such as "Search" and "Cancel", so the
// translations must be there first.
beforeAll(() => initTranslations('en_US', staticTranslations));
beforeEach(() => {
  jest.useFakeTimers();
  resetExternalCodeSetup();
});
afterEach(() => {
  jest.useRealTimers();
});

/**
 * It never moves: for `ListHeader` the transition stays at "closed" and the title keeps its full
 * height, even when the toggle says open.
 */
const atRest = { value: 0 } as AnimatedNumber;

describe('the search of a list', () => {
  const searchOpenedCallback = jest.fn();
  const searchClosedCallback = jest.fn();
  // Both mocks are shared by the tests below, so their calls have to be counted from zero each
  // time.
  beforeEach(() => jest.clearAllMocks());

  // Flips its state on each toggle, as the real parent is expected to, and prints both values in
  // one text, such as "closed: soil".
  const List = () => {
    const [searchTerm, setSearchTerm] = useState('');
    const [isOpen, setIsOpen] = useState(false);
    return (
      <>
        <ListHeader
          showSearch
          searchTerm={searchTerm}
          setSearchTerm={setSearchTerm}
          searchToggled={isOpen}
          setSearchToggled={() => setIsOpen((was) => !was)}
          transitionVal={atRest}
          searchOpenedCallback={searchOpenedCallback}
          searchClosedCallback={searchClosedCallback}
        />
        <Text>{`${isOpen ? 'open' : 'closed'}: ${searchTerm}`}</Text>
      </>
    );
  };
  const box = () => screen.getByPlaceholderText('Search');
  // A query gives null where nothing matches, so a missing button can be tested too. Hidden
  // elements count, as a button may be there but hidden from screen readers.
  const button = (name: string) => screen.queryByRole('button', { name, includeHiddenElements: true });

  test('opens while its box is typed in, and tells when it is left empty', async () => {
    await render(<List />);
    await fireEvent(box(), 'focus');
    expect(screen.getByText('open: ')).toBeVisible();
    expect(searchOpenedCallback).toHaveBeenCalledTimes(1);

    await fireEvent.changeText(box(), 'soil');
    await wait(300);
    // Leaving the box with "soil" still in it flips the toggle but isn't reported as closed; that
    // report comes only when "Clear" empties the box.
    await fireEvent(box(), 'blur');
    expect(screen.getByText('closed: soil')).toBeVisible();
    expect(searchClosedCallback).not.toHaveBeenCalled();

    await fireEvent.press(button('Clear')!);
    expect(searchClosedCallback).toHaveBeenCalledTimes(1);
    await wait(300);
    expect(screen.getByText('closed: ')).toBeVisible();
    expect(button('Clear')).toBeNull();
  });

  test('forgets with "Cancel" what was typed', async () => {
    await render(<List />);
    await fireEvent(box(), 'focus');
    await fireEvent.changeText(box(), 'soil');
    await wait(300);
    await fireEvent.press(button('Cancel')!);
    await wait(300);
    // No blur is fired in this test, so the toggle stays open and only the term is gone.
    expect(screen.getByText('open: ')).toBeVisible();
  });

  test("can have a customer's own box", async () => {
    // The customer's box gets the same props as the usual one. It never calls `onFocus`, so the
    // term changes while the search stays closed.
    getExternalCodeSetup().searchScreenApiHooks.setSearchInputComponent(({ inputProps, setSearchTerm }) => (
      <Text onPress={() => setSearchTerm('mulch')}>{`Find: ${inputProps.placeholder}`}</Text>
    ));
    await render(<List />);
    await fireEvent.press(screen.getByText('Find: Search'));
    expect(screen.getByText('closed: mulch')).toBeVisible();
  });
});

describe('the bar of a screen', () => {
  // The reducer ignores actions, so the state stays as given, with empty settings and nobody
  // logged in.
  const store = legacy_createStore(() => ({ config: defaultAppConfig, settings: { settings: {} }, auth: {} }));
  const Stack = createStackNavigator();
  // The navigator's own header is off, so a title or back button that is found comes from the
  // component under test. `header` is spread last and can override the defaults.
  const show = (header: Partial<AnimatedScreenHeaderProps>, params = {}) =>
    render(
      <Provider store={store}>
        <NavigationContainer>
          <Stack.Navigator screenOptions={{ headerShown: false }}>
            <Stack.Screen name="Forums" initialParams={params}>
              {() => <AnimatedScreenHeader disableContentAnimation scrollY={atRest} {...header} />}
            </Stack.Screen>
          </Stack.Navigator>
        </NavigationContainer>
      </Provider>,
    );

  // A subtitle goes before the title, joined by a dash. The label from the route's params is tried
  // with no `screenTitle` given.
  test.each([
    ['the screen', { screenTitle: 'forums:headerTitle' }, {}, 'Forums'],
    ['its owner', { screenTitle: 'forums:headerTitle', screenSubtitle: 'Gardeners' }, {}, 'Gardeners - Forums'],
    ["the site's menu", {}, { item: { label: 'Questions' } }, 'Questions'],
    ['the screen in its own way', { headerProps: { headerTitle: () => <Text>Mine</Text> } }, {}, 'Mine'],
  ])('is titled by %s', async (_, header, params, title) => {
    await show(header, params);
    expect(screen.getByText(title)).toBeTruthy();
  });

  test('leads back, but not from the first screen of a tab', async () => {
    await show({});
    expect(screen.getByRole('button', { name: 'Back' })).toBeVisible();
    // `screen` looks at the latest render, so the button from the first one doesn't disturb the
    // check.
    await show({}, { isMainNavigator: true });
    expect(screen.queryByRole('button', { name: 'Back' })).toBeNull();
  });
});

// In the first row the icon equals the page, a difference of 0, and the header stands out more, so
// the header's colour is taken. In the last three the header equals the page, so it can never win
// and the icon keeps its colour, even the pale one that is hard to see.
test.each([
  ['a light icon made for a dark header', '#ffffff', '#7a1f4b', '#ffffff', '#7a1f4b'],
  ['a pale one', '#ffe3a8', '#7a1f4b', '#ffffff', '#7a1f4b'],
  ['one that is seen on the page too', '#2f7d4f', '#ffffff', '#ffffff', '#2f7d4f'],
  ['one that the header would hide as well', '#fff6d8', '#ffffff', '#ffffff', '#fff6d8'],
  ['one of a dark site', '#6fcf97', '#1c231c', '#1c231c', '#6fcf97'],
])('on the page, %s is drawn to be seen', (_icon, headerIconColor, headerBg, bodyFrontBg, expected) => {
  const { colors } = defaultAppConfig.styles;
  const theme = globalStyle({
    ...defaultAppConfig.styles,
    colors: { ...colors, headerIconColor, headerBg, bodyFrontBg },
  });
  expect(headerIconOnPage(theme.colors)).toBe(expected);
});
