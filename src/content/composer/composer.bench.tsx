/*
 * Measures that typing stays cheap: first in a rendered composer, by counting redraws of the page
 * and preview requests, then in the two functions that read the text, by comparing their time for
 * a long text with that for a short one.
 */
import { screen } from '@testing-library/react-native';
import { ratio, tell } from '@/app/testing/bench';
import { WordTracker } from '../mentions/WordTracker';
import { findLink } from './preview/findLink';
import { setUpComposer } from './testing';

const { app, show } = setUpComposer();

test('typing redraws neither page nor attachments, and asks for one preview', async () => {
  const composer = await show({ previewEnabled: true, setIsUpdated: undefined, initialMediaState: [{ upload_id: 1 }] });
  // The beginning has 14 characters, which makes 100 with the 86 that follow.
  const text = `https://a.org/${'x'.repeat(86)}`;
  // Showing the composer has drawn the page already, so only what comes after this count belongs
  // to the typing.
  const before = composer.pages.length;
  for (let length = 1; length <= text.length; length += 1) await composer.type(text.slice(0, length));
  tell('redraws of the page for 100 typed characters', composer.pages.length - before, 0, '');
  await screen.findByText('A.ORG');
  tell('preview requests', app.site.sent('GET tessarine/v1/activity/link-preview').length, 1, '');
});

const works = {
  'finding a link': (text: string) => findLink(text, 'https://site.org'),
  'tracking the word': (text: string) => new WordTracker({ text }).onTextChange(`${text}x`),
};

describe.each(Object.entries(works))('%s', (name, work) => {
  test.each([
    ['', 'word '],
    ['', '('],
    ['http://a.org/', '('],
    ['', 'a.'],
    ['', 'www.a('],
  ])('takes ten times as long in ten times as much of "%s%s"', (start, piece) => {
    const runOn = (length: number) => {
      const text = start + piece.repeat(length / piece.length);
      return () => {
        for (let round = 0; round < 5; round += 1) work(text);
      };
    };
    // Linear work gives a ratio of about 10 here, while quadratic work would come near 100.
    tell(`${name} in 20,000 against 2,000 of "${start}${piece}"`, ratio(runOn(20_000), runOn(2000), 15), 20);
  });
});
