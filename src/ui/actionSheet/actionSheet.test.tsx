/*
 * Runs the item buttons and their shared sheet as a person would use them: rows are drawn under a
 * real Redux store, a row is pressed to open the sheet, then a button in it. A middleware records
 * what reaches the store, which is how most tests tell whether the work was done. Time is faked,
 * so closing delays pass only when a test waits. Store and record are made anew before each test,
 * and drawing again with other items stands for a list that changes while the sheet is open.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Keyboard, Text, View } from 'react-native';
import { Provider } from 'react-redux';
import { applyMiddleware, legacy_createStore, type Middleware } from 'redux';
import { builtKey } from '@/i18n';
import { closeAlerts, pressAlert, shownAlert } from '@/platform/testing';
import type { Action } from '@/store/action';
import { defaultAppConfig } from '@/store/config';
import {
  filterActions,
  MoreActionsButton,
  stripActivityTags,
  withActionBottomSheet,
  type ActionButtonSpec,
  type MoreActionsButtonProps,
} from '.';

const anna = { id: 1, name: 'Anna' };
const ben = { id: 2, name: 'Ben' };

let dispatched: Action[];

const makeStore = () => {
  // Records before passing on, so an action is noted whatever the reducer makes of it.
  const record: Middleware = () => (next) => (action) => {
    dispatched.push(action as Action);
    return next(action);
  };
  const start = { config: defaultAppConfig, user: {}, failure: undefined as string | undefined };
  // The failure is taken from each action, so one that carries none clears the last: FAIL sets
  // 'Server error', a later DELETE puts undefined back.
  const reducer = (state: typeof start | undefined, { failure }: Action & { failure?: string }) => ({
    ...(state ?? start),
    failure,
  });
  return legacy_createStore(reducer, applyMiddleware(record));
};
let store: ReturnType<typeof makeStore>;

beforeEach(() => {
  jest.useFakeTimers();
  dispatched = [];
  store = makeStore();
});
afterEach(() => {
  closeAlerts();
  jest.useRealTimers();
});

/** In steps, since each step of a closing sheet starts the timer of the next. */
const wait = async (ms: number) => {
  // Goes on in whole steps of 100, so 250 would pass 300. Each step has its own act, which lets
  // React draw and start new timers before the clock moves again.
  for (let passed = 0; passed < ms; passed += 100) await act(async () => jest.advanceTimersByTime(100));
};
const press = (text: string) => fireEvent.press(screen.getByText(text));
/**
 * Leaves out types that begin with '@@', the prefix that Redux gives its own actions.
 */
const sent = () => dispatched.map(({ type }) => type).filter((type) => !type.startsWith('@@'));

/**
 * The drawn text carries the item's name, so that several rows can be told apart when pressed.
 */
const Item = ({ object, ...props }: Omit<MoreActionsButtonProps, 'renderButton'>) => (
  <MoreActionsButton object={object} {...props} renderButton={() => <Text>{`Actions of ${object.name}`}</Text>} />
);

/**
 * Made once, outside of the draws: a new component type on each draw would make React mount
 * everything afresh and lose the open sheet.
 */
const App = withActionBottomSheet(View);

/** Draws the items, and gives what draws them anew. */
const show = async (...items: Omit<MoreActionsButtonProps, 'renderButton'>[]) => {
  // Rows are keyed by the object's id, so drawing the same id again updates a row, while another
  // id unmounts it and mounts a new one.
  const draw = (drawn: typeof items) => (
    <Provider store={store}>
      <App>
        {drawn.map((item) => (
          <Item key={item.object.id} {...item} />
        ))}
      </App>
    </Provider>
  );
  const { rerender } = await render(draw(items));
  return (...next: typeof items) => rerender(draw(next));
};

const open = async (name: string) => {
  await press(`Actions of ${name}`);
  await wait(100);
};

/**
 * The id in the dispatched action shows which item the button worked on.
 */
const action = (button: Partial<ActionButtonSpec>): ActionButtonSpec => ({
  label: 'activities:delete',
  doFunction: ({ id }) => ({ type: 'DELETE', id }),
  ...button,
});

test('an item has the buttons of the first state that it is in, and none that it lacks the right for', () => {
  const flow = (check: boolean, label: string) => ({ check: () => check, buttons: [{ label: builtKey(label) }] });
  const configs = [
    { flow: [flow(false, 'open'), flow(true, 'close'), flow(true, 'never')] },
    { permissionField: 'can_pin', flow: [flow(true, 'pin')] },
    { permissionField: 'can_mute', flow: [flow(true, 'mute')] },
    { flow: [flow(false, 'spam')] },
  ];
  // The first config skips 'open', takes 'close' and never gets to 'never'. 'pin' falls to its
  // missing right, 'mute' has its right, and the last config has no passing check, so it adds
  // nothing.
  const labels = filterActions(configs, { can_pin: false, can_mute: true }).map(({ label }) => label);
  expect(labels).toEqual(['close', 'mute']);
});

