/*
 * Measures what a chapter costs the reader while ten chapters are paged in one after another. The
 * service's chapter call is wrapped so that each read of a verse's text is logged by chapter, and
 * the counts of requests and reads go to tell.
 */
import { tell } from '@/app/testing/bench';
import * as service from '../service';
import { expectChapters, INFORMATION, scrollTo, setUpBible, TEXT } from '../testing';

const { app, open } = setUpBible();

test('a chapter costs the same, however many stand before it', async () => {
  // A verse's text is read when its row is drawn, so the reads count the rows.
  const drawn: number[] = [];
  // Taken before the spy is set, or the mock would call itself without end.
  const { fetchChapter } = service;
  jest.spyOn(service, 'fetchChapter').mockImplementation(async (...what) =>
    (await fetchChapter(...what))?.slice(0, 20).map(({ verse_text, ...verse }) => ({
      ...verse,
      get verse_text() {
        drawn.push(verse.chapter);
        return verse_text;
      },
    })),
  );
  const information = app.site.hold(INFORMATION);
  await open('infinitescroll', { book: 'Genesis', BookId: 'GEN', chapter: 1 });
  await expectChapters(1);
  await information.release();
  tell('requests to open a chapter', app.site.sent(TEXT).length + app.site.sent(INFORMATION).length, 2, '');

  const shown = [1];
  const append = async () => {
    drawn.length = 0;
    shown.push(shown.length + 1);
    await scrollTo('end');
    await expectChapters(...shown);
    return [...drawn];
  };
  const second = await append();
  while (shown.length < 9) await append();
  const tenth = await append();
  // The two requests of the opening are taken off, and nine appends lead from chapter 1 to chapter
  // 10.
  tell('requests for a paging step', (app.site.sent(TEXT).length + app.site.sent(INFORMATION).length - 2) / 9, 1, '');
  tell('earlier verses drawn again by the tenth chapter', tenth.filter((chapter) => chapter < 10).length, 0, '');
  tell('rows drawn for the tenth chapter against the second', tenth.length / second.length, 1);
});
