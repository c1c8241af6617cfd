/*
 * Tests the row together with the sheet that it opens, on a store that merely records what is
 * dispatched. `show` renders a row for the item with id 7, and each test then presses buttons by
 * the names or texts that a person would meet.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text, View } from 'react-native';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import type { TextKey } from '@/i18n';
import { defaultAppConfig } from '@/store/config';
import { withActionBottomSheet, type ActionButtonSpec } from '../actionSheet';
import { ActionButtonsRow, type ActionButtonsRowProps } from '.';

const App = withActionBottomSheet(View);
const dispatched: unknown[] = [];
/**
 * The state never changes, so no action has an effect on the item. Redux dispatches an action of
 * its own at the start and the list is not emptied between tests, hence they look at the last
 * entry only.
 */
const store = legacy_createStore((state = { config: defaultAppConfig, user: {} }, action) => {
  dispatched.push(action);
  return state;
});

const icon = { fontIconName: 'bell' } as const;
const button = (label: TextKey): ActionButtonSpec => ({ label, icon, doFunction: ({ id }) => ({ type: label, id }) });
const buttons = (
  ['members:follow', 'members:message', 'documents:move', 'activities:delete', 'documents:rename'] as const
).map(button);

/**
 * `renderButton` comes after the props, so the opener at the end always reads "All".
 */
const show = (props: Partial<ActionButtonsRowProps>) =>
  render(
    <Provider store={store}>
      <App>
        <ActionButtonsRow object={{ id: 7 }} {...props} renderButton={() => <Text>All</Text>} />
      </App>
    </Provider>,
  );

// Five buttons for four places: three stay, and Delete and Rename move behind the opener.
test('what does not fit into the row is in the sheet', async () => {
  await show({ actionButtons: buttons, maxButtons: 4 });
  // Round buttons without labels show no text, so they are found by their accessible name.
  expect(screen.getByRole('button', { name: 'Move' })).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Delete' })).toBeNull();
  await fireEvent.press(screen.getByText('All'));
  // `ActionBottomSheet` shows the sheet in an animation frame after the press, so one has to pass
  // first.
  await act(() => new Promise(requestAnimationFrame));
  expect(screen.getByText('Delete')).toBeOnTheScreen();
  expect(screen.getByText('Rename')).toBeOnTheScreen();
});

test('a row that holds all has no sheet, and its buttons work at once', async () => {
  await show({ actionButtons: buttons.slice(0, 4), maxButtons: 4 });
  expect(screen.queryByText('All')).toBeNull();
  await fireEvent.press(screen.getByRole('button', { name: 'Delete' }));
  expect(dispatched.at(-1)).toEqual({ type: 'activities:delete', id: 7 });
  // No error is given and the item stays as it was, so the action still counts as running.
  expect(screen.getByRole('button', { name: 'Delete', busy: true })).toBeOnTheScreen();
});

// The row shows `actionLabel`, the sheet the button's own `label`; finding the second proves that
// the sheet has opened.
test('a button that asks first opens the sheet with itself', async () => {
  const asking: ActionButtonSpec = {
    ...button('members:remove'),
    opensBottomSheet: true,
    actionIcon: icon,
    actionLabel: 'members:connected',
  };
  await show({ actionButtons: [asking] });
  await fireEvent.press(screen.getByText('Connected'));
  await act(() => new Promise(requestAnimationFrame));
  expect(screen.getByText('Remove Connection')).toBeOnTheScreen();
});
