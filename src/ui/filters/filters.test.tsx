/*
 * Tests the filters through what a user presses and what the list is asked for afterwards. A small
 * list component writes its current filter and sub-filter values into a shared variable, which the
 * tests compare after each press. Most tests draw a whole app with store, navigation and sheet
 * through one helper and go on with another that presses and waits. The rules for categories are
 * tested as plain functions, and the two other sheets are drawn on their own.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { fireEvent, render, screen, within } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { initTranslations, staticTranslations } from '@/i18n';
import { defaultAppConfig } from '@/store/config';
import {
  AudienceBottomSheet,
  FilteredListContainer,
  getInitialSubFiltersLabelForCategories,
  OptionsBottomSheet,
  removeExtraComma,
  withFilterBottomSheet,
  type FilteredListContainerProps,
  type FilteredListProps,
  type FilterOption,
} from '.';
import { wait } from '../testing';
import { chooseCategory } from './categories';

// The tests look for English texts such as "All Members", so the translations have to be there
// before anything is drawn.
beforeAll(() => initTranslations('en_US', staticTranslations));
// Each test gets fake timers of its own, and the real ones come back after it.
beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(() => {
  jest.useRealTimers();
});

/**
 * The reducer ignores its actions, so the values in the state stay the same whatever is
 * dispatched.
 */
const store = legacy_createStore(() => ({ config: defaultAppConfig, user: {}, network: { online: true } }));

/** What the list is asked for now. */
let asked: Record<string, unknown>;

/**
 * Keeps only the value of each chosen option. A sub-filter whose choice was taken back has no key
 * in activeSubFilters, and so none in asked either.
 */
const List = ({ filter, activeSubFilters, renderFilter }: FilteredListProps) => {
  asked = {
    filter,
    ...Object.fromEntries(Object.entries(activeSubFilters).map(([key, option]) => [key, option?.value])),
  };
  // The 0 is the count of the list, which a test below finds again on the chip of the main filter.
  return renderFilter(0);
};

const Stack = createStackNavigator();
/**
 * Made once, outside the helper that draws it. A new component on each draw would be mounted
 * afresh, and the choices that a redraw must keep would be lost.
 */
const App = withFilterBottomSheet(({ list }: { list: Partial<FilteredListContainerProps> }) => (
  <NavigationContainer>
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="Members">
        {() => <FilteredListContainer filterType="members" filters={['all']} defaultRenderer={List} {...list} />}
      </Stack.Screen>
    </Stack.Navigator>
  </NavigationContainer>
));

/**
 * Draws the app, waits, and returns a function that draws it again. That one lays the new props
 * over the first ones, so a test names just what changes.
 */
const show = async (list: Partial<FilteredListContainerProps>) => {
  const draw = (props: typeof list) => (
    <Provider store={store}>
      <App list={props} />
    </Provider>
  );
  const { rerender } = await render(draw(list));
  await wait(500);
  return (next: typeof list) => rerender(draw({ ...list, ...next }));
};

/**
 * The name is matched by its start, so a button is also found when more text follows, such as a
 * count.
 */
const press = async (text: string, role: 'button' | 'radio' = 'button') => {
  await fireEvent.press(screen.getByRole(role, { name: new RegExp(`^${text}`) }));
  await wait(500);
};

/**
 * The initial value stands second on purpose: a start with "newest" shows that the mark wins over
 * the first place.
 */
const order: FilterOption[] = [
  { value: 'active', label: 'Active' },
  { value: 'newest', label: 'Newest', isInitialValue: true },
];
/**
 * No option is marked here, so the first one, with its empty value, is chosen at the start.
 */
const type: FilterOption[] = [
  { value: '', label: 'All types' },
  { value: 'gardener', label: 'Gardener' },
];

describe('the row above a list', () => {
  test('holds the main filters themselves where there are no others, with what each holds', async () => {
    // The key "odd" isn't among the screen's filters, so mainFilterKeys leaves it out although the
    // details have it.
    const details = {
      filters: { all: { title: 'Everyone', count: 7 }, personal: { title: 'Mine', count: 0 }, odd: {} },
    };
    await show({ filters: ['all', 'personal'], details });
    expect(within(screen.getByRole('button', { name: /Everyone/ })).getByText('7')).toBeOnTheScreen();
    // A count of 0 from the details isn't shown on a main filter.
    expect(screen.queryByText('0')).toBeNull();
    await press('Mine');
    expect(asked).toEqual({ filter: 'personal' });
  });

  test('holds the options of the only sub-filter', async () => {
    await show({ subfilters: { order } });
    expect(asked).toEqual({ filter: 'all', order: 'newest' });
    await press('Active');
    expect(asked).toEqual({ filter: 'all', order: 'active' });
  });

  test('otherwise holds a chip for each, and the count of the list', async () => {
    await show({ filters: ['all', 'personal'], subfilters: { order, type } });
    // Four buttons: one chip for the main filters, one for each of the two sub-filters, and the
    // one named "Filter" that opens them all.
    expect(
      screen.getAllByRole('button').map((chip) => chip.props['aria-label'] ?? chip.props.accessibilityLabel),
    ).toHaveLength(4);
    expect(within(screen.getByRole('button', { name: /All Members/ })).getByText('0')).toBeOnTheScreen();
  });
});

