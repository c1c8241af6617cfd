import { fireEvent, render, screen } from '@testing-library/react-native';
import { isIos } from '../os';
import type * as Phone from './index';

const { DatePicker } = jest.requireActual<typeof Phone>('./index.tsx');

jest.mock('@react-native-community/datetimepicker', () => ({ __esModule: true, default: 'Picker' }));

// iOS reports a change only for another day than the one it shows.
test('the day that an empty required field shows is chosen once the calendar has closed over it', async () => {
  if (!isIos) return;
  const [today, latest, other] = [new Date(2026, 4, 5), new Date(2020, 0, 1), new Date(2019, 1, 2)];
  const onPick = jest.fn();
  const picker = (props: Partial<Phone.DatePickerProps>) => (
    <DatePicker mode="date" value={today} confirm={{ label: '' }} cancel={{ label: '' }} onPick={onPick} {...props} />
  );
  const send = (name: string, ...given: unknown[]) => fireEvent(screen.root!, name, ...given);

  await render(picker({ takesShown: true }));
  await send('dismiss');
  await screen.rerender(picker({ takesShown: true, latest }));
  await send('dismiss');
  expect(onPick.mock.calls).toEqual([[today], [latest]]);

  // Both may be told before the field has its date.
  onPick.mockClear();
  await send('valueChange', {}, other);
  await send('dismiss');
  await screen.rerender(picker({ value: other }));
  await send('dismiss');
  // Whoever only looks at a field that may stay empty leaves it so.
  expect(onPick.mock.calls).toEqual([[other]]);
});
