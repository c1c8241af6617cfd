/*
 * Drives the profile editor through its screens against a simulated site and checks both what is
 * shown and what is sent. The helpers at the top open the editor, type, tick and save; `save`
 * returns the fields of its own request, so a test can compare them directly. The first tests
 * cover dates and choices without a screen, then come groups of plain fields, the sets of a
 * repeater group, and the menu. Replies are changed through `app.site`, mostly before the step
 * that asks for them.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ComponentRef } from 'react';
import { ScrollView, View } from 'react-native';
import type { ProfileFieldGroup } from '@/api/records';
import { answer, press } from '@/content/composer/testing';
import { getExternalCodeSetup } from '@/hooks';
import { loadDateLocale } from '@/lib/dates';
import { getNavigationService } from '@/navigation';
import { isIos } from '@/platform/os';
import { playPhone, waitForAlert } from '@/platform/testing';
import { setUpScreens } from '../../testing';
import { xProfileActions } from '../actions';
import EditXprofile from '../screens/EditXprofile';
import { getXProfileInfo } from '../selectors';
import { formatRepeaterData } from '../sets/repeaters';
import { chosenOption, toSiteDate } from './values';

const { app, open } = setUpScreens();
const GROUPS = 'GET tessarine/v1/xprofile/groups';
const SAVE = 'POST tessarine/v1/xprofile/update';
const REORDER = 'POST tessarine/v1/xprofile/repeater/order/:id';
const DELETE = 'DELETE tessarine/v1/xprofile/repeater/:id';

const type = async (label: string, text: string) => fireEvent.changeText(await screen.findByLabelText(label), text);
/**
 * Radio buttons need the role passed in, as in `tick('Mornings', 'radio')`. Pressing a ticked box
 * clears it, so the same helper serves for both.
 */
const tick = async (name: string, role = 'checkbox') => fireEvent.press(await screen.findByRole(role, { name }));
/**
 * The Save button stands for the whole editor: once it is gone, the screen has closed.
 */
const hasClosed = () => waitFor(() => expect(screen.queryByText('Save')).toBeNull());

/**
 * Waiting for Save makes sure that the editor is there before a group is pressed. Without a name
 * the editor stays on its first page.
 */
async function openEditor(group?: string) {
  await open('EditXprofile');
  await screen.findByText('Save');
  if (group) await press(group);
}

/** Presses Save, and gives the fields that the site got. */
async function save() {
  // Some tests save twice, so the request is recognised by the count going up by one and not by
  // there being any.
  const before = app.site.sent(SAVE).length;
  await press('Save');
  await waitFor(() => expect(app.site.sent(SAVE)).toHaveLength(before + 1));
  // The request being sent is not enough. An empty `loading` means that the answer has reached the
  // store too, so that checks after `save` see its outcome.
  await waitFor(() => expect(app.store.getState().xProfile.loading.size).toBe(0));
  return app.site.sent(SAVE).at(-1)?.body.fields;
}

// The six rows all name the same day, so one expected value serves them. 05/03/1990 and 3/5/1990
// differ in which part is the month, and only the format tells.
test.each([
  ['05 March 1990', 'DD MMMM YYYY', 'en'],
  ['05/03/1990', 'DD/MM/YYYY', 'en'],
  ['3/5/1990', 'MM/DD/YYYY', 'en'],
  ['5 mars 1990', 'D MMMM YYYY', 'fr_FR'],
  ['05. März 1990', 'DD. MMM YYYY', 'de_DE'],
  ['Mar 5, 1990', 'MMM D, YYYY', 'de_DE'],
])('the date %s is sent as the start of its day', async (text, format, language) => {
  // Month names such as 'mars' can be read only once the language's locale is there, so it is
  // loaded first.
  await loadDateLocale(language);
  expect(toSiteDate(text, format)).toBe('1990-03-05 00:00:00');
});

// The same choice may be held as an option's value, its name or its id: 'male', 'Male' and 8 all
// lead to the second option, index 1.
test.each([
  ['gender', 'male'],
  ['gender', 'Male'],
  ['membertypes', 8],
])('a %s field shows the choice that it holds as %s', (kind, held) => {
  const options = [
    { id: 7, name: 'Female', value: 'female' },
    { id: 8, name: 'Male', value: 'male' },
  ];
  expect(chosenOption({ id: 1, type: kind, options }, held)).toBe(1);
});