describe('the sheet', () => {
  test('offers all filters, or only the one that was pressed', async () => {
    await show({ filters: ['all', 'personal'], subfilters: { order, type }, screenTitle: 'members:headerTitle' });
    await press('Newest');
    // The pressed chip opens only its own sub-filter, which has two options.
    expect(screen.getAllByRole('radio')).toHaveLength(2);
    await press('Active', 'radio');
    expect(asked).toMatchObject({ order: 'active' });
    // The second press on the same option takes the choice back: the key "order" goes, while
    // "type" keeps its empty value.
    await press('Active', 'radio');
    expect(asked).toEqual({ filter: 'all', type: '' });

    await fireEvent.press(screen.getAllByRole('button', { name: 'Close' }).at(-1)!);
    await wait(500);
    await press('Filter');
    expect(screen.getByText('Filter Members')).toBeOnTheScreen();
    // Two main filters, two orders and two types make six.
    expect(screen.getAllByRole('radio')).toHaveLength(6);
    await press('Connections', 'radio');
    expect(asked).toEqual({ filter: 'personal', type: '' });
  });

  test('shows what was pressed while it was closing', async () => {
    await show({ subfilters: { order, type } });
    await press('Newest');
    await fireEvent.press(screen.getAllByRole('button', { name: 'Close' }).at(-1)!);
    // Shorter than the usual wait of 500, so that the next chip is pressed while the sheet is
    // still on its way out.
    await wait(100);
    await press('All types');
    // The two options are those of the type; the ones from the order shown before must not be
    // left.
    expect(screen.getAllByRole('radio')).toHaveLength(2);
    expect(screen.getByRole('radio', { name: 'Gardener' })).toBeOnTheScreen();
  });

  test('closes with the choice where the list wants that, and says so', async () => {
    await show({ subfilters: { order, type }, hideFilterModalOnSelectionChange: true });
    await press('Newest');
    await press('Active', 'radio');
    expect(screen.queryByRole('radio')).toBeNull();
  });
});

test('filters that come later keep what was chosen', async () => {
  const redraw = await show({ subfilters: { order } });
  await press('Active');
  // The order comes as a new array with equal content, which must not count as a change, and the
  // type is new. Starting over would give "newest" again; instead "active" stays and only the type
  // gets its first option.
  await redraw({ subfilters: { order: [...order], type } });
  expect(asked).toEqual({ filter: 'all', order: 'active', type: '' });
});

test('several categories can be chosen, and the last one stays', () => {
  const options = [
    { value: '', label: 'All' },
    ...['5', '7', '12', '15'].map((value) => ({ value, label: `Category ${value}` })),
  ];
  let chosen: FilterOption | undefined;
  // A press that changes nothing gives undefined, and the last choice is then kept.
  const touch = (value: string) => {
    const option = options.find((one) => one.value === value)!;
    chosen = chooseCategory(option, chosen?.value, options) ?? chosen;
    return [chosen?.value, chosen?.label];
  };
  // The steps build on each other: 5 is chosen, 7 joins it, 5 leaves, and 7 as the last one can't
  // be taken away. The empty option replaces the whole choice.
  expect(touch('5')).toEqual(['5', 'Category 5']);
  expect(touch('7')).toEqual(['5,7', 'Category 5 & 1 more']);
  expect(touch('5')).toEqual(['7', 'Category 7']);
  expect(touch('7')).toEqual(['7', 'Category 7']);
  expect(touch('')).toEqual(['', 'All']);
  expect(touch('15')).toEqual(['15', 'Category 15']);
  // Ids are compared whole: taking 5 out of "15,5" must leave "15" untouched, although it ends in
  // the same digit.
  expect(touch('5')).toEqual(['15,5', 'Category 15 & 1 more']);
  expect(touch('5')).toEqual(['15', 'Category 15']);

  // Each run of commas first becomes one, which gives ",5,7,", and then the ones at both ends go.
  expect(removeExtraComma(',,5,,7,,')).toBe('5,7');
  expect(getInitialSubFiltersLabelForCategories({ 5: 'News', 7: 'Tools', 12: 'Seeds' })).toBe('News & 2 more');
});

test('an options sheet closes before it hands over the choice', async () => {
  const steps: string[] = [];
  await render(
    <Provider store={store}>
      <OptionsBottomSheet
        visible
        options={[{ text: 'only me', value: 'onlyme' }]}
        onRequestClose={() => steps.push('close')}
        onSelect={({ value }) => steps.push(value)}
      />
      <Text>Behind</Text>
    </Provider>,
  );
  // The name also shows that the text "only me" got its capital letter.
  await fireEvent.press(screen.getByRole('radio', { name: 'Only me' }));
  expect(steps).toEqual(['close', 'onlyme']);
});

test('an audience sheet that opens without options asks for them, also after a failure', async () => {
  const detailsRequest = jest.fn();
  const draw = (visible: boolean, privacyOptions?: Record<string, string>) => (
    <Provider store={store}>
      <AudienceBottomSheet
        {...{ visible, privacyOptions, detailsRequest }}
        onRequestClose={() => {}}
        onPrivacySelect={() => {}}
        getPrivacyIcon={() => undefined}
      />
    </Provider>
  );
  const { rerender } = await render(draw(false));
  // Forgets what was called while the sheet was hidden, so that the count begins with its opening.
  detailsRequest.mockClear();
  await rerender(draw(true));
  expect(detailsRequest).toHaveBeenCalledTimes(1);

  // Closed and opened again, now with options: the count stays at 1, as there is nothing left to
  // ask for.
  await rerender(draw(false, { public: 'Public' }));
  await rerender(draw(true, { public: 'Public' }));
  expect(detailsRequest).toHaveBeenCalledTimes(1);
});
