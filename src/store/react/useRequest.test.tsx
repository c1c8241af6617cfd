/*
 * Plays requests whose end the test decides, and checks which form hears of it and through which
 * callback. `openForm` renders the hook and collects what it tells in `told`; its `send` starts a
 * request and returns the function that ends it.
 */
import { act, renderHook } from '@testing-library/react-native';
import { of, Subject } from 'rxjs';
import { makeAction } from '../action';
import { reportToSender } from '../effects/follow';
import { useRequest } from './useRequest';

/** A request as an effect handler runs it, and the way to end it. */
function startRequest() {
  const answers = new Subject<ReturnType<typeof makeAction>>();
  reportToSender(answers).subscribe();
  // Without a type the request completes unanswered, so its outcome is undefined and no callback
  // runs.
  return async (type?: string) => {
    if (type) answers.next(makeAction(type));
    await act(async () => answers.complete());
  };
}

async function openForm(takesOver = false) {
  const told: string[] = [];
  const form = await renderHook(() =>
    useRequest(['SAVED'], ['REFUSED'], {
      takesOver,
      onSuccess: () => told.push('saved'),
      onRefusal: () => told.push('refused'),
      onLate: ({ type }) => told.push(`late ${type}`),
    }),
  );
  const send = async () => {
    let end!: ReturnType<typeof startRequest>;
    await act(async () => form.result.current.send(() => (end = startRequest())));
    return end;
  };
  return { ...form, told, send };
}

test('a form hears of the end of its own request alone, whatever else is sent meanwhile', async () => {
  const [one, other] = [await openForm(), await openForm()];
  const endOne = await one.send();
  const endOther = await other.send();
  expect([one.result.current.isSending, other.result.current.isSending]).toEqual([true, true]);

  await endOther('REFUSED');
  expect([one.result.current.isSending, other.result.current.isSending]).toEqual([true, false]);
  expect([one.told, other.told]).toEqual([[], ['refused']]);
  await endOne('SAVED');
  expect(one.told).toEqual(['saved']);

  // Given up, as when the session ends.
  await (
    await one.send()
  )();
  expect([one.told, one.result.current.isSending]).toEqual([['saved'], false]);
});

test('a second press sends nothing, and an answer after the form has gone is told otherwise', async () => {
  const { told, send, result, unmount } = await openForm();
  const end = await send();
  // The first request is still pending, so `send` returns before it calls this one.
  const again = jest.fn(() => reportToSender(of(makeAction('SAVED'))).subscribe());
  await act(async () => result.current.send(again));
  expect(again).not.toHaveBeenCalled();

  await unmount();
  await end('REFUSED');
  expect(told).toEqual(['late REFUSED']);
});

test('an answer that comes while the form closes is told otherwise, too', async () => {
  const { told, send, unmount } = await openForm();
  const end = await send();
  // The answer arrives while the component is still open, so it waits in `untold` for the effect
  // that would tell it. `setImmediate` lets the outcome's promise callbacks run first; the unmount
  // then comes before that effect, and the cleanup hands the answer to `onLate`.
  await act(async () => {
    await end('REFUSED');
    await new Promise(setImmediate);
    await unmount();
  });
  expect(told).toEqual(['late REFUSED']);
});

test('where a later request takes over, the end of an earlier one says nothing', async () => {
  const { told, send, result } = await openForm(true);
  const [endFirst, endSecond] = [await send(), await send()];
  // By now `pending` holds the second request's promise, so the first one's end changes neither
  // `isSending` nor the answer.
  await endFirst('REFUSED');
  expect([told, result.current.isSending]).toEqual([[], true]);
  await endSecond('SAVED');
  expect([told, result.current.isSending]).toEqual([['saved'], false]);
});
