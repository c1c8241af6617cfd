/*
 * Checks how texts are found, how a site's texts lie over the built-in ones, which plural form is
 * taken and when screens redraw. The language and its tables are shared by the whole module:
 * `initTranslations` replaces them, `t` and `inSentence` read them, and `initI18n` restores the
 * built-in state. A test therefore sets its texts first and looks them up afterwards. The last
 * test mounts components to see that a change of texts reaches them.
 */
import { act, render, screen } from '@testing-library/react-native';
import { memo } from 'react';
import { Text } from 'react-native';
import {
  initI18n,
  initTranslations,
  inSentence,
  staticTranslations,
  t,
  TranslationProvider,
  useTranslation,
  withTranslation,
  type WithTranslation,
} from '.';
import { builtKey } from './textKey';

// Without this, the language and texts set by one test would still be there for the next.
afterEach(() => initI18n());

/**
 * Passes complete tables, with the given texts laid over the built-in ones of that language. For a
 * language that has no built-in table, such as 'ru_RU', spreading undefined adds nothing and the
 * given texts are its whole table.
 */
const site = (language: string, texts: Record<string, string>) =>
  initTranslations(language, { ...staticTranslations, [language]: { ...staticTranslations[language], ...texts } });

describe('looking up a text', () => {
  // The columns are the test's name, the key or keys, the values and the expected text. An unknown
  // key comes back without its namespace, but a title with a colon, 'Week 1: Start', comes back
  // whole. A value that is missing leaves its placeholder visible, while one given as undefined
  // leaves a gap. 'constructor' guards against finding what objects inherit instead of a text.
  test.each([
    ['a key without a namespace', 'cancel', undefined, 'Cancel'],
    ['a key that only "common" has', 'forums:cancelSearch', undefined, 'Cancel'],
    ['a key that nobody has', 'forums:noSuchKey', undefined, 'noSuchKey'],
    ['the first known key of several', ['toasts:no_such_code', 'common:retry', 'common:ok'], undefined, 'Retry'],
    ['the last of several unknown keys', ['toasts:one', 'toasts:two'], undefined, 'two'],
    ['a title that the site wrote', 'Week 1: Start', undefined, 'Week 1: Start'],
    ['a value', 'common:searching_for', { search: '<Mia & Tom>' }, 'Searching for <Mia & Tom>'],
    ['no value for a placeholder', 'common:searching_for', { other: 1 }, 'Searching for {{ search }}'],
    ['an empty value', 'common:searching_for', { search: undefined }, 'Searching for '],
    ['a count of 1', 'forums:replies', { count: 1 }, '1 Reply'],
    ['a count of 0', 'forums:replies', { count: 0 }, '0 Replies'],
    ['a count given as text', 'forums:replies', { count: '2' }, '2 Reply'],
    ['a name that every object has', 'toasts:constructor', undefined, 'constructor'],
  ])('%s', (_, key, values, text) => {
    // The table holds plain strings, so each passes through `builtKey` on its way to `t`, alone or
    // as part of a list.
    expect(t(typeof key === 'string' ? builtKey(key) : key.map(builtKey), values)).toBe(text);
  });
});

