/*
 * Follows fields from a site's record to the value that the form would send. Two tables cover the
 * view models and the filling in, the latter by rendering `FormField` on a real form store and
 * reading the store afterwards. The other tests deal with errors read aloud, the keyboard's way
 * through a form, and dates as text, wheels and pickers. Where iOS and Android differ, the steps
 * and expectations branch on the platform.
 */
import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { t } from '@/i18n';
import { formatDate, loadDateLocale } from '@/lib/dates';
import { isAndroid, isIos } from '@/platform/os';
import { ErrorText } from '@/ui/labels/ErrorText';
import type * as Pickers from '../pickers/DatePicker';
import {
  createForm,
  DateInput,
  datePartsOf,
  dateToText,
  formFieldToViewModel,
  FormField,
  getMinMaxDateSelection,
  textToDate,
  valueNames,
  type FormFieldRecord,
} from '.';

/**
 * Ids run from 1 to 3 while positions run from 0 to 2, so a mix-up of the two shows. `Peas`, at
 * position 1, is the default.
 */
const options = ['Beans', 'Peas', 'Corn'].map((name, at) => ({
  id: at + 1,
  name,
  is_default_option: at === 1 ? '1' : '0',
}));

// `toMatchObject` compares only the properties named here, but arrays must have the same length:
// the empty object in the radio row merely says that there is a third option. That row takes names
// as values, while member types take ids.
test.each<[site: FormFieldRecord, shown: object]>([
  [
    { id: 4, type: 'textbox', name: 'City' },
    { id: 4, label: 'City', required: false, options: [] },
  ],
  [
    { id: 4, code: 'field_any_contains', type: 'x', label: 'Any' },
    { id: 'field_any_contains', type: 'textbox' },
  ],
  [
    { code: 'heading_label', value: 'About you' },
    { type: 'heading', label: 'About you' },
  ],
  [
    { code: 'hidden', label: 'Nothing' },
    { id: 'hidden', options: [] },
  ],
  [
    { id: 4, type: 'radio', options },
    { options: [{ value: 'Beans', isDefaultOption: false }, { key: 2, isDefaultOption: true }, {}] },
  ],
  [{ id: 4, type: 'membertypes', options }, { options: [{ value: 1 }, { value: 2 }, { value: 3 }] }],
  [
    { id: 4, type: 'selectbox', options: { a: 'Ada' } },
    { options: [{ id: 'a', key: 'a', name: 'Ada', value: 'Ada' }] },
  ],
])('a site’s field %j is made ready', (site, shown) => expect(formFieldToViewModel(site)).toMatchObject(shown));

const press = (role: 'radio' | 'checkbox' | 'button', name: string) =>
  fireEvent.press(screen.getByRole(role, { name }));

/**
 * Each row holds the record, the steps, and what `getValues` returns. `Peas` is seeded as the
 * default, so ticking `Corn` leaves both, under their positions 1 and 2. Pressing `Peas` unticks
 * it, which stores `undefined`, and `getValues` leaves that out.
 */
