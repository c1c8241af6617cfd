import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { restoreDrafts } from '@/content/composer/drafts';
import { picked } from '@/content/composer/testing';
import { getNavigationService } from '@/navigation';
import { menuSettingsLoadingSuccess } from '@/navigation/menuSettings';
import { playPhone, pressAlert, shownAlert, waitForAlert } from '@/platform/testing';
import * as systemToast from '@/platform/toast';
import { logoutSuccess } from '@/auth/session/logout';
import { AppStorage } from '@/store/persistence/storage';
import { setUpApp } from '../testing';
import { setUpOpening } from '../testing/openApp';
import { aMomentLater, answer } from '../testing/person';

export type App = ReturnType<typeof setUpApp>;

export interface Form {
  /** Opens the form as a person finds it, each time anew. */
  open: (app: App) => Promise<unknown>;
  /** Opens the same form for another record, as when a notification has led there. */
  openOther?: (app: App) => Promise<unknown>;
  /** The placeholder or the label of the field in which is written. */
  field: string | RegExp;
  /** It takes nothing but an address. */
  isEmail?: boolean;
  /** What is left in it isn't there again, or only what was sent and refused. */
  forgets?: 'all' | 'unless refused';
  /** Of an edit: a switch or a box beside the text. */
  tick?: string;
  /** Fills in what the site asks for besides. */
  fill?: (app: App) => Promise<unknown>;
  /** The button that sends. */
  send: string | RegExp;
  /** The request that it makes. */
  route: string;
  /** What a refusal is told as, unless by the site's reason. */
  refusal?: RegExp;
  isForGuests?: boolean;
  /** It doesn't wait for the site's answer. */
  closesAtOnce?: boolean;
  /** How it is left unsent, unless by a step back. */
  leave?: () => Promise<unknown>;
  /** Its request is cancelled then. */
  endsWhenLeft?: boolean;
  /** The button that throws away what was written, if there is one. */
  cancel?: string;
  /** Takes photos: the button for the first one, and the one for more where that is another. */
  photos?: string[];
  /** Of an edit: what somebody else does to the same record meanwhile. */
  elsewhere?: {
    /** Writes another text into the field that the member changes as well. */
    rewrite?: (app: App, text: string) => void;
    /** The site's own record, where a composer edits it. */
    recordIn?: (app: App) => object;
    /** Changes something else in the record, and gives what the site should then be sent. */
    change: (app: App) => object;
  };
}

const app = setUpApp();
const start = setUpOpening(app);
const WHY = 'The gate is locked.';
const MINE = 'Halfway';
const LATER = 'Further';

// A site may get the port of an earlier test's, whose drafts would be there again.
beforeEach(restoreDrafts);
afterEach(() => void jest.restoreAllMocks());

/** Covered screens stay, before the one in view. */
const fieldOf = ({ field }: Form): { props: any } | undefined =>
  screen.queryAllByPlaceholderText(field).at(-1) ?? screen.queryAllByLabelText(field)[0];
const find = (form: Form) =>
  waitFor(() => {
    const field = fieldOf(form);
    if (!field) throw new Error(`No field ${String(form.field)}`);
    return field;
  });
const textIn = async (form: Form) => {
  const { value, defaultValue } = (await find(form)).props;
  return String(value ?? defaultValue ?? '');
};

const change = async (form: Form, text: string) =>
  fireEvent.changeText((await find(form)) as any, form.isEmail ? `${text}@example.com` : text);
async function write(form: Form, text = MINE) {
  await form.fill?.(app);
  await change(form, text);
}
async function press(name: string | RegExp) {
  const button = () => screen.getAllByRole('button', { name }).at(-1)!;
  // An edit waits for the site's record.
  await waitFor(() => expect(button()).toBeEnabled());
  aMomentLater();
  await fireEvent.press(button());
}
async function leave(form: Form) {
  // Some close as soon as they are sent.
  if (fieldOf(form)) await (form.leave?.() ?? act(async () => getNavigationService().getNavigator()?.goBack()));
  // A screen is out of sight a moment before it is gone, which ends its request.
  const rest = () => screen.queryAllByPlaceholderText(form.field, { includeHiddenElements: true });
  await waitFor(() => expect([fieldOf(form), ...rest()]).toEqual([undefined]));
}
async function reopen(form: Form) {
  // What lies over all screens outlasts them.
  if (!fieldOf(form)) await form.open(app);
  return textIn(form);
}
const home = () => screen.queryByPlaceholderText('Username or email') ?? screen.getAllByLabelText('Forums');
const begin = ({ isForGuests }: Form) => start(isForGuests ? null : undefined);
/** The site's new menu takes all screens away. */
async function closeAll(form: Form) {
  const { menu } = app.store.getState().menuSettings;
  await act(async () => void app.store.dispatch(menuSettingsLoadingSuccess({ ...menu, more: [] })));
  await waitFor(() => fieldOf(form) ?? home());
}
const sent = ({ route }: Form) => app.site.sent(route);