describe('texts of the site', () => {
  test('lie over the built-in ones, which stay for all other keys', () => {
    // Three cases at once: a replaced text, an empty one, which counts as a text and doesn't fall
    // back to 'OK', and a key with a third part, which is found under its second part, `close`.
    site('en_US', { 'common.retry': 'Once more', 'common.ok': '', 'common.close.now': 'Shut' });
    expect([t(builtKey('retry')), t(builtKey('ok')), t(builtKey('close')), t(builtKey('cancel'))]).toEqual([
      'Once more',
      '',
      'Shut',
      'Cancel',
    ]);
    // Starting anew has to drop the site's texts, not just add the built-in ones again.
    initI18n();
    expect(t(builtKey('retry'))).toBe('Retry');
  });

  test('fall back from the region to the language and then to English, namespace by namespace', () => {
    // `common.title` exists in German and `forums.title` in English alone. The lookup of
    // 'forums:title' has to give 'Title', as `forums` is searched through all the languages before
    // `common` gets its turn.
    initTranslations('de_AT', {
      en_US: { 'forums.title': 'Title', 'common.title': 'Heading', 'common.back': 'Back' },
      de: { 'common.title': 'Überschrift', 'common.back': 'Zurück' },
      de_AT: { 'common.hello': 'Servus' },
    });
    expect([t(builtKey('hello')), t(builtKey('back')), t('forums:title')]).toEqual(['Servus', 'Zurück', 'Title']);

    // An ending after the region, as in 'de_DE_formal', is dropped to reach 'de_DE'.
    initTranslations('de_DE_formal', { en_US: { 'common.back': 'Back' }, de_DE: { 'common.back': 'Zurück' } });
    expect(t(builtKey('back'))).toBe('Zurück');
  });

  test('write a noun within a sentence as the language does', () => {
    // `inSentence` depends on the language in force, so it has to be called right after each
    // switch. English lowers the first letter, German keeps the capital of a noun.
    const words = ['en_US', 'de_AT'].map((language) => {
      initTranslations(language);
      return inSentence('Lektion');
    });
    expect(words).toEqual(['lektion', 'Lektion']);
  });

  test('take the plural rule of the language that has the text', () => {
    // Numbered endings are the forms of a language with more than two. In Russian, 1 and 21 take
    // form 0, 3 takes form 1, and 12 and 25 take form 2.
    const replies = { 'forums.replies_0': '{{count}} ответ', 'forums.replies_1': '{{count}} ответа' };
    site('ru_RU', { ...replies, 'forums.replies_2': '{{count}} ответов' });
    expect([1, 3, 12, 21, 25].map((count) => t('forums:replies', { count }))).toEqual([
      '1 ответ',
      '3 ответа',
      '12 ответов',
      '21 ответ',
      '25 ответов',
    ]);
    // The site sent no Russian text for this key, so the English one is used with the English
    // rule. The Russian rule would treat 21 like 1 and give '21 Discussion'.
    expect(t('forums:topics', { count: 21 })).toBe('21 Discussions');

    // French counts 0 as singular, where English takes the plural.
    site('fr_FR', { 'forums.replies': '{{count}} réponse', 'forums.replies_plural': '{{count}} réponses' });
    expect([0, 2].map((count) => t('forums:replies', { count }))).toEqual(['0 réponse', '2 réponses']);

    // Its translators know only the forms that the app itself has.
    site('pl_PL', { 'forums.replies': '{{count}} odpowiedź', 'forums.replies_plural': '{{count}} odpowiedzi' });
    // Polish has a form of its own for 5, but as no numbered key exists, the plural text has to
    // serve.
    expect([1, 5].map((count) => t('forums:replies', { count }))).toEqual(['1 odpowiedź', '5 odpowiedzi']);

    // Japanese has one form for every count, so the bare key has to work for 2 and the key ending
    // in `_0` for 1.
    site('ja', { 'forums.replies': '返信{{count}}件', 'forums.topics_0': 'トピック{{count}}件' });
    expect([t('forums:replies', { count: 2 }), t('forums:topics', { count: 1 })]).toEqual(['返信2件', 'トピック1件']);
  });

  test('that are broken leave the present ones in place', () => {
    site('en_US', { 'common.retry': 'Once more' });
    // The English table is sound and the German one isn't. If the tables were taken over one by
    // one, 'Never' would already be in place when the error is thrown.
    const broken = { en_US: { 'common.retry': 'Never' }, de_DE: null } as never;
    expect(() => initTranslations('en_US', broken)).toThrow('null');
    // A missing language has to be refused too, before anything is replaced.
    expect(() => initTranslations(null as never)).toThrow('null');
    expect(t(builtKey('retry'))).toBe('Once more');
  });

  test('can’t reach into the objects of the app', () => {
    // Splitting this key at its dot and writing along the parts would set a property on the
    // prototype that all plain objects share. The fresh object below would then show it.
    site('en_US', { '__proto__.polluted': 'yes' });
    expect(({} as Record<string, unknown>).polluted).toBeUndefined();
  });
});

test('a text that the app has added has its German in src/i18n/de', () => {
  const { en_US: english, de_DE: german } = staticTranslations;
  // Counts one way only: English keys that German lacks. A key that exists in German alone isn't
  // noticed here.
  const untranslated = Object.keys(english!).filter((key) => !(key in german!));
  // Sites know these, and send them in their own language. No site knows a text that is added to the app.
  expect(untranslated.length).toBe(1315);
});

test('screens draw their texts anew when these change, memoised ones too', async () => {
  // Counts how often Row is drawn, which its output alone can't show when the texts stay the same.
  const drawn = jest.fn();
  // Row has no props, so memo keeps it from being drawn again along with its parent. New texts can
  // reach it only through `useTranslation`.
  const Row = memo(function Row() {
    drawn();
    const { t: translate } = useTranslation('forums');
    return <Text>{translate(builtKey('replies'), { count: 2 })}</Text>;
  });
  // Here memo sits inside the wrapper and `label` stays the same, so the button is drawn again
  // only if the wrapper hands it a changed prop, such as a new `t`.
  const Button = withTranslation()(
    memo(({ t: translate, label }: WithTranslation & { label: string }) => <Text>{translate(builtKey(label))}</Text>),
  );
  await render(
    <TranslationProvider>
      <Row />
      <Button label="retry" />
    </TranslationProvider>,
  );
  // Reads the children of every text that isn't empty, in the order on the screen: Row first, then
  // Button.
  const shown = () => screen.getAllByText(/./).map((text) => text.props.children);
  expect(shown()).toEqual(['2 Replies', 'Retry']);

  // Builds new table objects at each call, though with equal contents, which the second call below
  // relies on.
  const change = () => site('en_US', { 'forums.replies_plural': '{{count}} answers', 'common.retry': 'Once more' });
  await act(change);
  expect(shown()).toEqual(['2 answers', 'Once more']);

  // Clears the calls from the first drawing and the first change. The same texts are then set once
  // more, and as no text differs, Row must not be drawn again.
  drawn.mockClear();
  await act(change);
  expect(drawn).not.toHaveBeenCalled();
});