const filledIn: [site: FormFieldRecord, fillIn: () => Promise<unknown>, values: object][] = [
  [{ id: 'a', type: 'checkbox', options }, () => press('checkbox', 'Corn'), { 'a[1]': 'Peas', 'a[2]': 'Corn' }],
  [{ id: 'a', type: 'checkbox', options }, () => press('checkbox', 'Peas'), {}],
  [{ id: 'a', type: 'checkbox', label: 'News' }, () => press('checkbox', 'News'), { a: 1 }],
  [{ id: 'a', type: 'radio', options }, () => press('radio', 'Beans'), { a: 'Beans' }],
  [
    { id: 'a', type: 'multiselectbox', options },
    async () => {
      // The button that opens the list reads `Peas`, the default. In the result every option keeps
      // its place, so `Corn`, which is not ticked, is `undefined` at position 2.
      await press('button', 'Peas');
      await press('checkbox', 'Beans');
    },
    { a: ['Beans', 'Peas', undefined] },
  ],
  [
    { id: 'crop', type: 'selectbox', label: 'Crop', options },
    async () => {
      // The button's name joins the label and the present choice.
      await press('button', 'Crop, Peas');
      if (isAndroid) return press('radio', 'Corn');
      // The choices begin with an empty one, so `Corn` is the fourth entry of the wheel and has to
      // be scrolled to before `Done`.
      await fireEvent.scroll(screen.getByTestId('wheel'), { nativeEvent: { contentOffset: { x: 0, y: 120 } } });
      return press('button', 'Done');
    },
    { crop: 'Corn' },
  ],
  [
    { id: 'a', type: 'email', label: 'Email' },
    () => fireEvent.changeText(screen.getByLabelText('Email'), 'mara@example.org '),
    { a: 'mara@example.org' },
  ],
  [
    { id: 'a', type: 'number', display: 'range', label: 'Age' },
    () => fireEvent.changeText(screen.getByPlaceholderText('Enter max. age'), '40'),
    { 'a[max]': '40' },
  ],
  [
    { id: 'a', type: 'number', display: 'number', label: 'Age' },
    () => fireEvent.changeText(screen.getByLabelText('Age'), '٤۲０'),
    { a: '420' },
  ],
  [
    { id: 'a', type: 'socialnetworks', options: { nest: 'Nest' } },
    () => fireEvent.changeText(screen.getByLabelText('Nest'), 'x'),
    { 'a[Nest]': 'x' },
  ],
  [
    { id: 'a', type: 'password', label: 'Secret' },
    async () => {
      // The placeholder finds the same input before and after the switch is pressed. Nothing is
      // typed, so no value is expected.
      expect(screen.getByPlaceholderText('Enter secret').props.secureTextEntry).toBe(true);
      await fireEvent.press(screen.getByRole('switch'));
      expect(screen.getByPlaceholderText('Enter secret').props.secureTextEntry).toBe(false);
    },
    {},
  ],
];
// Covers the cleaning of typed text too: the email address loses its trailing space, and the three
// digits from different scripts are stored as `420`.
test.each(filledIn)('the field %j keeps what is filled in', async (site, fillIn, values) => {
  const field = formFieldToViewModel(site);
  const form = createForm();
  // `getValues` goes through registered names only; without this step every row would give an
  // empty object.
  valueNames(field).forEach((name) => form.register(name));
  await render(<FormField field={field} control={form} t={t} config={{}} />);
  await fillIn();
  expect(form.getValues()).toEqual(values);
});

test('a mistake is read aloud, after what the reader is saying, and once more when it is submitted again', async () => {
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions');
  const control = createForm();
  const names = ['City', 'Street'];
  // The check fails on anything falsy, so both fields are wrong until they are filled in.
  names.forEach((name) => control.register(name, (value) => (value ? undefined : `${name} is required`)));
  await render(
    <>
      {names.map((name) => (
        <FormField
          key={name}
          field={{ id: name, type: 'textbox', label: name, options: [] }}
          {...{ control, t }}
          config={{}}
        />
      ))}
    </>,
  );
  const submit = () => act(async () => control.submit(() => {}));
  // Clears what was recorded before the first submit, so that the counts below start at zero.
  announce.mockClear();
  await submit();
  const aloud = (name: string) => [`${name} is required`, { queue: true }];
  await waitFor(() => expect(announce.mock.calls).toEqual(names.map(aloud)));
  // After a submit, `setValue` checks the value again, so this removes the problem of `City` at
  // once. `Street` keeps its own and is not announced again yet.
  await fireEvent.changeText(screen.getByLabelText('City'), 'Hull');
  await submit();
  // The second submit changes the key of the error text from 1 to 2, so `Street` is mounted and
  // announced anew. The list is then `City`, `Street`, `Street`.
  await waitFor(() => expect(announce.mock.calls).toEqual([...names, 'Street'].map(aloud)));
});

test('what fails on a screen that somebody has left is not read aloud over what they have gone on to', async () => {
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions').mockClear();
  // Only `isFocused` is given, standing in for a whole navigation object.
  const on = (isFocused: boolean, text: string) => (
    <NavigationContext value={{ isFocused: () => isFocused } as never}>
      <ErrorText>{text}</ErrorText>
    </NavigationContext>
  );
  await render(
    <>
      {on(false, 'No groups')}
      {on(true, 'No members')}
    </>,
  );
  // Waits for an announcement before looking at the list, which could still be empty right after
  // rendering.
  await waitFor(() => expect(announce).toHaveBeenCalled());
  expect(announce.mock.calls.map(([text]) => text)).toEqual(['No members']);
});

test('the keyboard leads from one line of text to the next', async () => {
  const form = createForm();
  // The order of registration is the order of the form.
  for (const id of ['a', 'b', 'c']) form.register(id);
  const focus = jest.fn();
  form.attach('c', { focus });
  // `b` is registered but has no input attached, so it is skipped and `c` gets the focus.
  form.focusAfter('a');
  expect(focus).toHaveBeenCalledTimes(1);
  // Nothing follows `c`, so the count stays at one.
  form.focusAfter('c');
  expect(focus).toHaveBeenCalledTimes(1);
});

