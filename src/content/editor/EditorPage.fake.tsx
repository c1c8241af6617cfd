/*
 * Plays the part of the web page without a web view: a plain HTML string is the whole document.
 * Commands reach it through `page.send`, change or read the string, and answer or report through
 * the connection. React state mirrors the string for the text field, and typing there ends in the
 * same `setText` and `setFocus` as the commands do.
 */
import { useEffect, useState } from 'react';
import { DeviceEventEmitter, TextInput } from 'react-native';
import type { EditorConnection, Page } from './connection';
import type { EditorPageProps } from './EditorPage';
import type { Commands, PageEvent } from './protocol';

const MENTION = /<a class="bp-suggestions-mention".*?<\/a>/.source;
/** One position of the text: a mention, the end of a line, or a character. Other tags take none. */
const UNIT = new RegExp(`(${MENTION}|</(?:p|div)><(?:p|div)>)|<[^>]*>|(&\\w+;|[^])`, 'g');

/**
 * The ampersand goes first. Replaced last, it would escape the new entities too, and "<" would end
 * as "&amp;lt;".
 */
const escape = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');
/**
 * An empty line keeps a <br>: "a", a line break and nothing more give <p>a</p><p><br></p>.
 */
const toHtml = (typed: string) =>
  typed
    .split('\n')
    .map((line) => `<p>${escape(line) || '<br>'}</p>`)
    .join('');

function createFake(connection: EditorConnection, redraw: (shown: { html: string; placeholder: string }) => void) {
  const shown = { html: '', placeholder: '' };
  let isFocused = false;
  // `page` is declared further down, which works because nothing calls this before `createFake`
  // has returned.
  const tell = (event: PageEvent) => connection.receive(event, page);

  // In <p>ab</p><p>c</p> the units are a, b, the paragraph break and c. Tags that match neither
  // group drop out.
  const units = () => [...shown.html.matchAll(UNIT)].filter(([, whole, character]) => whole ?? character);
  // An index past the last unit means the end of the text, before the last closing tag and a <br>
  // in front of it.
  const offsetOf = (index: number) => units()[index]?.index ?? shown.html.replace(/(<br>)?<\/\w+>$/, '').length;
  // The object is changed in place, so the next command reads the new HTML at once. React gets a
  // copy, as it would skip a redraw for the same object.
  const show = (change: Partial<typeof shown>) => redraw({ ...Object.assign(shown, change) });

  function setText(html: string) {
    show({ html: html || toHtml('') });
    tell({ type: 'event', name: 'html-change', data: { html: shown.html } });
  }
  // Both offsets are counted in the old HTML. In <p>ab</p><p>c</p>, splice(1, 2) cuts from 4 to 12
  // and leaves <p>ac</p>: b and the break are gone.
  const splice = (index: number, length: number, html = '') =>
    setText(shown.html.slice(0, offsetOf(index)) + html + shown.html.slice(offsetOf(index + length)));

  /** The keyboard comes and goes with the focus. */
  function setFocus(next: boolean) {
    if (next === isFocused) return;
    isFocused = next;
    tell({ type: 'event', name: next ? 'focus' : 'blur', data: null });
    const endCoordinates = { screenX: 0, screenY: 500, width: 390, height: next ? 300 : 0 };
    for (const when of ['Will', 'Did']) {
      DeviceEventEmitter.emit(`keyboard${when}${next ? 'Show' : 'Hide'}`, { endCoordinates });
    }
  }

  const commands: Partial<Commands> = {
    // Unlike `setText`, the first text is shown without an html-change event.
    start: (html) => show({ html: html || toHtml('') }),
    setLook: ({ placeholder }) => show({ placeholder }),
    setText,
    focus: () => setFocus(true),
    blur: () => setFocus(false),
    insertText: (index, text) => splice(index, 0, escape(text)),
    insertEmbed: (index, _type, { value }) =>
      splice(
        index,
        0,
        `<a class="bp-suggestions-mention" data-value="${value}" data-denotation-char="@">@${value}</a>`,
      ),
    deleteText: splice,
    hasFocus: () => isFocused,
    getHtml: () => shown.html,
    getSelection: () => (isFocused ? { index: units().length, length: 0 } : null),
    getContents: (index, length) =>
      units()
        .slice(index, index + length)
        .map(([, whole, character]) => {
          const value = /data-value="([^"]*)"/.exec(whole ?? '')?.[1];
          return { insert: character ?? (value ? { mention: { value, denotationChar: '@' } } : {}), attributes: {} };
        }),
    getBounds: () => ({ top: 0, bottom: 22, left: 0, right: 0 }),
  };
  const page: Page = {
    takeFocus() {},
    send({ command, args, key }) {
      const run = commands[command];
      // A command that is not in the list does nothing, but a request with a key is still
      // answered, with undefined.
      const value: unknown = run && Reflect.apply(run, undefined, args);
      if (key !== undefined) connection.receive({ type: 'answer', key, value }, page);
    },
  };
  return { page, setText, setFocus };
}

/**
 * The editor's page in tests: a text field, found by the editor's placeholder, whose `value` is the editor's HTML.
 * `changeText` focuses it and replaces the text; what begins with "<" is taken as HTML. The cursor is always at the end.
 */
export function EditorPage({ connection }: EditorPageProps) {
  const [shown, setShown] = useState({ html: '', placeholder: '' });
  const [fake] = useState(() => createFake(connection, setShown));
  useEffect(() => {
    connection.receive({ type: 'ready' }, fake.page);
    return () => fake.setFocus(false);
  }, [connection, fake]);

  return (
    <TextInput
      testID="rich-text-editor"
      placeholder={shown.placeholder}
      value={shown.html}
      onFocus={() => fake.setFocus(true)}
      onBlur={() => fake.setFocus(false)}
      onChangeText={(typed) => {
        fake.setFocus(true);
        fake.setText(typed.startsWith('<') ? typed : toHtml(typed));
      }}
    />
  );
}
