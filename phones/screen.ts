import assert from 'node:assert/strict';
import { openPage } from '../src/platform/webView/page.fake.ts';
import { isInput, isParagraph, textOf, type View } from './native/view.ts';
import type { Phone } from './phone.ts';

type Words = string | RegExp;

const matches = (text: string | undefined, words: Words) =>
  text !== undefined && (typeof words === 'string' ? text.trim() === words : words.test(text));

/** What a screen reader says of a view, or what stands in it. */
const nameOf = (view: View): string | undefined =>
  view.props['accessibilityLabel'] ?? view.props['aria-label'] ?? (isParagraph(view) ? textOf(view) : undefined);

const hasWords = (text?: string) => /[\p{L}\p{N}]/u.test(text ?? '');

/** Uses a phone as a person does, who waits for each touch to take effect. Screens beneath stay in the tree, so the last match is the one on top. */
export function useScreen(phone: Phone) {
  const { views } = phone;
  /** Without those that are icons. */
  const texts = () => views.shown().filter(isParagraph).map(textOf).filter(hasWords);

  /** Looks again whenever something is drawn, until there is what it looks for. */
  async function until<Found>(what: string, look: () => Found | undefined | false) {
    for (;;) {
      assert.ok(phone.faults.length === 0, `The app ${phone.faults.join('\n')}`);
      const found = look();
      if (found) return found;
      await phone.whenChanged(() => `Waited for ${what}. On the screen: … ${texts().slice(-50).join(' | ')}`);
    }
  }

  const find = (words: Words) => views.shown().findLast((view) => matches(nameOf(view), words));
  const gone = (words: Words) => until(`${words} to go`, () => !find(words));
  const see = (words: Words) => until(String(words), () => find(words));

  async function press(words: Words) {
    const touched = await until(`${words} to press`, () => {
      const wanted = find(words);
      return wanted && views.touchedAt(wanted);
    });
    const touch = { identifier: 0, target: touched.tag, pageX: 9, pageY: 9, locationX: 9, locationY: 9, timestamp: 0 };
    const send = (event: string, touches: object[]) =>
      views.send(touched, event, { ...touch, touches, targetTouches: touches, changedTouches: [touch] });
    send('topTouchStart', [touch]);
    send('topTouchEnd', []);
    await phone.rest();
  }

  /** As Android's screen reader does, which needs no touch for it. */
  async function pressUntouched(words: Words) {
    views.send(await until(`${words} to press`, () => find(words)), 'topClick');
    await phone.rest();
  }

  /** Where a screen reader stops and has nothing to say. Android's also stops at whatever can be pressed. */
  function findNameless() {
    const isStop = ({ props }: View) =>
      props['importantForAccessibility'] !== 'no' &&
      props['role'] !== 'progressbar' &&
      (props['accessible'] === true || (phone.os === 'android' && props['focusable'] === true));
    return views
      .shown()
      .filter((view) => isStop(view) && !isParagraph(view) && !isInput(view))
      .filter((view) => !views.shownIn(view).some((one) => hasWords(nameOf(one)) || isInput(one)));
  }

  /** What a screen reader says in the place of texts, or besides them. */
  const names = () => views.shown().flatMap(({ props }) => props['accessibilityLabel'] ?? []) as string[];

  async function type(placeholder: string, text: string) {
    const field = await until(`the field ${placeholder}`, () =>
      views.shown().findLast((view) => isInput(view) && view.props['placeholder'] === placeholder),
    );
    views.send(field, 'topFocus');
    views.send(field, 'topChange', { text, eventCount: 1 });
    await phone.rest();
  }

  /** Types into the rich-text editor, whose page would run in a web view. */
  async function write(text: string) {
    const page = await until('the editor', () => views.shown().findLast(({ name }) => name === 'RNCWebView'));
    const message = { type: 'event', name: 'html-change', data: { html: `<p>${text}</p>` } };
    // The native view has another name for its source.
    const shown = { ...page.props, source: page.props['newSource'] };
    openPage(shown, (data) => views.send(page, 'topMessage', { data })).say(JSON.stringify(message));
    await phone.rest();
  }

  /** Takes the day after the one in a date field, which on iOS is the phone's own view. */
  async function pickNextDay(field: string) {
    if (phone.os === 'android') return press(new RegExp(`^${field}, `));
    const picker = await until('the date picker', () =>
      views.shown().find((view) => view.name === 'RNDateTimePicker' && nameOf(view) === field),
    );
    views.send(picker, 'topChange', { timestamp: picker.props['date'] + 24 * 60 * 60 * 1000 });
    await phone.rest();
  }

  /** Android has a button for it. On iOS people press the one in the header. */
  async function goBack() {
    if (phone.os === 'ios') return press('Back');
    phone.emit('hardwareBackPress', null);
    return phone.rest();
  }

  return {
    texts,
    until,
    find,
    findNameless,
    names,
    see,
    gone,
    press,
    pressUntouched,
    type,
    write,
    pickNextDay,
    goBack,
  };
}

export type Screen = ReturnType<typeof useScreen>;
