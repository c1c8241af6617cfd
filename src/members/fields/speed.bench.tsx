/*
 * Measures how many of 30 field rows are drawn again when one letter is typed, by counting the
 * different field ids passed to a spied `labelOf`.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { tell } from '@/app/testing/bench';
import * as controls from './editor/controls';
import { setUpScreens } from '../testing';

const { app, open } = setUpScreens();

test('typing a letter redraws one row', async () => {
  const fields = Array.from({ length: 30 }, (_, at) => ({ id: 101 + at, type: 'textbox', name: `Field ${at}` }));
  app.site.db.profileGroups = [{ id: 1, name: 'Many', repeats: false, fields }];
  const drawn = jest.spyOn(controls, 'labelOf');
  await open('EditXprofile');
  await screen.findByText('Save');

  // Drops the calls made while the screen opened.
  drawn.mockClear();
  await fireEvent.changeText(screen.getByLabelText('Field 7'), 'a');
  // Without any call the count would be 0 and look like a good result.
  expect(drawn).toHaveBeenCalled();
  tell('Rows drawn for a letter, of 30', new Set(drawn.mock.calls.map(([{ id }]) => id)).size, 1, '');
});
