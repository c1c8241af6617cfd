/*
 * Takes a member through the blog: searching, reading a post in an iframe, then saving and
 * commenting on one. The second test follows each action on both sides, on the screen and in the
 * site's data, and undoes what it did, so the comment and the bookmark are gone at its end.
 */
import assert from 'node:assert/strict';
import { button, exactButton, openFromMore, see } from './find.ts';
import { eventually, logIn, onBothPhones, type Phone } from './phone.ts';

/**
 * The last match is taken, which is the one furthest on in the document when several buttons bear
 * the title.
 */
const row = ({ page }: Phone, title: string) => page.getByRole('button', { name: title }).last();

onBothPhones('A member filters and searches the blog, and reads a post as the site’s page', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await openFromMore(phone, 'Garden journal');
  await row(phone, 'Orvane turns three').waitFor();

  await page.getByPlaceholder('Search').last().fill('handful');
  await row(phone, 'A quiet winter').waitFor({ state: 'detached' });
  await row(phone, 'What a handful').click();
  await page.frameLocator('iframe').last().getByText('Then smell it.').waitFor();
  await see(phone, 'Related Posts');
});

onBothPhones('A member saves a post, comments on it, and finds it under Saved', async (phone) => {
  const { page, site } = phone;
  await logIn(phone);
  await openFromMore(phone, 'Garden journal');
  await row(phone, 'Orvane turns three').click();
  await see(phone, 'Published in News');
  await exactButton(phone, 'Bookmark').click();
  // The site may store the bookmark a little after the press, so the check is repeated until it
  // holds.
  await eventually(() => assert.equal(site.db.bookmarks[0]?.item, 7001));

  await exactButton(phone, 'Comments').click();
  await see(phone, 'Happy birthday to all of us.');
  await exactButton(phone, 'Reply').click();
  await page.getByPlaceholder('Write a response...').fill('And to you!');
  await button(phone, 'Send').click();
  await page.getByTestId('comments').getByText('And to you!').waitFor();
  // The answer must hang under the comment it replies to, not directly under the post.
  assert.equal(site.db.comments.at(-1)?.parent, 8005);
  // The member's own answer was added last, so the last More button is the one that can delete it.
  await page.getByTestId('comments').getByRole('button', { name: 'More' }).last().click();
  await button(phone, 'Delete').click();
  await page.getByRole('alertdialog').getByRole('button').last().click();
  await page.getByTestId('comments').getByText('And to you!').waitFor({ state: 'detached' });

  // Starting the app anew means that Saved cannot rely on what the earlier screens held in memory.
  await page.reload();
  await openFromMore(phone, 'Saved');
  await row(phone, 'Orvane turns three').waitFor();
  await exactButton(phone, 'Bookmark').click();
  await see(phone, 'No saved posts');
  await eventually(() => assert.deepEqual(site.db.bookmarks, []));
});
