/*
 * Handles photos and videos, which share the one list `db.media` and are told apart by `type`. An
 * upload first makes a record without post or privacy; posting, moving or attaching it then gives
 * it its place. Reading is guarded by `maySee` and changing by `mayChange`, and `showMedia` builds
 * the record that nearly all answers share. Clients name fresh uploads by an upload id, which
 * `uploadIdOf` makes and `recordIdsOf` turns back into the record's id.
 */
import { activityWith } from '../data/activity.ts';
import { address, type Db } from '../data/index.ts';
import { noAttachments, type Attachments } from '../data/forums.ts';
import type { Media } from '../data/media.ts';
import { now } from '../data/time.ts';
import { showDocument } from './documents.ts';
import { includedIn, checkPlace, mayChange, maySee, privacyLabels, privacyOf } from './mediaRights.ts';
import { embedMember, fullName } from './members.ts';
import { hasReported } from './reports.ts';
import {
  find,
  forbidden,
  listOf,
  matches,
  newestFirst,
  nextId,
  paged,
  Refusal,
  signedIn,
  type Call,
  type Eyes,
  type Fields,
  type Routes,
} from '../server/route.ts';
import { excerpt, plainText } from '../server/text.ts';
import { SentFile } from '../server/body.ts';
import { keepFile, keepUpload, recordIdsOf, uploadIdOf } from './uploads.ts';

/**
 * 125 seconds become `2:05`. There are no hours: 3700 seconds read `61:40`.
 */
