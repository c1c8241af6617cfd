/*
 * Drives the typing hook through a real store and rich text context on fake time, and reads the
 * signals off the action types that the app has recorded. The steps build on one another: each
 * `slice` skips the signals that earlier steps have accounted for.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { RichTextProvider, useSetText } from '@/content/editor/context';
import { useTypingSignals } from './useTypingSignals';

const app = setUpApp();
afterEach(() => jest.useRealTimers());

test('fast typing sends few signals, and an emptied or left editor ends them', async () => {
  await app.launch();
  jest.useFakeTimers();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={app.store}>
      <RichTextProvider>{children}</RichTextProvider>
    </Provider>
  );
  // Both hooks share one provider, so what `setText` writes reaches the context that
  // `useTypingSignals` listens to.
  const { result, unmount } = await renderHook(
    () => {
      useTypingSignals(1);
      return useSetText();
    },
    { wrapper },
  );
  const write = (text: string, pause: number) =>
    act(async () => {
      result.current.setText(text);
      jest.advanceTimersByTime(pause);
    });
  // Keeps the word between the fixed parts, as `STARTED`; other action types give an empty list,
  // which `flatMap` drops.
  const signals = () => app.types.flatMap((type) => /^TYPING_(\w+)_ON_THREAD$/.exec(type)?.[1] ?? []);

  await write('<p>a</p>', 1100);
  expect(signals()).toEqual([]);
  // Up to 9.1 s: signals are due at 1.2 s and 6 s.
  for (let key = 0; key < 40; key++) await write(`<p>${key}</p>`, 200);
  expect(signals()).toEqual(['STARTED', 'STARTED']);
  await write('<p><br></p>', 20_000);
  expect(signals().slice(2)).toEqual(['ENDED']);
  await write('<p>b</p>', 100);
  // The signal for "b" was still waiting after 0.1 s. Unmounting drops it, and the cleanup sends
  // the one `ENDED`.
  await unmount();
  jest.advanceTimersByTime(20_000);
  expect(signals().slice(3)).toEqual(['ENDED']);
});