/** Looks at another app for a while, until the groups have come again. */
async function returnToApp() {
  // A reload puts a new array into the store, so a change of identity shows that the groups have
  // come, even if their contents are equal.
  const before = getXProfileInfo(app.store.getState(), 1);
  // The app has to go to the background first, since it is the return from there that brings the
  // reload.
  await act(async () => playPhone.setAppState('background'));
  await act(async () => playPhone.setAppState('active'));
  await waitFor(() => expect(getXProfileInfo(app.store.getState(), 1)).not.toBe(before));
}

describe('a group of fields', () => {
  test('sends only its own changes, in the order of their ids, and closes once no other group has any', async () => {
    // Set before the editor opens, so that the entity arrives with the first load and has to be
    // decoded for display.
    app.site.db.members.find(({ id }) => id === 1)!.city = 'Lund &amp; Malmö';
    await openEditor();
    expect(await screen.findByLabelText('Location')).toHaveDisplayValue('Lund & Malmö');
    await type('Location', 'Lund');
    await press('My garden');
    // An emptied field that is not required is still a change, and is sent as an empty text.
    await type('Square metres', '');
    // Vegetables was ticked already, so this clears it, while the next line adds Fruit to the
    // remaining Herbs.
    await tick('Vegetables');
    await tick('Fruit');
    // Square metres, field 11, was changed first, yet field 7 leads. The change to Location
    // belongs to another group and is not sent with these.
    expect(await save()).toEqual([
      { field_id: '7', group_id: '2', value: ['Herbs', 'Fruit'] },
      { field_id: '11', group_id: '2', value: '' },
    ]);
    // The editor goes to the group that still has a change in place of closing. Only after the
    // second save is nothing left.
    await screen.findByRole('button', { name: 'About', selected: true });
    expect(await save()).toEqual([{ field_id: '5', group_id: '1', value: 'Lund' }]);
    await hasClosed();
  });

  // Only the distance by which the caret is covered may be scrolled, and nothing where it is in
  // sight already.
  test('keeps the line in sight that is written in a long text, above the keyboard', async () => {
    await openEditor();
    const scrollTo = jest.spyOn(ScrollView.prototype, 'scrollTo').mockImplementation(() => {});
    const measure = jest.spyOn(View.prototype as ComponentRef<typeof View>, 'measureInWindow');
    const writeAt = async (top: number) => {
      // Stands in for the native layout: the field is reported at the given height on the window,
      // 390 wide and 162 high.
      measure.mockImplementation((tell) => tell(0, top, 390, 162));
      // The caret is looked for again when the focus changes, so a blur has to come before the
      // second focus.
      for (const event of ['blur', 'focus']) await fireEvent(screen.getByTestId('rich-text-editor'), event);
      await waitFor(() => expect(measure).toHaveBeenCalled());
    };
    // The field's place enters the sum directly. As 600 gives 172, a field 200 higher gives -28,
    // which is not above zero, so nothing scrolls.
    await writeAt(400);
    expect(scrollTo).not.toHaveBeenCalled();
    await writeAt(600);
    // `measure` counts a call from the higher place already, so the scroll itself is waited for.
    // The page has not moved before, which makes the target equal to the distance, 172.
    await waitFor(() => expect(scrollTo).toHaveBeenCalledWith({ y: 172 }));
    // The spies sit on prototypes that later tests share, so they have to be taken off again.
    jest.restoreAllMocks();
  });

  test('always sends its radio fields, and a change of visibility without a value', async () => {
    await openEditor('More about me');
    // The third badge on the page belongs to field 14, a field whose value is left untouched here.
    await fireEvent.press(screen.getAllByRole('button', { name: /^Visibility/ })[2]!);
    await fireEvent.press(await screen.findByText('Only Me'));
    // Fields 12 and 13 are radio fields and go along unchanged. Field 14 has no `value` key, so
    // its answer is not overwritten by the change of visibility.
    expect(await save()).toEqual([
      { field_id: '12', group_id: '4', value: 'female' },
      { field_id: '13', group_id: '4', value: 'Weekends' },
      { field_id: '14', group_id: '4', visibility_level: 'adminsonly' },
    ]);
    // The new level is in the store after the save, and the tools that were held before are still
    // there.
    const tools = getXProfileInfo(app.store.getState(), 1)?.[3]?.fields?.[2];
    expect(tools).toMatchObject({ visibility_level: 'adminsonly', data: { value: { raw: 'Spade, Ladder' } } });
  });

  test('keeps what was typed through a refusal, a failure and a reload', async () => {
    await openEditor();
    await type('Last Name', '');
    await type('Location', 'Lund');
    // A required field that was emptied is sent without a value. It comes first because 2 is lower
    // than the id of Location.
    expect((await save())[0]).toEqual({ field_id: '2', group_id: '1' });
    await screen.findByText('Last Name is a required field.');
    expect(screen.getByLabelText('Last Name')).toHaveDisplayValue('');

    await type('Last Name', 'Berg');
    // This refusal concerns the request as a whole, unlike the one above, which named a field. It
    // ends in an alert and leaves the draft in place.
    app.site.fail(SAVE, { status: 500, message: 'Down for weeding' });
    await save();
    expect(await waitForAlert()).toMatchObject({ title: 'Error', message: 'Down for weeding' });
    // The loaded groups still have the old last name, so this shows that fresh data does not
    // replace what was typed.
    await act(async () => app.store.dispatch(xProfileActions.loadRequest(1)));
    await screen.findByText('Save');
    expect(screen.getByLabelText('Last Name')).toHaveDisplayValue('Berg');
    expect(screen.queryByText('Last Name is a required field.')).toBeNull();
  });

  test('drops its changes once they are saved, and starts on the first page that is shown', async () => {
    const hooks = getExternalCodeSetup().profileScreenHooksApi;
    const updated = jest.fn();
    const entered = jest.fn();
    // The first group is taken out, so the editor has to start on the second one, and Square
    // metres is there without a press on its name.
    hooks.setEditProfileFieldSets((groups) => groups.slice(1));
    hooks.setEditProfileComponentDidUpdateCallback(({ state }) => updated(state.updates));
    hooks.addHandleInputFieldCallback(entered);
    await openEditor();
    await type('Square metres', '12');
    // The callback is told ids as numbers, 11 and 2, while the request below carries them as
    // texts.
    expect(entered).toHaveBeenCalledWith({ id: 11, groupKey: 2, required: false, isDate: false, newValue: '12' });
    expect(await save()).toEqual([{ field_id: '11', group_id: '2', value: '12' }]);
    // The editor stays open long enough to report its state, and an empty `updates` shows that the
    // saved change has left the draft.
    await waitFor(() => expect(updated).toHaveBeenLastCalledWith({}));
  });

  test('closes also where the site makes the same of a text as before', async () => {
    await openEditor();
    const data = getXProfileInfo(app.store.getState(), 1);
    // The answer repeats the groups just as they were loaded, so nothing in its data tells that a
    // save took place. The editor has to close all the same.
    app.site.fail(SAVE, { body: { updated: true, data } }, 1);
    await type('Location', 'Lund ');
    expect(await save()).toHaveLength(1);
    await hasClosed();
  });

  // One change of each kind is made in two groups and then left unsaved, to see which of them
  // outlive the screen.
  test('keeps the long texts when it is left; names, choices, and who sees what, start as the site has them', async () => {
    await openEditor('More about me');
    await tick('Mornings', 'radio');
    await fireEvent.press(screen.getAllByRole('button', { name: /^Visibility/ })[2]!);
    await fireEvent.press(await screen.findByText('Only Me'));
    await press('My garden');
    // On iOS the date picker is on the page from the start; elsewhere a press on the field brings
    // it up.
    if (!isIos) await press(/^Gardening since/);
    // Months count from zero in `Date`, so this picks 5 May 2023.
    await fireEvent(await screen.findByTestId('date-picker'), 'pick', new Date(2023, 4, 5));
    await press('About');
    await type('Location', 'Lund');
    await fireEvent.changeText(screen.getByPlaceholderText('Write here...'), 'Beans');
    // Goes back through the navigator without saving, so whatever is found later was kept by the
    // editor and not by the site.
    await act(async () => getNavigationService().getNavigator()?.goBack());
    await hasClosed();
    await openEditor();
    // The change to Location is gone and only the long text is sent. As the editor then closes,
    // the other groups have kept no change either.
    expect(await save()).toEqual([{ field_id: '4', group_id: '1', value: '<p>Beans</p>' }]);
    await hasClosed();
  });

  test('reads ticks that come by their places', async () => {
    const options = ['Spade', 'Rake', 'Hoe'].map((name, id) => ({ id, name }));
    // The ticks come as an object keyed by place, with a gap at 1 where Rake would be. It has to
    // be read as the list Spade, Hoe.
    const data = { value: { unserialized: { 0: 'Spade', 2: 'Hoe' } } };
    app.site.fail(GROUPS, { body: [{ id: 1, fields: [{ id: 14, type: 'checkbox', name: 'Tools', options, data }] }] });
    await openEditor();
    await tick('Rake');
    expect(await save()).toEqual([{ field_id: '14', group_id: '1', value: ['Spade', 'Hoe', 'Rake'] }]);
  });

  test('stays open after a save where the screen that embeds it takes over', async () => {
    const saved = jest.fn();
    // Wraps the screen the way an embedding app would, with a callback that takes over what
    // happens after a save.
    getExternalCodeSetup().navigationApi.replaceScreenComponent('EditXprofile', (props) => (
      <EditXprofile {...props} editSuccessCallback={saved} />
    ));
    await openEditor();
    await type('Location', 'Lund');
    await save();
    await waitFor(() => expect(saved).toHaveBeenCalledTimes(1));
    // Save is still there and the field shows the saved text, so with a callback the editor leaves
    // the closing to its host.
    await screen.findByText('Save');
    expect(screen.getByLabelText('Location')).toHaveDisplayValue('Lund');
  });

  test('adds a choice to those that were made on the website meanwhile', async () => {
    await openEditor('More about me');
    const tools = app.site.db.profileAnswers.find(({ member, field }) => member === 1 && field === 14)!;
    // Changed on the site after the editor has loaded, so the store has the older list until the
    // app is returned to.
    tools.value = 'Spade, Ladder, Shears';
    await returnToApp();
    await press(/^Tools I lend/);
    await tick('Wheelbarrow');
    await press('Done');
    // The request also holds the radio fields of this group, so the list is searched for this
    // entry and not compared as a whole. Shears came from the site, Wheelbarrow from the tick.
    expect(await save()).toContainEqual({
      field_id: '14',
      group_id: '4',
      value: ['Spade', 'Ladder', 'Shears', 'Wheelbarrow'],
    });
  });

  test('shows choices as plain text and sends them as the site names them', async () => {
    const field = { id: 14, type: 'multiselectbox', name: 'Tools', options: [{ id: 1, name: 'Pots &amp; pans' }] };
    app.site.fail(GROUPS, { body: [{ id: 1, fields: [field] }] });
    await openEditor();
    await press('Tools');
    // The box is found by its decoded name, while the request below has the entity as the site
    // wrote it. Sending the decoded name would not match the site's option.
    await tick('Pots & pans');
    await press('Done');
    expect(await save()).toEqual([{ field_id: '14', group_id: '1', value: ['Pots &amp; pans'] }]);
  });

  test('is shown and edited though its fields lack names, options and values', async () => {
    const kinds = 'checkbox multiselectbox datebox selectbox membertypes radio gender socialnetworks textarea url';
    // Three ways in which data can fall short: keys that are absent, keys that are null, and
    // options or values of unexpected types.
    const gaps = [
      {},
      { name: null, options: null, data: null },
      { options: [{}, { name: 1990 }], data: { value: { raw: '7', rendered: 7 } } },
    ];
    const odd = gaps.flatMap((gap) => kinds.split(' ').map((kind) => ({ type: kind, ...gap })));
    // Ten kinds with three gaps make 30 odd fields, so Location, added at the end, gets id 31. It
    // is the one field that the test edits.
    const fields = [...odd, { name: 'Location' }].map((field, at) => ({ ...field, id: at + 1 }));
    // The second group lacks even its list of fields.
    app.site.fail(GROUPS, { body: [{ id: 1, fields }, { id: 2 }] });
    await open('ProfileXprofile', { isOwnAccount: true });
    // The texts '7' come from the odd values, so the profile itself has been drawn before the
    // editor is opened.
    await screen.findAllByText('7');
    await openEditor();
    await type('Location', 'Lund');
    // Just the edited field is sent, although there are radio fields among the odd ones.
    expect(await save()).toEqual([{ field_id: '31', group_id: '1', value: 'Lund' }]);
  });

  test('shows a date in whichever way it is written', async () => {
    const texts = ['1990-03-05 00:00:00', '05/03/1990', '05 March 1990'];
    const fields = texts.map((raw, at) => ({ id: at + 1, type: 'datebox', name: 'Born', data: { value: { raw } } }));
    app.site.fail(GROUPS, { body: [{ id: 1, fields }] });
    await openEditor();
    // On iOS the pickers show no text to search for, so their dates are compared, as numbers
    // because two `Date` objects are never identical. The expected time is noon of the day.
    const born = isIos
      ? screen.getAllByTestId('date-picker').filter(({ props }) => +props.value === +new Date(1990, 2, 5, 12))
      : screen.getAllByRole('button', { name: 'Born, 05 March 1990' });
    expect(born).toHaveLength(3);
  });

  test('shows no spinner once the site has said that there are no groups', async () => {
    app.site.fail(GROUPS, { body: [] });
    await open('EditXprofile');
    // An empty array says that the site has answered and has no groups. Waiting for it keeps the
    // next check from passing or failing on a load still under way.
    await waitFor(() => expect(getXProfileInfo(app.store.getState(), 1)).toEqual([]));
    expect(screen.container.queryAll(({ type: host }) => host === 'ActivityIndicator')).toEqual([]);
  });
});

