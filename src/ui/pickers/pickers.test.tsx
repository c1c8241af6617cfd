/*
 * Tests the pickers by what a person presses and hears, on fake timers. For a single choice the
 * tests differ by platform: on iOS the wheel waits for "Done", elsewhere a touch chooses at once.
 * Those tests share one mock, which `draw` clears, so the expected calls are the ones since the
 * last drawing.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { isIos } from '@/platform/os';
import { LabeledPicker, PickerModal } from '.';

beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(() => {
  jest.useRealTimers();
});

/**
 * Presses what has this role and accessible name, then runs half a second of timers inside `act`,
 * so that a sheet that opens or closes has settled before the next step.
 */
const press = async (name: string, role: 'button' | 'radio' | 'checkbox' = 'button') => {
  await fireEvent.press(screen.getByRole(role, { name }));
  await act(async () => jest.advanceTimersByTime(500));
};

describe('one of several', () => {
  const onChange = jest.fn();
  const draw = (value?: string) => {
    onChange.mockClear();
    const options = { '': '', b: 'Beans', '3': 'Peas' };
    return render(<LabeledPicker value={value} options={options} placeholder="Choose" onChange={onChange} />);
  };

  // The key '3' is written last but comes first, as integer-like keys do in a record. The empty
  // text is shown as '---'.
  test('stands in the order of the record, with a text for none', async () => {
    await draw();
    await press('Choose');
    const texts = screen.getAllByRole('radio').map((row) => within(row).getByText(/./).props.children);
    expect(texts).toEqual(['Peas', '---', 'Beans']);
  });

  test('is heard with what is chosen', async () => {
    await render(<LabeledPicker label="Crop" value="b" options={{ b: 'Beans' }} />);
    expect(screen.getByRole('button', { name: 'Crop, Beans' })).toBeOnTheScreen();
  });

  if (isIos) {
    test('“Done” keeps what nobody changed, also what is no longer offered', async () => {
      for (const value of ['b', 'gone']) {
        await draw(value);
        // 'gone' is no key of the options, so the field has no text for it and shows its
        // placeholder.
        await press(value === 'b' ? 'Beans' : 'Choose');
        await press('Done');
        expect(onChange.mock.calls).toEqual([[value]]);
      }
    });

    test('a turned wheel counts at “Done”, not at “Cancel”', async () => {
      await draw('b');
      for (const end of ['Cancel', 'Done']) {
        await press('Beans');
        // The rows are Peas, '---' and Beans. Offset 3 rounds to row 0, which is Peas with the key
        // '3'. After "Cancel" the field must still read Beans, or the second round couldn't find
        // it.
        await fireEvent.scroll(screen.getByTestId('wheel'), {
          nativeEvent: { contentOffset: { x: 0, y: 3 } },
        });
        await press(end);
      }
      expect(onChange.mock.calls).toEqual([['3']]);
      expect(screen.getByRole('button', { name: 'Peas' })).toBeOnTheScreen();
    });

    test('a wheel that VoiceOver scrolls to read its rows keeps the choice until one is pressed', async () => {
      const reader = jest.spyOn(AccessibilityInfo, 'isScreenReaderEnabled').mockResolvedValue(true);
      await draw('3');
      // In both rounds offset 40 would be row 1, '---', and must be ignored. The first round
      // leaves Peas chosen, which is why the second opens by that name too; only there is a row
      // pressed.
      for (const chosen of ['Peas', 'Beans']) {
        await press('Peas');
        await fireEvent.scroll(screen.getByTestId('wheel'), { nativeEvent: { contentOffset: { x: 0, y: 40 } } });
        if (chosen === 'Beans') await press(chosen, 'radio');
        await press('Done');
      }
      expect(onChange.mock.calls).toEqual([['3'], ['b']]);
      // Tests that run later expect no screen reader.
      reader.mockResolvedValue(false);
    });

    test('a tapped row is taken although the wheel is still on its way there', async () => {
      await draw('3');
      await press('Peas');
      await press('Beans', 'radio');
      // The tap on row 2 set the goal to 80. Offset 40 is 40 away from it, more than half a row,
      // so row 1 is only passed and Beans stays.
      await fireEvent.scroll(screen.getByTestId('wheel'), { nativeEvent: { contentOffset: { x: 0, y: 40 } } });
      await press('Done');
      expect(onChange.mock.calls).toEqual([['b']]);
    });
  } else {
    test('a touch is the choice', async () => {
      await draw();
      await press('Choose');
      // Leaves the field at its placeholder and calls nothing, which the next press and the single
      // expected call both show.
      await press('Cancel');
      await press('Choose');
      await press('Beans', 'radio');
      expect(onChange.mock.calls).toEqual([['b']]);
      expect(screen.getByRole('button', { name: 'Beans' })).toBeOnTheScreen();
    });
  }
});

test('any number of choices count as they are made', async () => {
  const onChange = jest.fn();
  // The ids are the indexes, so Beans has the id 0, and Peas starts ticked.
  const options = ['Beans', 'Peas'].map((name, id) => ({ id, name, checked: id === 1 }));
  await render(<PickerModal label="Beds" options={options} onChange={onChange} />);
  expect(onChange).not.toHaveBeenCalled();
  await press('Beds, Peas');
  await press('Beans', 'checkbox');
  expect(onChange).toHaveBeenCalledWith([
    { id: 0, name: 'Beans', checked: true },
    { id: 1, name: 'Peas', checked: true },
  ]);
  // Here "Cancel" only closes the sheet: Beans stays ticked and is heard in the field's name.
  await press('Cancel');
  expect(screen.getByRole('button', { name: 'Beds, Beans, Peas' })).toBeOnTheScreen();
});