const duration = (seconds: number) => `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;

/**
 * A picture is either a full address, used as it is whatever the width, or the name of one of the
 * site's own pictures. `field-1` at 300 becomes `/pictures/field-1.png?width=300` below the site's
 * address.
 */
const pictureOf = (media: Media, width: number) =>
  media.picture.startsWith('http') ? media.picture : `${address}/pictures/${media.picture}.png?width=${width}`;

/** The film that every video of the community plays. */
const sampleVideo = `${address}/pictures/garden.mp4`;

export function showMedia(media: Media, eyes: Eyes) {
  const { db, viewer } = eyes;
  const author = db.members.find(({ id }) => id === media.author);
  const isOwn = viewer?.id === media.author;
  const may = mayChange(media, eyes);
  // Undefined while no post carries the item, as `activity` is then 0. The permissions below
  // depend on this.
  const post = db.activity.find(({ id }) => id === media.activity);
  // Photos are reported under the name `media`, and the lookup of earlier reports has to use the
  // same word.
  const reportType = media.type === 'photo' ? 'media' : 'video';
  // An item's privacy can be edited only by its owner, outside groups, and while no post carries
  // it. After that `edit_post_privacy` holds the post's id instead, if the post is the viewer's
  // own and in no group. A privacy without a label of its own reads as `Group Members`.
  return {
    id: media.id,
    type: media.type,
    title: media.title,
    description: media.title,
    user_id: media.author,
    display_name: author && fullName(author),
    activity_id: media.activity,
    album_id: media.album,
    group_id: media.group,
    group_name: db.groups.find(({ id }) => id === media.group)?.name ?? '',
    privacy: media.privacy,
    visibility: privacyLabels[media.privacy] ?? 'Group Members',
    date_created: media.created,
    attachment_id: uploadIdOf(media.id),
    attachment_data: {
      thumb: pictureOf(media, 300),
      full: pictureOf(media, 900),
      large: pictureOf(media, 900),
      media_theatre_popup: pictureOf(media, 900),
      length_formatted: media.type === 'video' ? duration(media.seconds) : '',
      meta: { mime_type: media.type === 'video' ? 'video/mp4' : 'image/png', width: 900, height: 675 },
    },
    url: media.type === 'video' ? (media.file ?? sampleVideo) : pictureOf(media, 900),
    download_url: media.file ?? (media.type === 'video' ? sampleVideo : pictureOf(media, 900)),
    user_permissions: {
      delete: may,
      edit_privacy: Number(isOwn && !media.group && !post),
      edit_description: may,
      download: true,
      move: may,
      edit_post_privacy: isOwn && post?.author === viewer.id && !post.group ? post.id : 0,
      upload_poster: may && media.type === 'video',
    },
    can_report: Boolean(viewer) && !isOwn,
    reported: hasReported(eyes, reportType, media.id),
    report_button_text: 'Report',
    report_type: reportType,
    _embedded: { user: embedMember(media.author, { db, viewer }) },
  };
}

/** What a topic, a reply, a post or a message carries, under the names of its own endpoint. */
export function showAttachments(item: Attachments, call: Eyes, prefix: 'bbp' | 'bp') {
  // Records come in the order of `db.media`, not of the ids, and ids whose item is gone are
  // skipped, so a deleted photo needs no cleaning up in what carried it.
  const records = (ids: number[]) =>
    call.db.media
      .filter(({ id }) => ids.includes(id))
      .map((media) => {
        // The author's embedded record is left off, as attachments sit inside an item of their
        // own.
        const { _embedded, ...record } = showMedia(media, call);
        return record;
      });
  // The prefix makes the keys, such as `bbp_media` for forums and `bp_media` elsewhere. An absent
  // gif is an empty object, and an absent link an empty string.
  return {
    [`${prefix}_media`]: records(item.media),
    [`${prefix}_videos`]: records(item.videos),
    [`${prefix}_documents`]: call.db.documents
      .filter(({ id }) => item.documents.includes(id))
      .map((document) => showDocument(document, call)),
    [`${prefix}_media_gif`]: item.gif ? { preview_url: item.gif.url, video_url: item.gif.mp4 } : {},
    preview_data: item.link ? previewCard(item.link) : '',
    link_embed_url: item.link && Number(item.link.link_embed) === 1 ? item.link.link_url : '',
  };
}

/**
 * `URL.parse` gives null for an address it can't read, where `new URL` would throw, so the line
 * for the host just stays empty. Without a title the address itself is shown.
 */
const previewCard = ({ link_url, link_title, link_description, link_image }: Fields) => `
<div class="activity-link-preview-container">
  ${link_image ? `<div class="activity-link-preview-image"><a href="${link_url}"><img src="${link_image}"></a></div>` : ''}
  <div class="activity-link-preview-info">
    <p class="activity-link-preview-link-name">${URL.parse(link_url)?.hostname ?? ''}</p>
    <p class="activity-link-preview-title"><a href="${link_url}">${link_title ?? link_url}</a></p>
    <div class="activity-link-preview-excerpt"><p>${link_description ?? ''}</p></div>
  </div>
