import { address, type Db, type Member } from '../data/index.ts';
import type { Attachments } from '../data/forums.ts';
import type { Album, Media } from '../data/media.ts';
import { now } from '../data/time.ts';
import { showDocument } from './documents.ts';
import { avatarOf, embedMember, fullName, isAdministrator } from './members.ts';
import {
  find,
  isOn,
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
import { excerpt } from '../server/text.ts';
import { SentFile } from '../server/body.ts';
import { keepFile, keepUpload } from './uploads.ts';

const duration = (seconds: number) => `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;

const pictureOf = (media: Media, width: number) =>
  media.picture.startsWith('http') ? media.picture : `${address}/pictures/${media.picture}.png?width=${width}`;

/** The film that every video of the community plays. */
const sampleVideo = `${address}/pictures/garden.mp4`;

function showMedia(media: Media, { db, viewer }: Eyes) {
  const author = db.members.find(({ id }) => id === media.author);
  const isOwn = viewer?.id === media.author;
  const may = isOwn || isAdministrator(viewer);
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
    privacy: media.privacy,
    visibility: media.privacy,
    date_created: media.created,
    attachment_id: media.id,
    upload_id: media.id,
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
      edit_privacy: isOwn,
      edit_description: may,
      download: true,
      move: may,
      edit_post_privacy: isOwn,
    },
    can_report: Boolean(viewer) && !isOwn,
    reported: false,
    report_button_text: 'Report',
    report_type: media.type,
    _embedded: { user: embedMember(media.author, { db, viewer }) },
  };
}

/** What a topic, a reply, a post or a message carries, under the names of its own endpoint. */
export function showAttachments(item: Attachments, call: Eyes, prefix: 'bbp' | 'bp') {
  const records = (ids: number[]) =>
    call.db.media
      .filter(({ id }) => ids.includes(id))
      .map((media) => {
        const { _embedded, ...record } = showMedia(media, call);
        return record;
      });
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

const previewCard = ({ link_url, link_title, link_description, link_image }: Fields) =>
  `<div class="activity-link-preview-container">${link_image ? `<img src="${link_image}">` : ''}<p><a href="${link_url}">${
    link_title ?? link_url
  }</a></p><p>${link_description ?? ''}</p></div>`;

/** Reads the attachments of what somebody writes and makes them theirs. */
export function takeAttachments(db: Db, body: Fields, prefix: 'bbp' | 'bp'): Attachments {
  const ids = (name: string) => listOf(body[`${prefix}_${name}`]).map(Number);
  for (const media of db.media)
    if (ids('media').includes(media.id) || ids('videos').includes(media.id)) media.privacy ||= 'public';
  const gif = body[`${prefix}_media_gif`];
  return {
    media: ids('media'),
    videos: ids('videos'),
    documents: ids('documents'),
    ...(gif?.url && { gif }),
    ...(body.link_url && {
      link: Object.fromEntries(Object.entries(body).filter(([name]) => name.startsWith('link_'))),
    }),
  };
}

/** A video's poster comes with it, as a data URL. */
function keepPreview(db: Db, preview = '') {
  const [, base64] = preview.split('data:image/png;base64,');
  return base64 ? keepFile(db, new SentFile('poster.png', 'image/png', Buffer.from(base64, 'base64'))).url : 'field-1';
}

/** An upload waits without an owner's post until something carries it. */
const receive = (type: Media['type']) => (call: Call) => {
  const { db, body } = call;
  const author = signedIn(call);
  const { url, name } = keepUpload(call, type === 'photo' ? 'image' : 'video');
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
  return {
    id: media.id,
    upload_id: media.id,
    upload: pictureOf(media, 900),
    upload_thumb: pictureOf(media, 300),
    name,
    ...(type === 'video' && { url, vid_ids_fake: media.id }),
  };
};

const list = (type: Media['type']) => (call: Call) => {
  const { db, query, viewer } = call;
  const { user_id: user, group_id: group, album_id: album, search, scope } = query;
  const found = db.media.filter(
    (media) =>
      media.type === type &&
      media.privacy &&
      (!user || media.author === Number(user)) &&
      (!group || media.group === Number(group)) &&
      (!album || media.album === Number(album)) &&
      (scope !== 'personal' || media.author === viewer?.id) &&
      matches(search, media.title),
  );
  return paged(call, found.toSorted(newestFirst), 20).map((media) => showMedia(media, call));
};

const post = (call: Call) => {
  const { db, body } = call;
  signedIn(call);
  const ids = listOf(body.upload_ids ?? body.media_ids).map(Number);
  const posted = db.media.filter(({ id }) => ids.includes(id));
  for (const media of posted) {
    media.privacy = body.privacy || media.privacy || 'public';
    if (body.album_id) media.album = Number(body.album_id);
    if (body.group_id) media.group = Number(body.group_id);
    if (body.content) media.title = body.content;
  }
  return { created: true, media: posted.map((media) => showMedia(media, call)) };
};

const change = (call: Call) => {
  const media = find(call.db.media, call.params.id, 'media');
  signedIn(call);
  const { content, privacy, album_id: album } = call.body;
  if (content !== undefined) media.title = content;
  if (privacy) media.privacy = privacy;
  if (album !== undefined) media.album = Number(album);
  return showMedia(media, call);
};

const remove = (call: Call) => {
  const { db, body } = call;
  signedIn(call);
  const ids = listOf(body.media_ids).map(Number);
  db.media = db.media.filter(({ id }) => !ids.includes(id));
  return { deleted: true };
};

const insideOf = (album: Album, db: Db) =>
  db.media.filter((media) => media.album === album.id && media.privacy).toSorted(newestFirst);

function showAlbum(album: Album, call: Call) {
  const inside = insideOf(album, call.db);
  const author = call.db.members.find(({ id }) => id === album.author)!;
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
      medias: inside.slice(0, 20).map((media) => showMedia(media, call)),
      total: inside.length,
      total_media: photos,
      total_video: inside.length - photos,
    },
  };
}

const ownAlbum = (call: Call) => {
  const album = find(call.db.albums, call.params.id, 'album');
  const viewer: Member = signedIn(call);
  if (album.author !== viewer.id && !isAdministrator(viewer)) {
    throw new Refusal(403, 'rest_forbidden', 'Sorry, you are not allowed to do that.');
  }
  return album;
};

const scopes = (what: string) => ({
  tabs: { all: { title: `All ${what}` }, personal: { title: `My ${what}` } },
});

export const media: Routes = {
  'GET tessarine/v1/media': list('photo'),
  'GET tessarine/v1/video': list('video'),
  'GET tessarine/v1/media/details': () => scopes('Photos'),
  'GET tessarine/v1/video/details': () => scopes('Videos'),
  'POST tessarine/v1/media': post,
  'POST tessarine/v1/video': post,
  'POST tessarine/v1/media/move': post,
  'POST tessarine-app/tqplatform/v1/media/photos': post,
  'PATCH tessarine/v1/media/:id': change,
  'PATCH tessarine/v1/video/:id': change,
  'DELETE tessarine/v1/media': remove,
  'DELETE tessarine/v1/video': remove,
  'GET tessarine/v1/video/:id': (call) => showMedia(find(call.db.media, call.params.id, 'video'), call),
  'POST tessarine/v1/media/upload/': receive('photo'),
  'POST tessarine/v1/video/upload/': receive('video'),

  'GET tessarine/v1/video/:id/poster': ({ db, params }) => [
    { id: params.id, url: pictureOf(find(db.media, params.id, 'video'), 300) },
  ],
  'POST tessarine/v1/video/:id/poster': ({ db, params, body }) => {
    const video = find(db.media, params.id, 'video');
    if (body.file) video.picture = keepFile(db, body.file).url;
    return [{ id: video.id, url: pictureOf(video, 300) }];
  },
  'DELETE tessarine/v1/video/:id/poster': () => [],

  'GET tessarine/v1/media/albums': (call) => {
    const { user_id: user, group_id: group, all } = call.query;
    const found = call.db.albums.filter(
      (album) => (!user || album.author === Number(user)) && (!group || album.group === Number(group)),
    );
    return (isOn(all) ? found : paged(call, found, 20)).map((album) => showAlbum(album, call));
  },
  'GET tessarine/v1/media/albums/:id': (call) => {
    const album = find(call.db.albums, call.params.id, 'album');
    const inside = insideOf(album, call.db);
    const medias = paged(call, inside, 24).map((media) => showMedia(media, call));
    const shown = showAlbum(album, call);
    return { ...shown, media: { ...shown.media, medias } };
  },
  'POST tessarine/v1/media/albums': (call) => {
    const { db, body } = call;
    const album: Album = {
      id: nextId(db.albums),
      title: body.title,
      author: signedIn(call).id,
      group: Number(body.group_id) || 0,
      created: now(),
      privacy: body.privacy ?? 'public',
    };
    db.albums.push(album);
    const ids = listOf(body.upload_ids ?? body.media_ids).map(Number);
    for (const one of db.media)
      if (ids.includes(one.id)) Object.assign(one, { album: album.id, privacy: album.privacy });
    return { created: true, album: showAlbum(album, call) };
  },
  'PATCH tessarine/v1/media/albums/:id': (call) => {
    const album = ownAlbum(call);
    album.title = call.body.title;
    return showAlbum(album, call);
  },
  'DELETE tessarine/v1/media/albums/:id': (call) => {
    const gone = ownAlbum(call);
    call.db.albums = call.db.albums.filter((album) => album !== gone);
    return { deleted: true };
  },

  'GET tessarine-app/core/v1/vimeo-fetch/video/:id': ({ params }) => ({ id: params.id, width: 1280, height: 720 }),

  'GET tessarine/v1/:component/link-preview': ({ query }) => {
    const link = /^[\w.-]+\.[a-z]+(\/|$)/i.test(query.url) ? `http://${query.url}` : query.url;
    if (!/^https?:/i.test(link) || !URL.canParse(link)) {
      throw new Refusal(400, 'rest_invalid_param', 'Invalid parameter(s): url');
    }
    const { hostname, searchParams } = new URL(link);
    const video = hostname.endsWith('youtube.com') && searchParams.get('v');
    if (video) {
      const frame = `<iframe width="640" height="360" src="https://www.youtube.com/embed/${encodeURIComponent(video)}"></iframe>`;
      return { title: '', description: frame, images: [], wp_embed: true };
    }
    return {
      title: `A page of ${hostname}`,
      description: excerpt(`What ${hostname} says about this page, in two or three lines.`),
      images: [`${address}/pictures/hills-7.png?width=600`],
      wp_embed: false,
    };
  },
};
