/*
 * Turns changes of the editor's text into typing actions for one thread. Each change goes through
 * `isEmpty$`, which splits in two: written text leads to delayed and throttled started signals,
 * emptied text to ended ones. The effect starts anew when the thread changes, and its cleanup
 * still tells the thread that it was set up for.
 */
import { use, useEffect } from 'react';
import { useStore } from 'react-redux';
import { Subject, timer } from 'rxjs';
import { filter, mergeMap, repeat, takeUntil, throttleTime } from 'rxjs/operators';
import { isBlank } from '@/content/composer/text';
import { RichTextContext } from '@/content/editor/context';
import type { RootState } from '@/store/state';
import { threadMessageTypingEnded, threadMessageTypingStarted } from '../realtime/actions';
import { TYPING_INDICATOR_VISIBILITY_THRESHOLD } from '../realtime/TypingIndicator';

/** A little shorter than a signal counts, so that the line stays while somebody goes on typing. */
const PACE = TYPING_INDICATOR_VISIBILITY_THRESHOLD - 1000;

const paced = <Value>(pause: number) => throttleTime<Value>(pause, undefined, { leading: true, trailing: true });

/** Tells the other participants while the member is writing, with few signals however fast they type. */
export function useTypingSignals(threadId: number | undefined) {
  const store = useStore<RootState>();
  const richText = use(RichTextContext);

  useEffect(() => {
    if (!threadId) return undefined;
    const tell = (create: typeof threadMessageTypingStarted | typeof threadMessageTypingEnded) => () =>
      void store.dispatch(create(threadId, store.getState().user.userObject ?? {}, true));

    const isEmpty$ = new Subject<boolean>();
    const emptied$ = isEmpty$.pipe(filter(Boolean));
    const written$ = isEmpty$.pipe(filter((isEmpty) => !isEmpty));
    // With a `PACE` of 6 s, a first key at 0 s is told at 1.2 s, and steady typing again at 6 s,
    // as 1.2 + 4.8 = 6. Emptying the editor drops a signal that still waits, and `repeat` then
    // listens for the next text.
    const signals = written$
      .pipe(
        mergeMap(() => timer(0.2 * PACE)),
        paced(0.8 * PACE),
        takeUntil(emptied$),
        repeat(),
      )
      .subscribe(tell(threadMessageTypingStarted));
    signals.add(emptied$.pipe(paced(PACE)).subscribe(tell(threadMessageTypingEnded)));

    // A text that stands in the editor beforehand doesn't count as typing, nor does a notice that
    // leaves the text as it was.
    let last = richText.get().text;
    signals.add(
      richText.subscribe(() => {
        const { text } = richText.get();
        if (text !== last) isEmpty$.next(isBlank(text));
        last = text;
      }),
    );
    return () => {
      // This comes first, so that no waiting started signal can follow the ended one.
      signals.unsubscribe();
      tell(threadMessageTypingEnded)();
    };
  }, [threadId, store, richText]);
}