</div>`;

/** Reads the attachments of what somebody writes and makes them theirs. Lists that an edit doesn't name stay. */
export function takeAttachments(db: Db, body: Fields, prefix: 'bbp' | 'bp', before = noAttachments()): Attachments {
  // A field that is absent keeps the earlier list, but one that is present replaces it, even when
  // it is empty; that is how an edit removes the last photo. The ids are looked up among the media
  // unless other rows are given.
  const ids = (name: 'media' | 'videos' | 'documents', rows: { id: number }[] = db.media) =>
    body[`${prefix}_${name}`] === undefined
      ? before[name]
      : recordIdsOf(body[`${prefix}_${name}`]).map((id) => find(rows, id, 'attachment').id);
  // Only a fresh upload has an empty privacy, so items that already have one keep it.
  for (const media of db.media)
    if (ids('media').includes(media.id) || ids('videos').includes(media.id)) media.privacy ||= 'public';
  const gif = body[`${prefix}_media_gif`];
  // The gif and the link come from the body alone and aren't carried over from `before`. The link
  // keeps each field whose name starts with `link_`.
  return {
    media: ids('media'),
    videos: ids('videos'),
    documents: ids('documents', db.documents),
    ...(gif?.url && { gif }),
    ...(body.link_url && {
      link: Object.fromEntries(Object.entries(body).filter(([name]) => name.startsWith('link_'))),
    }),
  };
}

/** A video's poster comes with it, as a data URL. */
function keepPreview(db: Db, preview = '') {
  // Splitting at the PNG header leaves the data in second place. Without that header, or without a
  // preview, there is no second part and the stock picture `field-1` is used.
  const [, base64] = preview.split('data:image/png;base64,');
  return base64 ? keepFile(db, new SentFile('poster.png', 'image/png', Buffer.from(base64, 'base64'))).url : 'field-1';
}

/** An upload waits without an owner's post until something carries it. */
const receive = (type: Media['type']) => (call: Call) => {
  const { db, body } = call;
  // Signing in is checked before the file is kept, so a guest's upload leaves nothing behind.
  const author = signedIn(call);
  const { url, name } = keepUpload(call, type === 'photo' ? 'image' : 'video');
  // The 0 in `activity` and the empty `privacy` mark an item that still waits; `post` and
  // `takeAttachments` look for or fill in these values. The length is a fixed 12 seconds, shown as
  // `0:12`.
  const media: Media = {
    id: nextId(db.media),
    type,
    picture: type === 'photo' ? url : keepPreview(db, body.preview),
    ...(type === 'video' && { file: url }),
    title: name,
    author: author.id,
    album: 0,
    group: Number(body.group_id) || 0,
    activity: 0,
    created: now(),
    privacy: '',
    seconds: 12,
  };
  db.media.push(media);
  // The client sends `upload_id` back when it posts, so it must be the form that `recordIdsOf` can
  // read.
  return {
    upload_id: uploadIdOf(media.id),
    upload: pictureOf(media, 900),
    upload_thumb: pictureOf(media, 300),
    name,
    ...(type === 'video' && { url, vid_ids_fake: media.id, vid_msg_url: pictureOf(media, 300) }),
  };
};

/**
 * Looks the scope up among two answers; an unknown scope gives undefined and so counts as no. A
 * personal item is one outside any group. The default for `memberId` applies only to undefined, so
 * callers mustn't pass 0 for the viewer.
 */
const isInScope = (media: Media, { db, viewer }: Eyes, scope: string, memberId = viewer?.id ?? 0) =>
  ({
    personal: media.author === memberId && !media.group,
    groups: db.groups.some(({ id, members }) => id === media.group && memberId in members),
  })[scope];

/**
 * Lists and tab counts both start from here, so a count never includes an item that the viewer may
 * not see.
 */
const visible = (eyes: Eyes, type: Media['type']) =>
  eyes.db.media.filter((media) => media.type === type && maySee(media, eyes));

const list = (type: Media['type']) => (call: Call) => {
  const { user_id: user, group_id: group, album_id: album, search } = call.query;
  const scopes = listOf(call.query.scope);
  // Items asked for by id skip scopes, the other filters and paging. Both types share one list, so
  // the type is still checked.
  if (call.query.include) {
    const named = includedIn(call, call.db.media, type === 'photo' ? 'media' : 'videos', maySee);
    return named.filter((media) => media.type === type).map((media) => showMedia(media, call));
  }
  // An unknown scope is refused, since it would otherwise match nothing and look like an empty
  // library.
  if (scopes.some((scope) => !['personal', 'groups'].includes(scope))) {
    throw new Refusal(400, 'rest_invalid_param', 'Invalid parameter(s): scope');
  }
  // Filters add up, but within the scopes one match is enough. `album_id` is compared with
  // undefined because 0 has a meaning of its own: items in no album. `|| undefined` lets the scope
  // fall back to the viewer when no member is named.
  const found = visible(call, type).filter(
    (media) =>
      (!user || media.author === Number(user)) &&
      (!group || media.group === Number(group)) &&
      (album === undefined || media.album === Number(album)) &&
      (!scopes.length || scopes.some((scope) => isInScope(media, call, scope, Number(user) || undefined))) &&
      matches(search, media.title),
  );
  return paged(call, found.toSorted(newestFirst), 20).map((media) => showMedia(media, call));
};

const details = (type: Media['type'], what: string) => (call: Call) => {
  // Fetched once, as each tab counts within the same list.
  const all = visible(call, type);
  const tab = (title: string, scope: string) => ({
    title,
    count: all.filter((media) => isInScope(media, call, scope)).length,
  });
  // A guest gets the tab for all items only, as the other two are about the viewer.
  return {
    tabs: {
      all: { title: `All ${what}`, count: all.length },
      ...(call.viewer && { personal: tab(`My ${what}`, 'personal'), groups: tab('My Groups', 'groups') }),
    },
    privacy: privacyLabels,
  };
};

/** The items that a request names, if all of them are the member's to change. */
export function itemsNamed(call: Call, ids: string[] | string | undefined) {
  signedIn(call);
  const items = listOf(ids).map((id) => find(call.db.media, id, 'media'));
  // One item that isn't theirs refuses the whole request before anything has changed. An empty
  // list passes, so a caller that needs an item has to check for that.
  if (!items.every((media) => mayChange(media, call))) throw forbidden('use this media');
  return items;
}

/** Puts items into the album or group that a request names. They take on an album's group and privacy. */
function place(call: Call, items: Media[]) {
  const { db, body } = call;
  const album = Number(body.album_id) ? find(db.albums, body.album_id, 'album') : undefined;
  // The album's group wins over a group that the request names.
  const group = album ? album.group : Number(body.group_id) || 0;
  // The check stands before the loop, so a refused place leaves all items untouched.
  checkPlace(call, group, album);
  const privacy = album?.privacy ?? privacyOf(body.privacy, group);
  // Without an album in the request, items get album 0, which means that a move can also take them
  // out of one.
  for (const media of items) Object.assign(media, { album: album?.id ?? 0, group, privacy });
}

function post(call: Call) {
  const { db, body } = call;
  const items = itemsNamed(call, recordIdsOf(body.upload_ids));
  const [first] = items;
  // The post below takes its group and privacy from the first item, so there has to be one.
  if (!first) throw new Refusal(400, 'rest_missing_callback_param', 'Missing parameter(s): upload_ids');
  // Must run before the post is made: it gives all items the same group and privacy, which are
  // then read from the first.
  place(call, items);
  const text = body.content ?? body.title;
  const idsOf = (kind: Media['type']) => items.filter(({ type }) => type === kind).map(({ id }) => id);
  // A `grouponly` item makes a post marked `public`, which carries the group in its own field.
  // Photos and videos of one request go into the same post, in separate lists.
  const activity = activityWith(nextId(db.activity), {
    type: 'activity_update',
    author: signedIn(call).id,
    group: first.group,
    content: text ?? '',
    created: now(),
    privacy: first.privacy === 'grouponly' ? 'public' : first.privacy || 'public',
    media: idsOf('photo'),
    videos: idsOf('video'),
  });
  // If the request names a post, the one just built is dropped and the items are tied to the named
  // one.
  if (!body.activity_id) db.activity.push(activity);
  for (const media of items) {
    media.activity = Number(body.activity_id) || activity.id;
    // The post's text, without markup, becomes the title of each item and replaces the file's
    // name.
    media.title = plainText(text ?? '');
  }
  return items.map((media) => showMedia(media, call));
}

function move(call: Call) {
  const items = itemsNamed(call, call.body.media_ids);
  place(call, items);
  return items.map((media) => showMedia(media, call));
}

function change(call: Call) {
  const { db, body, params } = call;
  // The address names a single id, so the list holds exactly one item.
  const [media] = itemsNamed(call, params.id) as [Media];
  const album = Number(body.album_id) ? find(db.albums, body.album_id, 'album') : undefined;
  // Checked before the first write, so a refused album leaves privacy and title as they were.
  if (album) checkPlace(call, album.group, album);
  if (body.privacy) media.privacy = privacyOf(body.privacy, media.group);
  if (body.content !== undefined) media.title = body.content;
  // Leaving `album_id` out keeps the album, while 0 takes the item out of it.
  if (body.album_id !== undefined) media.album = album?.id ?? 0;
  return showMedia(media, call);
}

/** Answers id by id: what the member may not delete stays, and the rest goes. */
function remove(call: Call) {
  const { db, body } = call;
  signedIn(call);
  // An unknown id is looked up before anything is removed, unlike a forbidden one, which only gets
  // its own answer below.
  const named = listOf(body.media_ids).map((id) => find(db.media, id, 'media'));
  const gone = named.filter((media) => mayChange(media, call));
  const previous = gone.map((media) => showMedia(media, call));
  db.media = db.media.filter((media) => !gone.includes(media));
  // The refusal is built here only for its code and words, and isn't thrown.
  const { code, message } = forbidden('delete this media').record;
  // With items 4 and 9 named and only 4 the member's to delete, the answer is true for 4 and the
  // error for 9.
  const answerFor = (media: Media) => gone.includes(media) || { errors: { [code]: [message] } };
  return { deleted: Object.fromEntries(named.map((media) => [media.id, answerFor(media)])), previous };
}

function showVideo(call: Call) {
  const video = find(call.db.media, call.params.id, 'video');
  // Looking up by id passes over the filter in `visible`, so the right to see has to be checked
  // here.
  if (!maySee(video, call)) throw forbidden('see this video');
  return showMedia(video, call);
}

/**
 * Photos and videos share `post`, `change` and `remove`, because the records named already know
 * their type. Only lists, counts and uploads need a handler made for each.
 */
export const media: Routes = {
  'GET tessarine/v1/media': list('photo'),
  'GET tessarine/v1/video': list('video'),
  'GET tessarine/v1/media/details': details('photo', 'Photos'),
  'GET tessarine/v1/video/details': details('video', 'Videos'),
  'POST tessarine/v1/media': post,
  'POST tessarine/v1/video': post,
  'POST tessarine/v1/media/move': move,
  'POST tessarine-app/tqplatform/v1/media/photos': post,
  'PATCH tessarine/v1/media/:id': change,
  'PATCH tessarine/v1/video/:id': change,
  'DELETE tessarine/v1/media': remove,
  'DELETE tessarine/v1/video': remove,
  'GET tessarine/v1/video/:id': showVideo,
  'POST tessarine/v1/media/upload/': receive('photo'),
  'POST tessarine/v1/video/upload/': receive('video'),

  'GET tessarine/v1/:component/link-preview': ({ query }) => {
    const link = /^[\w.-]+\.[a-z]+(\/|$)/i.test(query.url) ? `http://${query.url}` : query.url;
    // Only web addresses pass, and `new URL` below relies on this check to never throw. An absent
    // `url` fails here too.
    if (!/^https?:/i.test(link) || !URL.canParse(link)) {
      throw new Refusal(400, 'rest_invalid_param', 'Invalid parameter(s): url');
    }
    const { hostname, searchParams } = new URL(link);
    // A page of the site without a `v` parameter, such as a channel, gets the plain preview.
    const video = hostname.endsWith('youtube.com') && searchParams.get('v');
    if (video) {
      const frame = `<iframe width="640" height="360" src="https://www.youtube.com/embed/${encodeURIComponent(video)}"></iframe>`;
      return { title: '', description: frame, images: [], wp_embed: true };
    }
    // Made up from the host's name alone: the page itself is never fetched, so the same host
    // always gives the same preview.
    return {
      title: `A page of ${hostname}`,
      description: excerpt(`What ${hostname} says about this page, in two or three lines.`),
      images: [`${address}/pictures/hills-7.png?width=600`],
      wp_embed: false,
    };
  },
};
