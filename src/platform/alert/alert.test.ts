import { actionSheet, alert, prompt } from '@/platform/alert';
import { closeAlerts, pressAlert, shownAlert } from '@/platform/testing';

afterEach(closeAlerts);

it('shows alerts one after the other and runs what was pressed', () => {
  const pressed: string[] = [];
  alert('First', 'Really?', [
    { text: 'No', style: 'cancel' },
    { text: 'Yes', onPress: () => pressed.push('yes') },
  ]);
  alert('Second');
  expect(shownAlert()).toEqual({ title: 'First', message: 'Really?', buttons: ['No', 'Yes'] });
  expect(() => pressAlert('Maybe')).toThrow('No button "Maybe"');
  pressAlert('Yes');
  expect(pressed).toEqual(['yes']);
  pressAlert('OK');
  expect(shownAlert()).toBeUndefined();
});

it('hands over what was typed into a prompt', () => {
  const onPress = jest.fn();
  prompt('Name', undefined, [{ text: 'Save', onPress }], { defaultValue: 'Ada' });
  pressAlert('Save');
  prompt('Name', undefined, [{ text: 'Save', onPress }]);
  pressAlert('Save', 'Grace');
  expect(onPress.mock.calls).toEqual([['Ada'], ['Grace']]);
});

it('answers an action sheet with the position of the choice', async () => {
  const chosen = actionSheet(['Gallery', 'Camera', 'Cancel'], 2);
  pressAlert('Camera');
  expect(await chosen).toBe(1);
});
