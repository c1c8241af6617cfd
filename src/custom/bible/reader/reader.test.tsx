/*
 * Runs the reader against a fake site, fake storage and a fake player, and judges it by what is on
 * the screen, which requests were sent and what state the player is in. Most cases open a chapter,
 * scroll or press a switch, and then compare; where the order of answers matters, a request is
 * held back and released by hand. The table of text sizes differs in rendering ChapterText alone.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Dimensions } from 'react-native';
import { getNavigationService } from '@/navigation';
import { playedAudio } from '@/platform/audioQueue/index.fake';
import { legacyEntries } from '@/platform/storage/index.fake';
import { playPhone } from '@/platform/testing';
import { isIos, TrackPlayer } from '@/kit';
import { bibleColors } from '../look/theme';
import { expectChapters, INFORMATION, press, scrollTo, setUpBible, shownChapters, TEXT } from '../testing';
import { ChapterText } from './ChapterText';

const AUDIO = 'GET /api/bibles/filesets/:fileset';
const TIMES = 'GET /api/timestamps/:fileset/:book/:chapter';
const { app, open } = setUpBible();
const john = { book: 'John', BookId: 'JHN', chapter: 3 };
/**
 * Cuts off all up to the last '/ENG', so that '/api/bibles/filesets/ENGESV/JOL/3' reads
 * 'ESV/JOL/3'.
 */
const asked = (route: string) => app.site.sent(route).map(({ path }) => path.replace(/.*\/ENG/, ''));

/** Scrolls until the page shows these chapters, as a reader does who waits for more. */
const pageTo = (end: 'top' | 'end', ...chapters: number[]) =>
  waitFor(async () => {
    // Scrolls only while chapters are lacking. One scroll too many could page in a further
    // chapter, and the lists would no longer be equal.
    if (shownChapters().length < chapters.length) await scrollTo(end);
    expect(shownChapters()).toEqual(chapters);
  });

