import type { ThreadMessage } from '@/api/records';
import { isObject } from '@/api/validators';
import { sanitizeHtml } from '@/content/html/sanitize';
import { formatDate, getUTCDateTime } from '@/lib/dates';
import { isSameId, type Id } from '@/lib/id';
import { stripHTMLTags } from '@/lib/text';
import type { RootState } from '@/store/state';
import type { LiveMessage, LiveMessageAfterAjax, SendParams } from '../types';
import type { Payload } from './events';

const EXCERPT_LENGTH = 56;

function excerptOf(html: string) {
  const text = stripHTMLTags(html).replace(/\s+/g, ' ');
  return text.length > EXCERPT_LENGTH ? `${text.slice(0, EXCERPT_LENGTH)}...` : text;
}

const each = <From, To>(items: From[] | undefined, convert: (item: From) => To) =>
  items?.length ? items.map(convert) : undefined;
const attachment = (id: number, title?: string) => ({
  id: String(id),
  attachment_id: String(id),
  privacy: 'message',
  title,
});

/** The site's web pages hear the same channel and expect these fields of a document. */
const unusedFields = Object.fromEntries(
  'thumbnail author preview full_preview text_preview mp3_preview mirror_text download_text download copy_download_link msg_preview'
    .split(' ')
    .map((name) => [name, '']),
);

/** A message as the other participants get it while the site is still saving it. */
export function constructLiveMessage(
  hash: number,
  loading: boolean,
  params: SendParams,
  { user: { userObject: user }, config }: RootState,
) {
  return {
    hash: String(hash),
    id: hash,
    thread_id: params.id,
    content: params.message,
    excerpt: excerptOf(params.message),
    sender_id: user?.id ?? -1,
    sender_name: user?.name ?? user?.display_name ?? '',
    sender_link: user?.link,
    sender_avatar: user?.avatar_urls?.full ?? user?.avatar_urls?.thumb ?? '',
    is_user_blocked: false,
    is_user_suspended: false,
    is_user_deleted: false,
    is_deleted: false,
    sender_is_you: false,
    is_starred: false,
    is_new: true,
    sending: true,
    star_link: '',
    className: `${hash}sending`,
    loading,
    date: new Date(hash).toISOString(),
    display_date: formatDate(config.language)(hash),
    send_at: getUTCDateTime(hash),
    media: each(params.medias, ({ upload_id, name, upload, msg_url, upload_thumb, local_dimensions }) => ({
      ...attachment(upload_id, name),
      full: upload ?? msg_url,
      thumbnail: msg_url ?? upload_thumb,
      ...local_dimensions,
    })),
    video: each(params.videos, ({ upload_id, name, url, vid_msg_url, ext }) => ({
      ...attachment(upload_id, name),
      full: url,
      thumbnail: vid_msg_url,
      vid_ids_fake: vid_msg_url,
      ext,
    })),
    document: each(params.files, ({ id, name, url, svg_icon, extension, size, type, text }) => ({
      ...attachment(id, name),
      ...unusedFields,
      full: url,
      document_title: name,
      extension_description: text,
      url,
      svg_icon,
      extension,
      size,
      type,
    })),
    gif: params.gif ? { video_url: params.gif.mp4, preview_url: params.gif.url } : undefined,
  };
}

export const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined);
const recordsOf = (value: unknown) => (Array.isArray(value) && value.length > 0 ? value.filter(isObject) : undefined);

/** Until the site has a photo or video, its small picture stands for it. */
const picturesOf = (value: unknown, type: 'photo' | 'video') =>
  recordsOf(value)?.map(({ id, title, thumbnail }) => ({
    id: Number(id),
    type,
    title: textOf(title),
    attachment_data: { thumb: textOf(thumbnail) ?? '', full: textOf(thumbnail) ?? '' },
  }));

/** Takes from a payload only what is shown of a message, since any participant's phone may have written it. */
function readMessage(message: Payload): ThreadMessage {
  const { gif } = message;
  return {
    id: Number(message.id),
    thread_id: Number(message.thread_id),
    sender_id: Number(message.sender_id),
    content: textOf(message.content),
    excerpt: textOf(message.excerpt),
    date: textOf(message.date),
    media: picturesOf(message.media, 'photo'),
    video: picturesOf(message.video, 'video'),
    document: recordsOf(message.document)?.map(({ id, title, extension, size }) => ({
      id: Number(id),
      type: 'document',
      title: textOf(title),
      filename: textOf(title),
      extension: textOf(extension),
      size: textOf(size),
    })),
    gif:
      isObject(gif) && gif.video_url
        ? { video_url: textOf(gif.video_url), preview_url: textOf(gif.preview_url) }
        : undefined,
  };
}

export const readLiveMessage = (payload: Payload): LiveMessage => ({
  ...readMessage(payload),
  hash: String(payload.hash),
});

export function readSavedMessage({ thread_id, hash, message }: Payload): LiveMessageAfterAjax | undefined {
  if (!isObject(message)) return undefined;
  const group_text = textOf(message.group_text);
  // Of a message that was sent without live messages, the site knows no hash.
  const sentAs = textOf(hash) ?? String(Number(hash) || '');
  return { thread_id: Number(thread_id), hash: sentAs, message: { ...readMessage(message), group_text } };
}

/**
 * Any participant's phone can say anything on the channel, also in the site's name. Who writes is called as the thread's
 * record has them, and by no name where `isSenderKnown` is false. The site's next answer puts right what was untrue.
 */
export const asHeard = <Message extends ThreadMessage>(message: Message, isSenderKnown: boolean): Message => ({
  ...message,
  content: message.content && sanitizeHtml(message.content),
  group_text: undefined,
  ...(!isSenderKnown && { sender_id: 0, sender_data: { sender_name: '', user_link: '' } }),
});

/** A message of the site's pages, with the fields of one that came live. */
export function asLive(saved: ThreadMessage): ThreadMessage {
  const content = saved.message?.rendered ?? '';
  return {
    ...saved,
    content,
    excerpt: excerptOf(content),
    date: saved.date_sent,
    media: saved.media ?? saved.bp_media_ids,
    video: saved.video ?? saved.bp_videos,
    document: saved.document ?? saved.bp_documents,
    gif: saved.gif ?? saved.media_gif,
  };
}

/** A record is known by the upload that it was made of, since the phone sent that. */
const uploadsOf = (items?: { id: Id; attachment_id?: Id }[] | null) =>
  items?.map(({ id, attachment_id = id }) => String(attachment_id)) ?? [];

/** What tells one message of a member's from another one. */
const gistOf = (message: ThreadMessage) => {
  const { content, media, video, document, gif } = message.message ? asLive(message) : message;
  const words = stripHTMLTags(message.message?.raw ?? content ?? '').replace(/&nbsp;|\s/g, '');
  return JSON.stringify([words, ...[media, video, document].map(uploadsOf), gif?.video_url]);
};

/**
 * The site's record of a message that was shown before, for when the answer or the notice was lost on its way. The site
 * doesn't keep the hash, so it is found by what it says, among those that came after it was written.
 */
export const findSaved = (messages: readonly ThreadMessage[] = [], sent: LiveMessage) =>
  messages.find(
    (message) =>
      sent.after !== undefined &&
      message.id > sent.after &&
      (!sent.sender_id || isSameId(message.sender_id, sent.sender_id)) &&
      gistOf(message) === gistOf(sent),
  );