test('the line of an activity loses its pictures and what stands empty', () => {
  expect(stripActivityTags()).toBe('<p></p>');
  // The picture becomes a space, whatever the case of its tag. The link goes because nothing
  // stands in it, even with a line break before its attribute; the bold element has text and
  // stays.
  expect(stripActivityTags('<IMG src="a.png">Ada <a\nhref="/x"></a>posted <b>news</b>')).toBe(
    ' Ada posted <b>news</b>',
  );
});

describe('a press', () => {
  test('that is confirmed does its work, waits for the outcome and closes the sheet', async () => {
    const onActionSheetClose = jest.fn();
    const confirmed = action({ confirmMessage: 'activities:deleteConfirm' });
    await show({ object: anna, actionButtons: [confirmed], onActionSheetClose });
    await open('Anna');

    await press('Delete');
    expect(shownAlert()).toMatchObject({ title: 'Delete', buttons: ['Cancel', 'Confirm'] });
    pressAlert('Cancel');
    // Longer than the 700 ms after which a finished press closes the sheet, so the next press on
    // Delete also proves that cancelling left it open.
    await wait(1000);
    expect(sent()).toEqual([]);

    await press('Delete');
    await act(async () => pressAlert('Confirm'));
    expect(dispatched.at(-1)).toEqual({ type: 'DELETE', id: 1 });
    expect(screen.getByRole('button', { name: 'Delete', busy: true })).toBeOnTheScreen();
    // The closing timer is set to 700 ms: after 600 the sheet must still stand, after 1200 it must
    // be gone.
    await wait(600);
    expect(screen.getByText('Delete')).toBeOnTheScreen();
    await wait(600);
    expect(screen.queryByText('Delete')).toBeNull();
    expect(onActionSheetClose).toHaveBeenCalledTimes(1);
  });

  test('asks for a text, and hands it on', async () => {
    const rename = action({
      label: 'documents:rename',
      promptMessage: 'documents:rename',
      promptDefaultValue: ({ name }) => name,
      doFunction: (_, name) => ({ type: 'RENAME', name }),
    });
    await show({ object: anna, actionButtons: [rename] });
    await open('Anna');
    await press('Rename');
    await act(async () => pressAlert('Ok'));
    await wait(1000);
    // Nobody types anything here, so the name can only be the prompt's default value.
    expect(dispatched.at(-1)).toEqual({ type: 'RENAME', name: 'Anna' });
  });

  test('is refused with the reason, and the sheet stays', async () => {
    // Has to be false itself, since the rule refuses on nothing else.
    const isValid = () => false;
    const refused = action({ onPressValidation: { isValid, errorTitle: 'Leave group', errorMessage: 'You lead it.' } });
    await show({ object: anna, actionButtons: [refused] });
    await open('Anna');
    await press('Delete');
    expect(shownAlert()).toMatchObject({ title: 'Leave group', message: 'You lead it.' });
    await wait(1000);
    expect(screen.getByText('Delete')).toBeOnTheScreen();
    expect(sent()).toEqual([]);
  });

  test('only shows the label first where something else stands in its place', async () => {
    await show({ object: anna, actionButtons: [action({ secondaryLabel: () => <Text>Connected</Text> })] });
    await open('Anna');
    await press('Connected');
    expect(sent()).toEqual([]);
    await press('Delete');
    expect(sent()).toEqual(['DELETE']);
  });

  test.each<[string, Partial<ActionButtonSpec>, string[]]>([
    ['that leads elsewhere closes the sheet at once', { isNavigation: true }, ['DELETE']],
    ['may do its work without the store', { useDispatch: false, isNavigation: true }, []],
  ])('%s', async (_, button, types) => {
    await show({ object: anna, actionButtons: [action(button)] });
    await open('Anna');
    await press('Delete');
    expect(screen.queryByRole('button', { name: 'Delete', busy: true })).toBeNull();
    // Shorter than the usual 700 ms, so only the 1 ms delay of a navigating button can have closed
    // the sheet by now.
    await wait(500);
    expect(screen.queryByText('Delete')).toBeNull();
    expect(sent()).toEqual(types);
  });

  // The first button has no handler and stays silent. Both still have a doFunction, which must not
  // run.
  test('on an inactive button tells why, or does nothing', async () => {
    const onInactivePress = jest.fn();
    await show({
      object: anna,
      actionButtons: [
        action({ isInactive: true }),
        action({ label: 'documents:move', isInactive: true, onInactivePress }),
      ],
    });
    await open('Anna');
    await press('Delete');
    await press('Move');
    expect(onInactivePress).toHaveBeenCalledTimes(1);
    expect(sent()).toEqual([]);
  });

  test.each<[string, (redraw: (button: ActionButtonSpec) => Promise<void>) => Promise<void>]>([
    ['the item changes', (redraw) => redraw(action({ label: 'documents:move' }))],
    ['its work fails', () => act(async () => void store.dispatch({ type: 'FAIL', failure: 'Server error' }))],
  ])('waits until %s', async (_, end) => {
    const button = action({ getError: (state) => (state as { failure?: string }).failure });
    const redraw = await show({ object: anna, actionButtons: [button] });
    await open('Anna');
    await press('Delete');
    expect(screen.getByRole('button', { busy: true })).toBeOnTheScreen();
    // No time has passed since the press, so the sheet is still open and the spinner can only end
    // through the new label or the error.
    await end((next) => redraw({ object: anna, actionButtons: [next] }));
    expect(screen.queryByRole('button', { busy: true })).toBeNull();
  });
});