function testForm(_name: string, form: Form) {
  if (form.forgets)
    test('starts as the site has it', async () => {
      await begin(form);
      await form.open(app);
      const start = await textIn(form);
      await write(form);
      await leave(form);
      expect(await reopen(form)).toBe(start);
    });

  if (form.tick)
    test('keeps the text, but no tick beside it', async () => {
      const box = () => screen.findByLabelText(form.tick!);
      const isTicked = async () => {
        // The two phones' switches name their state differently.
        const { value, on, accessibilityState } = (await box()).props;
        return value ?? on ?? accessibilityState.checked;
      };
      await begin(form);
      await form.open(app);
      await write(form);
      const start = await isTicked();
      await fireEvent.press(await box());
      await fireEvent(await box(), 'valueChange', !start);
      expect(await isTicked()).toBe(!start);
      await leave(form);
      expect(await reopen(form)).toContain(MINE);
      expect(await isTicked()).toBe(start);
    });

  if (!form.forgets)
    test('keeps what was written', async () => {
      await begin(form);
      await form.open(app);
      await write(form);
      await leave(form);
      expect(await reopen(form)).toContain(MINE);

      await closeAll(form);
      expect(await reopen(form)).toContain(MINE);
      await act(async () => void app.store.dispatch(logoutSuccess()));
      await screen.findByPlaceholderText('Username or email');
      await app.logIn();
      await waitFor(() => screen.getAllByLabelText('Forums'));
      expect(await reopen(form)).toContain(MINE);

      // The phone ends the app behind others: the next start finds what was stored by then.
      await change(form, LATER);
      await act(async () => playPhone.setAppState('background'));
      const stored = await AppStorage.getItem('drafts');
      await act(async () => playPhone.setAppState('active'));
      await leave(form);
      await AppStorage.setItem('drafts', stored!);
      await restoreDrafts();
      expect(await reopen(form)).toContain(LATER);

      if (!form.cancel) return;
      await press(form.cancel);
      await waitFor(() => expect(fieldOf(form)).toBeUndefined());
      expect(await reopen(form)).not.toContain(LATER);
    });

  const { openOther } = form;
  if (openOther)
    test('belongs to the record for which it was opened', async () => {
      await begin(form);
      const closeBoth = async () => {
        await act(async () => getNavigationService().dispatch(StackActions.popToTop()));
        await waitFor(() => expect(fieldOf(form)).toBeUndefined());
      };
      const ways = [form.open, openOther];
      for (const text of [MINE, LATER]) {
        await ways[0]!(app);
        await change(form, text);
        await ways[1]!(app);
        expect(await textIn(form)).not.toContain(text);
        await closeBoth();
        await ways[0]!(app);
        expect(await textIn(form)).toContain(text);
        await closeBoth();
        ways.reverse();
      }
    });

  test('tells a refusal once, and keeps the text, after it was left', async () => {
    const toasts = jest.spyOn(systemToast, 'showToast').mockClear();
    await begin(form);
    await form.open(app);
    await write(form);
    app.site.fail(form.route, { status: 403, message: WHY }, 1);
    const held = app.site.hold(form.route, 1);
    await press(form.send);
    await held.arrived;
    await leave(form);
    await act(held.release);
    const { refusal = WHY } = form;
    const tellings = () => [
      ...screen.queryAllByText(refusal),
      ...toasts.mock.calls.filter(([text]) => text.match(refusal)),
      ...[shownAlert()].filter((alert) => alert?.title?.match(refusal) || alert?.message?.match(refusal)),
    ];
    await waitFor(() => expect(tellings()).toHaveLength(form.endsWhenLeft ? 0 : 1));
    if (shownAlert()) pressAlert(shownAlert()!.buttons[0]!);
    if (form.forgets === 'all') expect(await reopen(form)).not.toContain(MINE);
    else expect(await reopen(form)).toContain(MINE);
  });

  test('sends, whatever else is under way', async () => {
    await begin(form);
    const hanging = app.site.hold(form.route, 1);
    await form.open(app);
    await write(form, 'Forever');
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

  if (!form.elsewhere?.rewrite && !form.isForGuests)
    test('is empty again when the site has all of it', async () => {
      await begin(form);
      await form.open(app);
      const empty = await textIn(form);
      await write(form);
      const held = app.site.hold(form.route, 1);
      await press(form.send);
      await held.arrived;
      await act(held.release);
      await closeAll(form);
      expect(await reopen(form)).toBe(empty);
    });

  if (!form.closesAtOnce && form.forgets !== 'all')
    test('keeps what was written after it was sent', async () => {
      await begin(form);
      await form.open(app);
      await write(form);
      const held = app.site.hold(form.route, 1);
      await press(form.send);
      await held.arrived;
      await change(form, LATER);
      await leave(form);
      await act(held.release);
      expect(await reopen(form)).toContain(LATER);
      // Nobody is asked about their own text.
      expect(shownAlert()?.title).not.toBe('Changed in the meantime');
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
      await begin(form);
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
  if (elsewhere?.rewrite)
    test('starts with what is still being saved', async () => {
      await begin(form);
      await form.open(app);
      await write(form);
      const held = app.site.hold(form.route, 1);
      await press(form.send);
      await held.arrived;
      await leave(form);
      const isThere = async () => expect(await textIn(form)).toMatch(new RegExp(MINE, 'i'));
      await reopen(form);
      if (form.forgets !== 'all') await isThere();
      const askedAgain = app.site.hold(({ method }) => method === 'GET');
      await act(held.release);
      await askedAgain.arrived;
      await act(askedAgain.release);
      await (form.forgets === 'all' ? waitFor(isThere) : isThere());

      // Saved, it is no change of the member's any more.
      await leave(form);
      elsewhere.rewrite!(app, 'Newest');
      await reopen(form);
      await waitFor(async () => expect(await textIn(form)).toContain('Newest'));
      expect(shownAlert()).toBeUndefined();
    });

  if (elsewhere?.recordIn)
    test.each(['a card', 'a film'])(
      'leaves text, GIF and the link of %s as they are, although its page is gone',
      async (kind) => {
        await begin(form);
        const card = { link_title: 'Frost & fog', link_description: 'Cover up.', link_image: 'https://a.org/1.png' };
        const untouched = {
          content: '<p>Beds:</p>\n<table><tr><td>\nKale</td></tr></table>\n<div>Leeks</div>',
          gif: { url: 'https://a.org/still.png', mp4: '' },
          link: {
            link_url: 'https://a.org/?b=1&c=2',
            ...(kind === 'a card' ? { ...card, link_embed: 0 } : { link_embed: 1 }),
          },
        };
        const record = Object.assign(elsewhere.recordIn!(app), untouched, { media: [] });
        app.site.fail('GET tessarine/v1/:component/link-preview', { status: 500 });
        await form.open(app);
        await change(form, await textIn(form));
        await waitFor(() => expect(screen.queryByText('Loading preview...')).toBeNull());
        await press(form.send);
        await waitFor(() => expect(sent(form)).toHaveLength(1));
        await waitFor(() => expect(fieldOf(form)).toBeUndefined());
        expect(record).toMatchObject(untouched);
      },
    );

  if (elsewhere)
    test('asks for the present record, and sends it with the own changes', async () => {
      await begin(form);
      elsewhere.rewrite?.(app, 'Newer');
      expect(await reopen(form)).toContain(elsewhere.rewrite ? 'Newer' : '');
      await write(form);
      elsewhere.rewrite?.(app, 'Newest');
      const present = elsewhere.change(app);
      await act(async () => playPhone.setAppState('background'));
      await act(async () => playPhone.setAppState('active'));
      // Both have changed the text.
      if (elsewhere.rewrite) await waitForAlert().then(() => answer('My version'));
      await press(form.send);
      await waitFor(() => expect(sent(form)).toHaveLength(1));
      expect(sent(form)[0]!.body).toMatchObject(present);
      expect(JSON.stringify(sent(form)[0]!.body)).toContain(MINE);
    });
}

/**
 * Tries every form in which somebody writes or picks something that took effort. There is a test file for each few of
 * them, so that jest can run them side by side.
 */
export const testForms = (forms: Record<string, Form>) => describe.each(Object.entries(forms))('%s', testForm);
