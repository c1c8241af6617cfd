/*
 * Drives the comment bar and the expandable editor through what a user does (focus, typing, drags,
 * taps) and compares what the screen shows or the callbacks report. The bar's tests go through
 * `showBar`, which renders the composer in plain text mode, focuses its field and hands back the
 * mock that `submitForm` calls. The editor is rendered alone, and its `onOpen` and `onClose` write
 * into one list, so that their order counts too.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import { GestureHandlerRootView, State } from 'react-native-gesture-handler';
import { playPhone } from '@/platform/testing';
import { ComposerContainer } from './ComposerContainer';
import { ExpandableEditor } from './ExpandableEditor';
import { submitForm } from './submitForm';
import { answer, picked, press, setUpComposer } from './testing';

const { app, inApp } = setUpComposer();

describe('the comment bar', () => {
  const field = () => screen.getByPlaceholderText('Write a message...');
  async function showBar() {
    const onSubmit = jest.fn();
    const bar = submitForm({ onSubmit });
    await render(
      inApp(
        <ComposerContainer docsEnabled mentionsEnabled plainText renderPage={() => null} renderKeybordOptions={bar} />,
      ),
    );
    await fireEvent(field(), 'focus');
    return onSubmit;
  }

  test('expands beyond 30 characters, and shortens the text only without the focus', async () => {
    await showBar();
    const text = 'x'.repeat(31);
    // The text has 31 characters and `slice(1)` leaves 30, so this is the longest text that
    // doesn't expand yet.
    await fireEvent.changeText(field(), text.slice(1));
    expect(screen.queryByLabelText('Collapse editor')).toBeNull();
    await fireEvent.changeText(field(), text);
    await press('Collapse editor');
    // Collapsed, the 31 characters show as the first 29 and three dots. The focus below brings the
    // whole text back, so the shortening is never written into it.
    expect(field()).toHaveDisplayValue(`${'x'.repeat(29)}...`);
    await fireEvent(field(), 'focus');
    expect(field()).toHaveDisplayValue(text);

    // Too short to expand, since what looks like a tag doesn't count.
    await fireEvent.changeText(field(), `a <${text}`);
    expect(field()).toHaveDisplayValue(`a <${text}`);
  });

  test('waits for a document, and sends its id with a mention as plain text', async () => {
    // The upload's answer is held, so that the first "Send" below surely falls into the time when
    // the document has no id yet.
    const held = app.site.hold('POST tessarine/v1/document/upload/');
    const onSubmit = await showBar();
    await fireEvent.changeText(field(), 'Hi @jona');
    await press(/@jonas/);
    playPhone.willPickDocuments([await picked('a.pdf')]);
    await press('Add document');
    await answer('Browse...');
    await held.arrived;
    await press('Send');
    await act(held.release);
    await screen.findByLabelText('Remove a.pdf');
    await press('Send');
    // Arrays must match in length here, so this also proves that the first "Send" submitted
    // nothing.
    expect(onSubmit.mock.calls).toMatchObject([[{ text: 'Hi @jonas ', tqFiles: [expect.any(Number)] }]]);
  });
});

test('the expandable editor snaps beyond 50, follows its button, and collapses when sending ends', async () => {
  const heard: string[] = [];
  const editor = (createLoading: boolean) => (
    <GestureHandlerRootView>
      <ExpandableEditor
        {...{ enable: true, minHeight: 22, maxHeight: 300, createLoading }}
        onOpen={() => heard.push('open')}
        onClose={() => heard.push('close')}
      />
    </GestureHandlerRootView>
  );
  const { rerender } = await render(editor(true));
  const drag = (translationY: number) =>
    act(async () =>
      fireGestureHandler(getByGestureTestId('expandable-editor'), [
        { state: State.ACTIVE, translationY },
        { state: State.END, translationY },
      ]),
    );
  // Upwards is negative. Exactly 50 either way does nothing, -51 opens and 51 closes, so four
  // drags leave two entries.
  for (const distance of [-50, -51, 50, 51]) await drag(distance);
  await waitFor(() => expect(heard).toEqual(['open', 'close']));
  await press('Expand editor');
  // The button added the third entry; the fourth comes from `createLoading` going from true to
  // false.
  await rerender(editor(false));
  expect(heard).toEqual(['open', 'close', 'open', 'close']);
});
