/*
 * Checks how raw records become view models, above all where a record is incomplete or the site
 * has put an error in its place. One record goes through the post, assignment and comment models
 * to show where they differ.
 */
import { assignmentToViewModel } from '@/learn/viewModels';
import { blogToViewModel, commentToViewModel } from './viewModels';

const config = { language: 'en_US' };
const id = 12;

test('a post shows its picture, or an icon where the picture is missing or hidden', () => {
  const picture = { uri: 'https://club.example/a.jpg' };
  const withMedia = (media: object) =>
    blogToViewModel({ id, featured_media: 4, _embedded: { 'wp:featuredmedia': [media] } }, config);
  expect(withMedia({ source_url: picture.uri })).toMatchObject({ featuredImage: picture, coverImage: picture });
  const icon = { fontIconName: 'article', weight: 300 };
  // An error record has no source_url, so the list gets an icon and the cover an empty string.
  expect(withMedia({ code: 'rest_forbidden' })).toMatchObject({ featuredImage: icon, coverImage: '' });
});

test('a post whose categories the site refuses has none', () => {
  // The error stands where the list of terms would be, so the Array.isArray check fails.
  const terms = [{ code: 'rest_forbidden' }];
  expect(blogToViewModel({ id, _embedded: { 'wp:term': terms as never } }, config).categoriesList).toEqual([]);
});

test('the author is called as in the community', () => {
  // The empty fullname is passed over for display_name, whose entity is decoded.
  const author = [{ name: 'ada', member_rest: { fullname: '', display_name: 'Ada &amp; Co' } }];
  const post = { id, author_name: 'x', date_gmt: '1986-09-04T20:30:00', _embedded: { author } };
  expect(blogToViewModel(post, config)).toMatchObject({ authorName: 'Ada & Co', date: 'Sep 4, 1986' });
  expect(assignmentToViewModel(post, config)).toMatchObject({ authorName: 'Ada & Co', date: 'September 4, 1986' });
  // A comment prefers its own author_name, which the other two models ignore here.
  expect(commentToViewModel(post, config).authorName).toBe('x');
});

test('a comment knows its author without embedded records', () => {
  expect(commentToViewModel({ id, author: 9 }, config).userId).toBe(9);
  expect(commentToViewModel({ id }, config).userId).toBe(0);
});
