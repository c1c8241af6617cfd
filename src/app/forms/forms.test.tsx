import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { picked } from '@/content/composer/testing';
import { getNavigationService } from '@/navigation';
import { menuSettingsLoadingSuccess } from '@/navigation/menuSettings';
import { playPhone, pressAlert, shownAlert, waitForAlert } from '@/platform/testing';
import * as systemToast from '@/platform/toast';
import { logoutSuccess } from '@/auth/session/logout';
import { setUpApp } from '../testing';
import { setUpOpening } from '../testing/openApp';
import { aMomentLater, answer } from '../testing/person';
import { forms, type Form } from './table';

const app = setUpApp();
const start = setUpOpening(app);
const WHY = 'The gate is locked.';
const MINE = 'Half written';

afterEach(() => void jest.restoreAllMocks());

const find = async ({ field }: Form) =>
  (await screen.findByPlaceholderText(field).catch(() => screen.findByLabelText(field))) as { props: any };
const textIn = async (form: Form) => {
  const { value, defaultValue = '' } = (await find(form)).props;
  return String(value ?? defaultValue);
};

async function write(form: Form, text = MINE) {
  await form.fill?.(app);
  await fireEvent.changeText((await find(form)) as any, text);
}
async function press(name: string | RegExp) {
  aMomentLater();
  await fireEvent.press((await screen.findAllByRole('button', { name })).at(-1)!);
}
async function leave(form: Form) {
  await (form.leave?.() ?? act(async () => getNavigationService().getNavigator()?.goBack()));
  await waitFor(() => expect(screen.queryByPlaceholderText(form.field)).toBeNull());
}
async function reopen(form: Form) {
  await form.open(app);
  return textIn(form);
}
const sent = ({ route }: Form) => app.site.sent(route);

describe.each(Object.entries(forms))('%s', (_name, form) => {
  test('keeps what was written', async () => {
    await start();
    await form.open(app);
    await write(form);
    await leave(form);
    expect(await reopen(form)).toContain(MINE);

    // The site's new menu takes all screens away.
    const { menu } = app.store.getState().menuSettings;
    await act(async () => void app.store.dispatch(menuSettingsLoadingSuccess({ ...menu, more: [] })));
    await waitFor(() => screen.getAllByLabelText('Forums'));
    expect(await reopen(form)).toContain(MINE);

    await act(async () => void app.store.dispatch(logoutSuccess()));
    await screen.findByPlaceholderText('Username or email');
    await app.logIn();
    await waitFor(() => screen.getAllByLabelText('Forums'));
    expect(await reopen(form)).toContain(MINE);

    if (!form.cancel) return;
    await press(form.cancel);
    expect(await reopen(form)).not.toContain(MINE);
  });

  test('tells a refusal once, and keeps the text, after it was left', async () => {
    const toasts = jest.spyOn(systemToast, 'showToast').mockClear();
    await start();
    await form.open(app);
    await write(form);
    app.site.fail(form.route, { status: 403, message: WHY }, 1);
    const held = app.site.hold(form.route, 1);
    await press(form.send);
    await held.arrived;
    await leave(form);
    await act(held.release);
    const tellings = () => [
      ...screen.queryAllByText(WHY),
      ...toasts.mock.calls.filter(([text]) => text === WHY),
      ...[shownAlert()].filter((alert) => alert?.title === WHY || alert?.message === WHY),
    ];
    await waitFor(() => expect(tellings()).toHaveLength(1));
    if (shownAlert()) pressAlert(shownAlert()!.buttons[0]!);
    expect(await reopen(form)).toContain(MINE);
  });

  test('sends, whatever else is under way', async () => {
    await start();
    const hanging = app.site.hold(form.route, 1);
    await form.open(app);
    await write(form, 'For ever on its way');
    await press(form.send);
    await hanging.arrived;
    await leave(form);
    await form.open(app);
    await write(form);
    await press(form.send);
    await waitFor(() => expect(sent(form)).toHaveLength(2));
    expect(JSON.stringify(sent(form)[1]!.body)).toContain(MINE);
    await act(hanging.release);
  });

  if (form.photos)
    test('keeps finished uploads, and names the others', async () => {
      const upload = 'POST tessarine/v1/media/upload/';
      const [first, more = first] = form.photos!;
      const addPhoto = async (button: string, name: string, until?: Promise<unknown>) => {
        playPhone.willPick([await picked(name)], until);
        await press(button);
        await waitForAlert();
        await answer('Gallery');
      };
      await start();
      await form.open(app);
      await write(form);
      const before = screen.queryAllByLabelText('Remove photo').length;
      await addPhoto(first!, 'done.png');
      await waitFor(() => expect(screen.getAllByLabelText('Remove photo')).toHaveLength(before + 1));
      const held = app.site.hold(upload, 1);
      await addPhoto(more!, 'late.png');
      await held.arrived;
      await addPhoto(more!, 'big.png', new Promise(() => {}));
      await leave(form);
      await form.open(app);
      expect((await waitForAlert()).message).toContain('2 Photos');
      pressAlert('OK');
      expect(await screen.findAllByLabelText('Remove photo')).toHaveLength(before + 1);
    });

  const { elsewhere } = form;
  if (elsewhere)
    test('asks for the present record, and sends it with the own changes', async () => {
      await start();
      elsewhere.rewrite?.(app, 'Newer');
      expect(await reopen(form)).toContain(elsewhere.rewrite ? 'Newer' : '');
      await write(form);
      elsewhere.rewrite?.(app, 'Newest');
      const present = elsewhere.change(app);
      await act(async () => playPhone.setAppState('background'));
      await act(async () => playPhone.setAppState('active'));
      await elsewhere.arrives?.();
      // Both have changed the text.
      if (elsewhere.rewrite) await waitForAlert().then(() => answer('My version'));
      await press(form.send);
      await waitFor(() => expect(sent(form)).toHaveLength(1));
      expect(sent(form)[0]!.body).toMatchObject(present);
      expect(JSON.stringify(sent(form)[0]!.body)).toContain(MINE);
    });
});