test.each(['true', 'false'])(
  'pages to both ends of a book, and tries a failed chapter again (per line: %s)',
  async (perLine) => {
    legacyEntries.set('VerseDataPerLine', perLine);
    // Only the first answer for chapter 3 is broken, which is why 'ESV/JOL/3' stands twice in the
    // list of requests below.
    app.site.fail('GET /api/bibles/filesets/ENGESV/JOL/3', 'broken JSON', 1);
    await open('infinitescroll', { book: 'Joel', BookId: 'JOL', chapter: '2' });
    await expectChapters(2);
    await pageTo('end', 2, 3);
    await pageTo('top', 1, 2, 3);
    // All three chapters are in by now, so these two scrolls must ask for nothing; a further
    // request would show in the list at the end.
    await scrollTo('end');
    await scrollTo('top');
    expect(screen.queryByText(/`/)).toBeNull();
    // Verse 7 has its number once in each of the three chapters.
    expect(screen.getAllByText('7')).toHaveLength(3);
    await press('Verse numbers', 'switch');
    expect(screen.queryByText('7')).toBeNull();
    expect(asked(TEXT)).toEqual(['ESV/JOL/2', 'ESV/JOL/3', 'ESV/JOL/3', 'ESV/JOL/1']);
  },
);

// At size 1 a part holds 40 verses, which leaves 5 for the second. At size 2 it holds 40 / 4 = 10,
// so four full parts come before the 5.
test.each([
  [1, [40, 5]],
  [2, [10, 10, 10, 10, 5]],
])('at text size %d, running text has parts of %p verses', async (fontScale, parts) => {
  const verses = Array.from({ length: 45 }, (_, at) => ({ verse_start: at + 1, verse_text: `Verse ${at + 1}.` }));
  const chapter = { number: 119, verses } as unknown as ComponentProps<typeof ChapterText>['chapter'];
  const window = Dimensions.get('window');
  Dimensions.set({ window: { ...window, fontScale } });
  const props = { chapter, perLine: false, showVerseNumber: false, onHeight() {}, onTargetRow() {} };
  await render(<ChapterText {...props} />);
  const texts = screen.toJSON()!.children as { children: unknown[] }[];
  // The root's children are the parts, and each child of a part is one verse. Away from iOS all 45
  // stay in a single part.
  expect(texts.map(({ children }) => children.length)).toEqual(isIos ? parts : [45]);
  // Dimensions is shared, so the saved window is put back for the tests that follow.
  Dimensions.set({ window });
});

test('a range is highlighted in its own chapter and version only, until its time is up', async () => {
  const range = { verse_number: 16, verseInRange: true, highlightVerseFrom: 16, highlightVerseTo: 18, version: 'KJV' };
  const highlighted = () =>
    screen
      .getAllByText(/^(And lo|Then)/)
      .filter(({ props }) => JSON.stringify(props.style).includes(bibleColors.highlight));
  await open('infinitescroll', { ...john, ...range });
  await pageTo('end', 3, 4);
  // Verses 16, 17 and 18. Chapter 4 is on the page as well and adds none.
  expect(highlighted()).toHaveLength(3);
  expect(asked(TEXT)).toEqual(['KJV/JHN/3', 'ESV/JHN/4']);

  // One millisecond, so the wait for the highlight to go is short.
  await open('infinitescroll', { ...john, ...range, verseHighlightDuration: 1 });
  await expectChapters(3);
  await waitFor(() => expect(highlighted()).toHaveLength(0));
});

test('an answer from before the reader was covered does not show its chapter twice', async () => {
  // Keeps the first request for text unanswered until the reader has been covered and uncovered
  // again.
  const held = app.site.hold(TEXT, 1);
  await open('infinitescroll', john);
  await held.arrived;
  await open('verses', undefined);
  await screen.findByText('hello versus');
  await act(async () => getNavigationService().getNavigator()?.goBack());
  await expectChapters(3);
  // The late answer belongs to a visit that has ended. The chapter on the screen came from the new
  // visit's own request.
  await act(() => held.release());
  expect(shownChapters()).toEqual([3]);
  // One for each visit: on opening, on being covered and on coming back.
  expect(app.site.sent(INFORMATION)).toHaveLength(3);
});

test('the bar names, and steps through, the chapter that plays while others are paged in', async () => {
  // The bar has to show its 'Pause' button while the verse times are still held back, so it can't
  // be waiting for them.
  const times = app.site.hold(TIMES);
  await open('infinitescroll', john);
  await expectChapters(3);
  await press('Audio', 'switch');
  await screen.findByRole('button', { name: 'Pause' });
  await act(() => times.release());
  expect(asked(AUDIO)).toEqual(['ESVO1DA/', 'ESVO2DA/', 'ESVN1DA/', 'ESVN2DA/']);
  await pageTo('end', 3, 4);
  // getByText fails on two matches, so this also shows that the header has moved on and only the
  // bar still says 'John 3'.
  expect(screen.getByText('John 3')).toBeTruthy();
  expect(asked(TIMES)).toEqual(['ESVN2DA/JHN/3']);

  // Verses begin every three seconds.
  for (const [position, control, target, stored] of [
    [4, 'Next verse', 6, undefined],
    [4, 'Previous verse', 0, undefined],
    [7, 'Previous verse', 3, undefined],
    [2, 'Previous verse', 2, '2'],
    [199, 'Next verse', 200, '4'],
  ] as const) {
    // From 4 seconds, next goes to 6 and previous to 0; from 7, previous goes to 3. At 2 there is
    // no earlier verse, so the position stays and chapter '2' is stored. At 199 next goes to the
    // end of the track, 200, and '4' is stored.
    Object.assign(playedAudio, { position, duration: 200 });
    await press(control);
    await waitFor(() => expect([playedAudio.position, legacyEntries.get('chapter')]).toEqual([target, stored]));
  }

  await press('Back');
  // Leaving halts the sound, but the track is still in the queue.
  await waitFor(() => expect(playedAudio).toMatchObject({ isPlaying: false, tracks: [{ title: 'Track Title' }] }));
});

test('the chapter in view is read aloud, though the next one has been paged in', async () => {
  // Nothing is really laid out in a test, so each chapter's height is reported by hand. The event
  // reaches the chapter's view, whose onLayout passes the 2000 on to onHeight.
  const measure = async (chapter: number) =>
    fireEvent(screen.getByText(`Chapter ${chapter}`).parent!, 'layout', { nativeEvent: { layout: { height: 2000 } } });
  await open('infinitescroll', john);
  await expectChapters(3);
  await measure(3);
  await pageTo('end', 3, 4);
  await measure(4);
  await scrollTo('end');
  await press('Audio', 'switch');
  await screen.findByRole('button', { name: 'Pause' });
  // Once in the header and once in the bar, which must name the same chapter.
  expect(screen.getAllByText('John 3')).toHaveLength(2);
  expect(asked(TIMES)).toEqual(['ESVN2DA/JHN/3']);
});

test('a version without a recording does not play the track of before', async () => {
  legacyEntries.set('customBibleVersion', 'NASB');
  // Puts a track in the queue beforehand, so that a press on 'Play' would have something to sound.
  await TrackPlayer.add({ id: 'old', url: 'https://site.example/old.mp3' });
  await open('infinitescroll', john);
  await expectChapters(3);
  await press('Audio', 'switch');
  // Waits until all four recordings have been asked for; pressing sooner would prove nothing about
  // a version that has none.
  await waitFor(() => expect(app.site.sent(AUDIO)).toHaveLength(4));
  await press('Play');
  expect(playedAudio.isPlaying).toBe(false);
});

test('what had no answer comes once the network is back: the chapters, their number and the sound', async () => {
  const isOfBible = ({ path }: { path: string }) => path.startsWith('/api/');
  const mend = app.site.fail(isOfBible, 'dropped connection');
  await open('infinitescroll', john);
  await press('Audio', 'switch');
  await waitFor(() => expect(app.site.sent(AUDIO)).toHaveLength(4));
  // This only lets later requests through. The step from offline to online below is what tells the
  // reader that the network is back.
  mend();
  await act(async () => playPhone.setOffline());
  await act(async () => playPhone.setOnline());
  await pageTo('end', 3, 4);
  // The audio was switched on while nothing answered, and has to start without a second press.
  await waitFor(() => expect(playedAudio.isPlaying).toBe(true));
});