describe('the sets of a repeater group', () => {
  const PLOTS = 'Plots I have looked after';
  // Index 2 is the repeater group in the store. Reading the sets from there shows what was really
  // accepted, apart from what the screen draws.
  const storedSets = () => formatRepeaterData(getXProfileInfo(app.store.getState(), 1)![2]!);
  // The set vanishes on the answer 'Yes', while the list is still in edit mode. The caller then
  // decides with Done or Cancel what becomes of the removal.
  async function remove(title: string) {
    await press('Edit');
    await press(`Delete ${title}`);
    await answer('Yes');
    expect(screen.queryByText(title)).toBeNull();
  }

  test('one is added and filled in, with its list sorted', async () => {
    await openEditor(PLOTS);
    await press('Add Another');
    await press(/New Field/);
    await type('Plot', 'Roof');
    // Sand is ticked before Clay, but the request lists Clay first: inside a set, a list is sent
    // sorted and as JSON text.
    await tick('Sand');
    await tick('Clay');
    expect(await save()).toEqual([
      { field_id: '4009', group_id: '3', value: 'Roof' },
      { field_id: '4019', group_id: '3', value: '["Clay","Sand"]' },
    ]);
    await hasClosed();
    await screen.findByRole('button', { name: /Roof/ });
  });

  test('an open one adds a choice to those that were made on the website meanwhile', async () => {
    await openEditor(PLOTS);
    await press(/Grandmother/);
    // The set has to be open with its choices drawn before the site's data changes, or it would
    // simply load the newer list.
    await screen.findByRole('checkbox', { name: 'Loam' });
    // Entry 19 of the first set is what the editor knows as field 1019. Clay is added to it behind
    // the editor's back.
    app.site.db.fieldSets[1]![0]!.values[19] = 'Sand, Clay';
    await returnToApp();
    await tick('Loam');
    // Clay from the site and Loam from the tick are both there, sorted together with Sand. The
    // older list would have lost Clay.
    expect(await save()).toEqual([{ field_id: '1019', group_id: '3', value: '["Clay","Loam","Sand"]' }]);
    await hasClosed();
  });

  test('an open one lacks the fields that custom code takes out', async () => {
    // The filter is applied to the groups, while the test looks at a single set, so it checks that
    // the set's own page respects the filter too.
    getExternalCodeSetup().profileScreenHooksApi.setEditProfileFieldSets((groups: ProfileFieldGroup[]) =>
      groups.map((group) => ({ ...group, fields: group.fields?.filter(({ type }) => type !== 'checkbox') })),
    );
    await openEditor(PLOTS);
    await press(/Grandmother/);
    // Without this wait the missing checkbox could just mean that the page is not there yet.
    await screen.findByText('Save');
    expect(screen.queryByRole('checkbox', { name: 'Loam' })).toBeNull();
  });

  test('removed and dragged ones stay so after a look at another app', async () => {
    await openEditor(PLOTS);
    await remove('School garden');
    // A row is named by the id of its set's first field: '2009' is the balcony and '1009' is the
    // grandmother's yard.
    await fireEvent(await screen.findByTestId('sortable-rows'), 'dragEnd', ['2009', '1009']);
    // The reload brings all three sets back in their old order, which must not undo what was done
    // in the unsaved list.
    await returnToApp();
    await press('Done');
    await waitFor(() =>
      expect(storedSets().map(({ title }) => title)).toEqual(['Balcony, fourth floor', 'Grandmother’s yard, Lund']),
    );
  });

  test('a removed one is back after Cancel', async () => {
    await openEditor(PLOTS);
    await remove('School garden');
    // While one removal is pending, this other set has no delete button.
    expect(screen.queryByLabelText(/^Delete Grandmother/)).toBeNull();
    await press('Cancel');
    await screen.findByText('School garden');
    // Cancel only has to restore the list, because a removal is not sent before Done.
    expect(app.site.sent(DELETE)).toEqual([]);
  });

  test('a removed one is back after its deletion failed', async () => {
    app.site.fail(DELETE, { status: 500 });
    await openEditor(PLOTS);
    await remove('School garden');
    await press('Done');
    expect(await waitForAlert()).toMatchObject({ title: 'Error' });
    await screen.findByText('School garden');
    // A set is deleted by naming all of its fields, here three of them.
    expect(app.site.sent(DELETE)[0]?.body).toMatchObject({ fields: [3009, 3010, 3019] });
  });

  test('a deletion waits for the answer to the new order', async () => {
    await openEditor(PLOTS);
    // Holds the answer to the new order back, so that the state between the two requests can be
    // looked at.
    const held = app.site.hold(REORDER);
    await remove('Balcony, fourth floor');
    await fireEvent(await screen.findByTestId('sortable-rows'), 'dragEnd', ['3009', '1009']);
    await press('Done');
    await held.arrived;
    expect(screen.queryByText('Balcony, fourth floor')).toBeNull();
    // The new order is keyed by place, counted from 1, and each place holds the values of the set
    // that goes there. The removed set is already left out.
    expect(app.site.sent(REORDER)[0]?.body.fields).toMatchObject({ 1: { 3009: 'School garden' }, 2: { 1019: 'Clay' } });
    // With the order unanswered, no deletion may be on its way. It follows once the answer is
    // released.
    expect(app.site.sent(DELETE)).toEqual([]);
    await act(held.release);
    await waitFor(() =>
      expect(storedSets().map(({ title }) => title)).toEqual(['School garden', 'Grandmother’s yard, Lund']),
    );
  });

  test('an error in the answer to a new order is a failure', async () => {
    await openEditor();
    // The answer has no failing status, just an `error` in its body, keyed by field id. That alone
    // has to count as a failure.
    app.site.fail(REORDER, { body: { error: { 1009: { message: 'Not now' } } } });
    // Dispatched directly with an empty payload, since only the handling of the answer is tested.
    await act(async () => app.store.dispatch(xProfileActions.reorderRepeaters(1, 3, {})));
    expect(await waitForAlert()).toMatchObject({ title: 'Error', message: 'Not now' });
  });
});

test('without photo and cover uploads the menu gives way to the editor', async () => {
  const { platform } = app.site.db.settings._embedded.tq_settings[0]!;
  // Both uploads are switched off, which leaves the menu with nothing to offer besides the editor.
  Object.assign(platform!, { 'bp-disable-avatar-uploads': true, 'bp-disable-cover-image-uploads': true });
  await open('EditNavigation');
  await screen.findByLabelText('First Name');
  // Going back from the editor must not uncover the menu, so its title has to be gone as well.
  await press('Back');
  await waitFor(() => expect(screen.queryByText('Edit profile')).toBeNull());
});
