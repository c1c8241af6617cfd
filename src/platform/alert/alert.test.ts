/*
 * Checks that alerts queue up, answer once and survive the app's going to the background. The
 * first tests use the shared dialog helpers, the later ones load the real module and watch what
 * reaches the system. Of the two platform sections just the one for the current platform runs. On
 * Android a small fake of the native dialog module imitates how dialogs replace each other and get
 * lost.
 */
import { Alert } from 'react-native';
import { actionSheet, alert, prompt } from '@/platform/alert';
import { isIos } from '@/platform/os';
import { closeAlerts, playPhone, pressAlert, shownAlert } from '@/platform/testing';

// An alert left open by one test would otherwise stand in front of those of the next.
afterEach(closeAlerts);

it('shows alerts one after the other and runs what was pressed', () => {
  const pressed: string[] = [];
  alert('First', 'Really?', [
    { text: 'No', style: 'cancel' },
    { text: 'Yes', onPress: () => pressed.push('yes') },
  ]);
  alert('Second');
  expect(shownAlert()).toEqual({ title: 'First', message: 'Really?', buttons: ['No', 'Yes'] });
  // A wrong button throws without closing the alert, so "Yes" can still be pressed afterwards.
  expect(() => pressAlert('Maybe')).toThrow('No button "Maybe"');
  pressAlert('Yes');
  expect(pressed).toEqual(['yes']);
  pressAlert('OK');
  expect(shownAlert()).toBeUndefined();
});

it('hands over what was typed into a prompt', () => {
  const onPress = jest.fn();
  prompt('Name', undefined, [{ text: 'Save', onPress }], { defaultValue: 'Ada' });
  // Pressed without a text, the prompt hands over its default value.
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

(isIos ? describe : describe.skip)('on an iPhone', () => {
  it('shows an alert from the background once there is a window for it', () => {
    const phone = jest.requireActual<{ alert: typeof alert }>('./index');
    const show = jest.spyOn(Alert, 'alert').mockReturnValue();
    playPhone.setAppState('background');
    phone.alert('Unlock');
    expect(show).not.toHaveBeenCalled();
    playPhone.setAppState('active');
    // Becoming inactive after the alert has been shown must not show it a second time.
    playPhone.setAppState('inactive');
    expect(show.mock.calls).toEqual([['Unlock']]);
    // Inactive isn't background: the alert goes out at once, which makes the second call.
    phone.alert('Left');
    expect(show).toHaveBeenCalledTimes(2);
    playPhone.setAppState('active');
  });
});

type Dialog = { title: string; tell: (action: string, button?: number) => void };
/** Android's dialog: a second one takes its place, and none comes while the app is behind others. */
const android = {
  dialog: undefined as Dialog | undefined,
  isInFront: true,
  getConstants: () => ({ buttonClicked: 'clicked', dismissed: 'dismissed', buttonPositive: -1, buttonNegative: -2 }),
  // The earlier dialog is told that it was dismissed before the new one comes. Behind other apps
  // the new one is dropped without a word to its caller, which is why the module has to hold such
  // alerts back.
  showAlert({ title }: { title: string }, _fail: unknown, tell: Dialog['tell']) {
    android.close();
    if (android.isInFront) android.dialog = { title, tell };
  },
  close(action = 'dismissed', button?: number) {
    const { dialog } = android;
    // Cleared before telling, because the answer may show the next alert at once, and clearing
    // afterwards would wipe that one out.
    android.dialog = undefined;
    dialog?.tell(action, button);
  },
  press: () => android.close('clicked', -1),
};
// Unlike jest.mock, doMock isn't hoisted, so the fake above exists by now. It has to be registered
// before the module is loaded below.
jest.doMock('react-native/Libraries/NativeModules/specs/NativeDialogManagerAndroid', () => ({ default: android }));

(isIos ? describe.skip : describe)('on Android', () => {
  const phone = jest.requireActual<{ alert: typeof alert }>('./index');
  const answers: string[] = [];
  const ask = (title: string) =>
    phone.alert(title, '', [{ text: 'OK', onPress: () => answers.push(title) }], {
      cancelable: true,
      onDismiss: () => answers.push(`no ${title}`),
    });
  const shown = () => android.dialog?.title;
  const leave = () => {
    android.isInFront = false;
    playPhone.setAppState('background');
  };
  const comeBack = () => {
    // Set before the state changes, since listeners may show waiting alerts right away and the
    // fake would drop them.
    android.isInFront = true;
    playPhone.setAppState('active');
  };
  // Empties the array in place, as the button callbacks hold on to this same one.
  beforeEach(() => answers.splice(0));

  it('shows alerts one after the other, and those from the background once the app is in front', () => {
    ask('first');
    ask('second');
    expect(shown()).toBe('first');
    leave();
    ask('third');
    comeBack();
    expect([shown(), answers]).toEqual(['first', []]);
    android.press();
    expect(shown()).toBe('second');
    // Closing without a button counts as an answer too: "no second" is noted and "third" takes its
    // turn.
    android.close();
    android.press();
    expect([shown(), answers]).toEqual([undefined, ['first', 'no second', 'third']]);
    leave();
    ask('fourth');
    expect(shown()).toBeUndefined();
    comeBack();
    expect(shown()).toBe('fourth');
    android.press();
  });

  it('lets one that opens the locked app come before those that wait, which are still answered after it', () => {
    ask('first');
    ask('second');
    // The fake dismisses "first" to make room, yet that must not reach its onDismiss. It is shown
    // again after "Unlock", so the answers hold "first" and not "no first".
    phone.alert('Unlock', '', [{ onPress: () => answers.push('Unlock') }], { comesFirst: true });
    expect(shown()).toBe('Unlock');
    android.press();
    android.press();
    android.press();
    expect([shown(), answers]).toEqual([undefined, ['Unlock', 'first', 'second']]);
  });

  it('holds none back for one that went with the activity, or that names no buttons', () => {
    phone.alert('Done', '', null as never);
    android.press();
    ask('first');
    ask('second');
    leave();
    // The dialog vanishes without telling anybody, as when the activity is destroyed. Coming back
    // has to show "first" again, or "second" would wait forever.
    android.dialog = undefined;
    comeBack();
    android.press();
    android.press();
    expect([shown(), answers]).toEqual([undefined, ['first', 'second']]);
  });
});
