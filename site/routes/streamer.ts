/*
 * Serves the films, collections and stories, notes how far a film was watched, and hands out the
 * video file against a signed link. Films and collections share showRecord, which turns a stored
 * record into the shape of a post. Films pass through withoutLockedLink first, whether shown alone
 * or as episodes, so both ways treat restricted links alike. The video file depends on isSigned,
 * which uses the key in db.streamer.
 */
import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { face, type Streamer } from '../data/streamer.ts';
import { appStyles, restEndpoint } from '../data/verdinoBlocks.ts';
import { Content, find, paged, Refusal, type Call, type Routes } from '../server/route.ts';

const creators = [
  { id: 2, name: 'Jonas Weber', role: 'Director', image: face(2) },
  { id: 3, name: 'Amina Haddad', role: 'Camera', image: face(3) },
  { id: 5, name: 'Rosa Oliveira', role: 'Sound', image: face(5) },
];

/**
 * Added to the full content but not to the excerpt, which holds only the record's own text.
 */
const making =
  '<p>Filmed by members of the garden on their own plots, with a borrowed camera and <strong>no second takes</strong>. The weather is as it was.</p><p>Questions are welcome in the forums, and so are better ways of doing it.</p>';

/**
 * Takes about, image and title out of the record because they reappear in wrapped or renamed form;
 * the remaining fields are passed on unchanged. The type also forms the path in json_link, so it
 * must match the route's name.
 */
const showRecord = ({ about, image, title, ...film }: Streamer['videos' | 'collections'][number], type: string) => ({
  ...film,
  type,
  date_gmt: '2026-03-01T09:00:00',
  title: { rendered: title },
  content: { rendered: `<p>${about}</p>${making}` },
  excerpt: { rendered: `<p>${about}</p>` },
  featured_image_url: image,
  tq_styles: appStyles,
  verdino_streamer_settings: { video_block_heading: 'Episodes' },
  creators,
  json_link: restEndpoint(`${type}/${film.id}`),
});

/** The link of a restricted video stays with the site. */
const withoutLockedLink = (video: Streamer['videos'][number]) =>
  video.tq_access.can_access ? video : { ...video, video_url: '' };

const showVideo = (video: Streamer['videos'][number]) => showRecord(withoutLockedLink(video), 'verdino_videos');

/**
 * Episodes are stored as ids and looked up here in their given order. They keep their stored shape
 * instead of going through showRecord. The trailer is shared by all collections.
 */
const showCollection = (collection: Streamer['collections'][number], { videos, trailer }: Streamer) => ({
  ...showRecord(collection, 'verdino_collections'),
  videos: collection.episodes.map((id) => withoutLockedLink(find(videos, id, 'post'))),
  trailer_option: true,
  trailer,
});

/** Works the token out anew, as a delivery network does. */
function isSigned({ url, db }: Call) {
  // The host merely lets a relative address be parsed; it plays no part in the signature.
  const { pathname, searchParams } = new URL(url, 'http://cdn');
  const { token, expires, ...others } = Object.fromEntries(searchParams);
  // Sorting makes the order in the address irrelevant: both b=2&a=1 and a=1&b=2 are signed as
  // a=1&b=2. The token itself is left out, and expires is added separately.
  const parameters = Object.keys(others)
    .toSorted()
    .map((name) => `${name}=${others[name]}`);
  // The signing side must join the same parts in the same order: key, decoded path, expiry,
  // parameters. As the expiry is part of the hash, a later one needs a new token.
  const signed = db.streamer.cdnKey + decodeURIComponent(pathname) + expires + parameters.join('&');
  // The expiry is in seconds and Date.now() in milliseconds, hence the division. A missing expiry
  // becomes NaN and fails the comparison.
  return token === createHash('sha256').update(signed).digest('base64url') && Number(expires) > Date.now() / 1000;
}

export const streamer: Routes = {
  'GET wp/v2/verdino_videos': (call) => paged(call, call.db.streamer.videos).map(showVideo),
  'GET wp/v2/verdino_videos/:id': ({ db, params }) => showVideo(find(db.streamer.videos, params.id, 'post')),
  'GET wp/v2/verdino_collections': (call) =>
    paged(call, call.db.streamer.collections).map((one) => showCollection(one, call.db.streamer)),
  'GET wp/v2/verdino_collections/:id': ({ db, params }) =>
    showCollection(find(db.streamer.collections, params.id, 'post'), db.streamer),
  'GET wp/v2/verdino_stories/:id': ({ db, params }) => find(db.streamer.stories, params.id, 'post'),

  'POST verdino/v1/streamer/watched': ({ db, body }) => {
    find(db.streamer.videos, body.video_id, 'post');
    // Asks whether the value lies in the range and negates that, so a missing percentage is
    // refused too; testing for < 0 or > 100 would let undefined through. Both 0 and 100 are valid.
    if (!(body.percentage >= 0 && body.percentage <= 100))
      throw new Refusal(400, 'rest_invalid_param', 'Invalid parameter(s): percentage');
    db.streamer.watched.push(body);
    return { success: true };
  },

  'GET /cdn/garden.mp4': (call) => {
    if (!isSigned(call)) throw new Refusal(403, 'forbidden', 'The token is wrong or has expired.');
    // The path is relative, so the server has to be started from the directory that contains site.
    return new Content('video/mp4', readFileSync('site/pictures/garden.mp4'));
  },
};