describe('the one sheet belongs to whoever opened it', () => {
  const ofAnna = { object: anna, actionButtons: [action({})] };
  const ofBen = { object: ben, actionButtons: [action({ label: 'documents:move' })] };

  test("so that another item's changes neither fill nor close it", async () => {
    const redraw = await show(ofAnna, ofBen);
    await open('Anna');
    // Ben's row draws anew with other buttons while Anna's sheet is open; below it is taken away
    // altogether.
    await redraw(ofAnna, { ...ofBen, actionButtons: [action({ label: 'documents:rename' })] });
    expect(screen.queryByText('Rename')).toBeNull();
    await redraw(ofAnna);
    await wait(1000);
    await press('Delete');
    expect(dispatched.at(-1)).toEqual({ type: 'DELETE', id: 1 });
  });

  test('its own item changes and closes it', async () => {
    const redraw = await show(ofAnna, ofBen);
    await open('Anna');
    await redraw({ ...ofAnna, actionButtons: [action({ label: 'documents:rename' })] }, ofBen);
    expect(screen.getByText('Rename')).toBeOnTheScreen();
    // Takes away the row that opened the sheet, and Ben's staying must not keep it open.
    await redraw(ofBen);
    await wait(1000);
    expect(screen.queryByText('Rename')).toBeNull();
  });

  test('a new row for the same item takes it over, until that one goes too', async () => {
    const redraw = await show({ ...ofAnna, itemKey: 'anna' });
    await open('Anna');
    // The object's id goes from 1 to 2, so the old row unmounts and another mounts. Only the
    // shared itemKey ties the new row to the open sheet.
    await redraw({ ...ofBen, itemKey: 'anna' });
    await wait(1000);
    expect(screen.getByText('Move')).toBeOnTheScreen();
    // Now no row has the key 'anna' any more, so nothing is left to hold the sheet.
    await redraw({ ...ofAnna, itemKey: 'another' });
    await wait(1000);
    expect(screen.queryByText(/^(Move|Delete)$/)).toBeNull();
  });

  test('so that an earlier press no longer closes it', async () => {
    await show(ofAnna, ofBen);
    await open('Anna');
    await press('Delete');
    await fireEvent.press(screen.getByRole('button', { name: 'Close' }));
    await wait(400);
    await open('Ben');
    // Some 500 ms have gone since Anna's press, 400 of waiting and 100 of opening. Her timer, due
    // at 700, therefore fires during this wait, while Ben's sheet is up.
    await wait(1000);
    expect(screen.getByText('Move')).toBeOnTheScreen();
  });

  test('and shows no spinner of the one that still slides away', async () => {
    // Both rows have the same label, so no change of label could end Anna's spinner in Ben's
    // sheet.
    await show(ofAnna, { ...ofAnna, object: ben });
    await open('Anna');
    await press('Delete');
    await fireEvent.press(screen.getByRole('button', { name: 'Close' }));
    // Opened without a wait, while Anna's sheet is still closing.
    await open('Ben');
    expect(screen.getByText('Delete')).toBeOnTheScreen();
    expect(screen.queryByRole('button', { busy: true })).toBeNull();
  });

  test('and the keyboard closes it', async () => {
    const listeners: ((event: object) => void)[] = [];
    // Has to be in place before the draw, because the sheet's provider subscribes when it mounts.
    // The returned remove is called when it unmounts.
    jest.spyOn(Keyboard, 'addListener').mockImplementation((name, listener) => {
      if (name === 'keyboardDidShow') listeners.push(listener as (event: object) => void);
      return { remove: () => {} } as ReturnType<typeof Keyboard.addListener>;
    });
    await show(ofAnna);
    await open('Anna');
    await act(async () => listeners.forEach((hear) => hear({ endCoordinates: { height: 300 } })));
    await wait(1000);
    expect(screen.queryByText('Delete')).toBeNull();
    jest.restoreAllMocks();
  });
});