describe('dates', () => {
  test.each([
    ['en_US', '05 March 1990'],
    ['ar_SA', '05/03/1990'],
  ])('are kept as sites read them in the language %s', (language, text) => {
    // Months count from zero, so 2 is March.
    const date = new Date(1990, 2, 5);
    expect(dateToText(date, language)).toBe(text);
    // Both ways of writing give the English month name: `03` is looked up as the third month.
    expect(datePartsOf(text)).toEqual(['05', 'March', '1990']);
    expect(textToDate(text)).toEqual(date);
  });

  test.each([
    ['en_US', ['month', 'day', 'year']],
    ['el', ['day', 'month', 'year']],
    ['hu_HU', ['year', 'month', 'day']],
  ])('have their wheels in the order of the language %s', async (language, order) => {
    await loadDateLocale(language);
    const { DatePicker } = jest.requireActual<typeof Pickers>('../pickers/DatePicker.web');
    await render(<DatePicker mode="date" value={new Date(2003, 4, 5)} language={language} onPick={jest.fn()} />);
    if (isIos) await fireEvent.press(screen.getByRole('button'));
    // A wheel is recognised by what it holds. `5` has to match a whole text, so `2005` does not
    // pass for a day, and a wheel with neither `2003` nor `5` is the months.
    const wheels = screen.getAllByTestId('wheel').map((wheel) => {
      if (within(wheel).queryByText('2003')) return 'year';
      return within(wheel).queryByText('5') ? 'day' : 'month';
    });
    expect(wheels).toEqual(order);
  });

  test('are picked with the phone’s own picker, in place on iOS and in a dialog on Android', async () => {
    const [onInput, picked] = [jest.fn(), new Date(2003, 4, 5, 12)];
    // Looks the picker up anew at each call, because it comes and goes on Android.
    const picker = () => screen.queryByTestId('date-picker');
    await render(<DateInput config={{ language: 'en' }} minDate={new Date(1950, 0, 1)} handleDateInput={onInput} />);
    expect(Boolean(picker())).toBe(isIos);
    // Without an old value the field shows today's date, and pressing that text opens the dialog.
    if (!isIos) await fireEvent.press(screen.getByText(formatDate('en', false, 'L', false, true)(new Date())));
    expect(picker()).toHaveProp('earliest', new Date(1950, 0, 1));
    await fireEvent(picker()!, 'pick', picked);
    expect(onInput.mock.calls).toEqual([[picked]]);
    await fireEvent(picker()!, 'close');
    // Once closed, the picker is still there on iOS with the picked date, whereas on Android it is
    // gone and the date stands as text.
    expect([picker()?.props.value, screen.queryByText('05/05/2003')?.children]).toEqual(
      isIos ? [picked, undefined] : [undefined, ['05/05/2003']],
    );
  });

  test('before 1970 are the same day on the clocks of the phone’s picker', async () => {
    const birthday = new Date(1961, 5, 30);
    await render(<DateInput config={{}} oldValue={birthday} handleDateInput={jest.fn()} />);
    if (!isIos) await fireEvent.press(screen.getByRole('button'));
    const given: Date = screen.getByTestId('date-picker').props.value;
    const anHour = 60 * 60 * 1000;
    // Midnight would fail here: an hour before the start of 30 June is 29 June. The time handed to
    // the picker therefore has to lie at least an hour inside the day.
    for (const apart of [-anHour, 0, anHour]) {
      expect(new Date(given.getTime() + apart).toDateString()).toBe(birthday.toDateString());
    }
  });

  test('from one to another are described once', async () => {
    const site = { id: 4, type: 'datebox', display: 'date_range', label: 'Sown', description: 'Roughly is fine.' };
    await render(<FormField field={formFieldToViewModel(site)} control={createForm()} t={t} config={{}} />);
    // Matches the beginning only, since each label goes on with its sub-label for one end of the
    // range.
    expect(screen.getAllByText(/^Sown/)).toHaveLength(2);
    expect(screen.getAllByText('Roughly is fine.')).toHaveLength(1);
  });

  test('lie between the years that the site names', () => {
    // The years come latest first: the first entry gives the last day, the last entry the first
    // day.
    expect(getMinMaxDateSelection({ year: [{ name: '2005' }, { name: '1950' }] })).toEqual({
      minDate: new Date(1950, 0, 1),
      maxDate: new Date(2005, 11, 31),
    });
    // Three words are not enough; `day` is no month, so there are no parts.
    expect(datePartsOf('some day soon')).toBeUndefined();
  });
});
