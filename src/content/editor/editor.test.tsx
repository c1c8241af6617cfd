/*
 * Checks the editor from two sides: the connection alone, with a fake page that records what it is
 * sent, and the editor drawn together with its toolbar. The tests of the connection play the page
 * themselves and hand in its ready, event and answer messages in turn. Those that draw components
 * go through `show` and act on the handle it returns.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { createRef } from 'react';
import { DeviceEventEmitter } from 'react-native';
import { dismissKeyboard } from '@/platform/keyboard';
import { playPhone } from '@/platform/testing';
import { connectEditor, type EditorHandle } from './connection';
import { RichTextProvider } from './context';
import { isEmptyHtml } from './html';
import type { Request } from './protocol';
import { RichTextEditor, type RichTextEditorProps } from './RichTextEditor';
import { RichTextToolbar } from './RichTextToolbar';

/**
 * Both components share one ref: the editor fills it and the toolbar finds the editor by it.
 */
async function show(props: RichTextEditorProps = {}) {
  const ref = createRef<EditorHandle>();
  await render(
    <RichTextProvider>
      <RichTextEditor textInputRef={ref} placeholder="What's new?" {...props} />
      <RichTextToolbar textInputRef={ref} visible />
    </RichTextProvider>,
  );
  return { editor: ref.current!, field: screen.getByPlaceholderText('What`s new?') };
}

afterEach(() => jest.useRealTimers());

test('isEmptyHtml is true for text outside tags', () => {
  // The tag cut off in `a <b` is removed up to the end, which leaves `a ` with its 2 characters; a
  // lone space counts as text too.
  expect(['', '<p><br></p>', '<p> </p>', 'a <b'].map((html) => isEmptyHtml(html))).toEqual([false, false, true, true]);
});

test('a page that the phone threw away gets its text back and answers what was asked', async () => {
  const connection = connectEditor('<p>old</p>');
  const sent: Request[] = [];
  const page = { takeFocus() {}, send: (request: Request) => void sent.push(request) };
  expect(await connection.handle.getHtml()).toBe('<p>old</p>');

  connection.receive({ type: 'ready' }, page);
  connection.receive({ type: 'event', name: 'html-change', data: { html: '<p>new</p>' } }, page);
  const asked = connection.handle.getHtml();
  connection.disconnect();
  // Drops what the first load was sent, so that the checks below see just the second.
  sent.length = 0;
  connection.receive({ type: 'ready' }, page);

  expect(sent).toContainEqual({ command: 'start', args: ['<p>new</p>'] });
  // After a reload the setup comes first, enable and start, and unanswered requests follow. The
  // last one is thus the repeated `getHtml`, still under its old key.
  connection.receive({ type: 'answer', key: sent.at(-1)!.key!, value: '<p>new</p>' }, page);
  expect(await asked).toBe('<p>new</p>');
});

test('it takes the focus after a second, and gives it up with the keyboard and in the background', async () => {
  jest.useFakeTimers();
  const { editor } = await show({ autoFocus: true });
  const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  await wait(999);
  expect(editor.isFocused()).toBe(false);
  await wait(1);
  expect(editor.isFocused()).toBe(true);

  await act(async () => playPhone.setAppState('background'));
  expect(editor.isFocused()).toBe(false);
  await act(async () => playPhone.setAppState('active'));
  await wait(1000);
  expect(editor.isFocused()).toBe(true);
  await act(async () => dismissKeyboard());
  expect(editor.isFocused()).toBe(false);

  await act(async () => editor.focus());
  // A hidden keyboard takes the focus after 300 ms, not at once as `dismissKeyboard` does above.
  for (const name of ['keyboardWillHide', 'keyboardDidHide']) DeviceEventEmitter.emit(name, {});
  await wait(300);
  expect(editor.isFocused()).toBe(false);
});

test('it leaves the keyboard to a sheet that was opened before its page had loaded', () => {
  const { handle, ...connection } = connectEditor('');
  const sent: string[] = [];
  const page = { takeFocus: () => void sent.push('taken'), send: ({ command }: Request) => void sent.push(command) };
  let isCovered = false;
  connection.setCovered(() => isCovered);
  handle.focus();
  isCovered = true;
  // The waiting focus is dropped here, because the cover is asked about when the page gets ready
  // and not when `focus` was called.
  connection.receive({ type: 'ready' }, page);
  handle.focusIfInView();
  expect(sent).toEqual(['enable', 'start']);
  // As when the sheet closes.
  handle.focus();
  // `taken` comes first: the view takes the keyboard before the page is told to focus.
  expect(sent.slice(2)).toEqual(['taken', 'focus']);
});

test('deleting the last character resets the keyboard once, and typing never', async () => {
  const { editor, field } = await show();
  const reset = jest.spyOn(editor, 'resetKeyboard');
  for (const text of ['a', 'ab', 'a', '', '\n']) await fireEvent.changeText(field, text);
  expect(reset).toHaveBeenCalledTimes(1);
});

test.each([
  ['a.org', 'http://a.org'],
  ['https://a.org', 'https://a.org'],
  ['javascript:alert(1)', 'http://javascript:alert(1)'],
])(
  'the link dialog focuses the editor first, makes %s into %s, and leaves the cursor behind it',
  async (typed, link) => {
    const { editor } = await show({ initialHtml: '<p>See </p>' });
    const insert = jest.spyOn(editor, 'insertText');
    const select = jest.spyOn(editor, 'setSelection');
    await fireEvent.press(screen.getByLabelText('Link'));
    // The dialog opens after the page has told its selection, and 500 ms later still if the editor
    // lacked the focus, hence the waiting query.
    await fireEvent.changeText(await screen.findByPlaceholderText('Enter title'), 'this');
    await fireEvent.changeText(screen.getByPlaceholderText('Enter URL'), typed);
    await fireEvent.press(screen.getByText('Ok'));
    // `See ` fills the indices 0 to 3, so `this` goes in at 4 and the cursor lands at 4 + 4 = 8.
    await waitFor(() => expect(insert).toHaveBeenCalledWith(4, 'this', { link }));
    await waitFor(() => expect(select).toHaveBeenCalledWith(8, 0));
  },
);
