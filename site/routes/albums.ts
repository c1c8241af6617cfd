/*
 * Lists, shows, creates, renames and deletes media albums. An album does not hold its items: each
 * item in db.media names its album, so contents and totals are gathered from there on each
 * rendering and count only what the viewer may see. Changes go through one check of login,
 * existence and rights.
 */
import type { Album } from '../data/media.ts';
import { now } from '../data/time.ts';
import {
  find,
  forbidden,
  isOn,
  newestFirst,
  nextId,
  paged,
  Refusal,
  signedIn,
  type Call,
  type Routes,
} from '../server/route.ts';
import { itemsNamed, showMedia } from './media.ts';
import { checkPlace, mayChange, maySee, privacyOf } from './mediaRights.ts';
import { avatarOf, fullName } from './members.ts';
import { recordIdsOf } from './uploads.ts';

const insideOf = (album: Album, call: Call) =>
  call.db.media.filter((media) => media.album === album.id && maySee(media, call)).toSorted(newestFirst);

/**
 * The page defaults to the 20 newest items; the route for a single album passes its own. Totals
 * come from the whole album, so 25 items with 18 photos report 25, 18 and 7 videos even though 20
 * are shown. Whatever is not a photo counts as a video.
 */
function showAlbum(album: Album, call: Call, page = insideOf(album, call).slice(0, 20)) {
  const inside = insideOf(album, call);
  const author = find(call.db.members, album.author, 'member');
  const photos = inside.filter(({ type }) => type === 'photo').length;
  return {
    id: album.id,
    title: album.title,
    user_id: album.author,
    group_id: album.group,
    privacy: album.privacy,
    date_created: album.created,
    display_name: fullName(author),
    user_email: author.email,
    user_nicename: author.username,
    avatar: avatarOf(author).thumb,
    media: {
      medias: page.map((media) => showMedia(media, call)),
      total: inside.length,
      total_media: photos,
      total_video: inside.length - photos,
    },
  };
}

function albumToChange(call: Call, what: string) {
  signedIn(call);
  const album = find(call.db.albums, call.params.id, 'album');
  if (!mayChange(album, call)) throw forbidden(`${what} this album`);
  return album;
}

function titleIn({ body }: Call): string {
  // A title of blanks alone is refused, but an accepted one is returned untrimmed.
  if (!body.title?.trim()) throw new Refusal(400, 'rest_missing_callback_param', 'Missing parameter(s): title');
  return body.title;
}

export const albums: Routes = {
  'GET tessarine/v1/media/albums': (call) => {
    const [user, group] = [Number(call.query.user_id), Number(call.query.group_id)];
    // A group takes precedence over a user. Asking for a user leaves out the albums they made in
    // groups, and with neither given every album qualifies.
    const isAskedFor = (album: Album) =>
      group ? album.group === group : !user || (album.author === user && !album.group);
    const found = call.db.albums.filter((album) => isAskedFor(album) && maySee(album, call)).toSorted(newestFirst);
    return (isOn(call.query.all) ? found : paged(call, found)).map((album) => showAlbum(album, call));
  },
  'GET tessarine/v1/media/albums/:id': (call) => {
    const album = find(call.db.albums, call.params.id, 'album');
    if (!maySee(album, call)) throw forbidden('see this album');
    // paged reads page and per_page, so the media parameters are handed over under those names in
    // a copy of the call.
    const query = { page: call.query.media_page, per_page: call.query.media_per_page };
    return showAlbum(album, call, paged({ ...call, query }, insideOf(album, call), 20));
  },
  'POST tessarine/v1/media/albums': (call) => {
    const { db, body } = call;
    const group = Number(body.group_id) || 0;
    checkPlace(call, group);
    // The place, the items and the title are all checked before the push, so a refused request
    // leaves no half-made album behind.
    const items = itemsNamed(call, recordIdsOf(body.upload_ids));
    const album: Album = {
      id: nextId(db.albums),
      title: titleIn(call),
      author: signedIn(call).id,
      group,
      created: now(),
      privacy: privacyOf(body.privacy, group),
    };
    db.albums.push(album);
    // The items take over the album's group and privacy along with its id. This has to happen
    // before showAlbum, which finds them by that id.
    for (const media of items) Object.assign(media, { album: album.id, group, privacy: album.privacy });
    return { created: true, album: showAlbum(album, call) };
  },
  'PATCH tessarine/v1/media/albums/:id': (call) => {
    const album = albumToChange(call, 'update');
    album.title = titleIn(call);
    return { updated: true, album: showAlbum(album, call) };
  },
  'DELETE tessarine/v1/media/albums/:id': (call) => {
    const { db } = call;
    const gone = albumToChange(call, 'delete');
    // Rendered while the album's items are still there; afterwards the answer would show it empty.
    const previous = showAlbum(gone, call);
    db.albums = db.albums.filter((album) => album !== gone);
    // The items go with their album, including those the viewer cannot see.
    db.media = db.media.filter(({ album }) => album !== gone.id);
    return { deleted: true, previous };
  },
};
