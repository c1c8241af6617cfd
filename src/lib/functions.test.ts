/*
 * Checks the helpers for timing, retries and short names. Only the first test fakes the timers and
 * puts the real ones back at its end, since the next one waits for a real delay.
 */
import { debounce, delayed, retryPromise, uuid } from './functions';

test('debounced ones wait for a pause, or lead', () => {
  jest.useFakeTimers();
  const late = jest.fn();
  const first = jest.fn();
  const [runLate, runFirst] = [debounce(late, 300), debounce(first, 300, true)];
  // Calls come at 0, 100 and 200 ms, each starting the wait anew, so the last one is due at 500.
  for (const call of [1, 2, 3]) {
    runLate(call);
    runFirst(call);
    jest.advanceTimersByTime(100);
  }
  expect(late).not.toHaveBeenCalled();
  jest.advanceTimersByTime(200);
  expect(late.mock.calls).toEqual([[3]]);
  expect(first.mock.calls).toEqual([[1]]);
  // The wait has run out, so this call leads again.
  runFirst(4);
  expect(first).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});

test('work is tried again until it succeeds or has been tried enough', async () => {
  const work = jest.fn(async (attempt: number) => {
    if (attempt < 3) throw new Error(`attempt ${attempt}`);
    return delayed(1, 'done');
  });
  await expect(retryPromise(work)).resolves.toBe('done');
  await expect(retryPromise(work, 2)).rejects.toThrow('attempt 2');
  // Three attempts of the first run and two of the second.
  expect(work).toHaveBeenCalledTimes(5);
});

test('short names have six digits and no zero', () => {
  expect(Array.from({ length: 50 }, uuid).every((name) => /^[1-9]{6}$/.test(name))).toBe(true);
});
