/*
 * Turns the records of threads and messages into values that are ready to show. Both builders are
 * curried: `messageToViewModel` takes the options and then a thread, `threadMessageToViewModel` a
 * thread with its callbacks and then a message. Both read attachments through `attachmentsOf`,
 * which evens out two sets of field names. The functions for media texts work on a finished thread
 * view model, not on a record, and give keys instead of texts.
 */
import type { MessageAttachments, MessageThread, ThreadRecipient } from '@/api/records';
import { t as translate, type Translate } from '@/i18n';
import { getLocalizedDateFormatter, getUTCDateTime, type CalendarFormats, type DateInput } from '@/lib/dates';
import { isSameId, type Id } from '@/lib/id';
import { siteNow } from '@/lib/siteClock';
import { encodeEnt, titleTrim } from '@/lib/text';
import { othersIn } from './threads';
import type { ListedMessage } from './types';

const MINUTE = 60_000;
const YEAR = 365 * 24 * 60 * MINUTE;

/** For so many minutes a date reads "Now". */
export const NOW_MINUTES = 5;

/**
 * Dates less than 365 days away, past or future, use the given pattern. Others use `ll`, which
 * shows the year: `MMM DD` alone would make a date of 400 days ago look recent.
 */
export const withinYear = (pattern: string) => (date: Date, now: Date) =>
  Math.abs(now.getTime() - date.getTime()) < YEAR ? pattern : 'll';

export const messageCalendarFormat: CalendarFormats = {
  // Exactly 5 minutes, or 300,000 ms, still reads as now, and one millisecond more gives the time.
  // A date a little ahead of the clock has a negative difference and reads as now too. Just after
  // midnight, a message from 23:58 falls under `lastDay` instead.
  sameDay: (date, now) =>
    now.getTime() - date.getTime() <= NOW_MINUTES * MINUTE ? translate('messages:moment_now') : 'LT',
  // Translated at each call, so the text isn't fixed when the module loads.
  lastDay: () => translate('messages:moment_lastDay'),
  lastWeek: 'dddd',
  sameElse: withinYear('MMM DD'),
};

/**
 * Gives the first list that has items. An empty list counts as none: `[]` and `[a]` give `[a]`,
 * and without any items the result is `undefined`, on which the `??` fallbacks in `attached` rely.
 */
const filled = <Item>(...lists: (Item[] | null | undefined)[]) => lists.find((list) => list?.length) ?? undefined;

/**
 * A gif counts only if it has a video or a preview to show, so an empty gif object doesn't pass
 * for an attachment.
 */
const attachmentsOf = (record: MessageAttachments) => ({
  media: filled(record.media, record.bp_media_ids),
  videos: filled(record.video, record.bp_videos),
  documents: filled(record.document, record.bp_documents),
  gif: [record.gif, record.media_gif].find((gif) => gif?.video_url ?? gif?.preview_url) ?? undefined,
});

interface ThreadOptions {
  config: { language?: string };
  t: Translate;
  currentUser?: { id: number };
  disableGroupAvatarUpload?: boolean;
}

const groupIcon = { fontIconName: 'user-friends', weight: 300 } as const;

/**
 * The name stands before the excerpt unless it is plain what it would say. With a
 * `recipients_count` of 2, the other person's message gets no prefix, but the member's own does.
 * With 3, both do. A live message's sender goes before the one that the site last told.
 */
function senderOf(thread: MessageThread, { t, currentUser }: ThreadOptions) {
  const id = thread.liveMessage?.sender_id ?? thread.last_sender_id;
  const isOwn = isSameId(id, currentUser?.id);
  const sender = thread.recipients?.[String(id)];
  const name = isOwn && sender ? t('messages:you') : titleTrim(sender?.name);
  const isPlain = !name || (thread.recipients_count === 2 && !isOwn);
  return { lastSenderName: name, lastSenderNameDisplay: isPlain ? '' : t('messages:by', { name }) };
}

export function messageToViewModelNonCurried(options: ThreadOptions, thread: MessageThread) {
  const { config, t, currentUser, disableGroupAvatarUpload } = options;
  const { loggedin_user_permissions: may, liveMessage, date, start_date } = thread;
  const format = getLocalizedDateFormatter(config.language);
  const others = othersIn(thread, currentUser?.id);
  const isGroupThread = thread.is_group_thread ?? false;
  const groupName = titleTrim(thread.group_name);
  // `recipientsCount` leaves the member out: a `recipients_count` of 2 gives 1, and without that
  // field the others are counted. With nobody else in the thread, `allBlocked` is true and
  // `canBlock` false, as `every` and `some` are on an empty list.
  return {
    id: thread.id,
    can_delete_messages: may?.delete_messages,
    can_delete_thread: may?.delete_thread,
    can_hide_thread: may?.hide_thread,
    can_unread: may?.unread,
    is_hidden: thread.is_hidden,
    canSendMessage: thread.can_send_message,
    avatars:
      isGroupThread && disableGroupAvatarUpload
        ? [groupIcon]
        : [thread.avatar].flat().map((avatar) => ({ uri: avatar?.thumb ?? '' })),
    dateUTC: typeof date === 'number' ? getUTCDateTime(date) : date,
    // A function and not a text, because view models are remembered for as long as the record
    // stays the same. The site's time is read at each call, so a date can move on from "Now"
    // without a new record.
    displayDateFormatter: (moment: DateInput) => format(moment, 'calendar', new Date(siteNow()), messageCalendarFormat),
    startDate: `${t(isGroupThread ? 'members:joined' : 'messages:started')} ${format(start_date ?? '', 'fromNow')}`,
    recipients: thread.recipients ?? {},
    otherRecipientsList: others,
    liveMessageExcerpt: liveMessage?.excerpt,
    // The site's excerpt and attachments are those of an earlier message once a newer one has come live.
    excerpt: liveMessage ? '' : encodeEnt(thread.excerpt?.rendered).trim(),
    ...attachmentsOf(liveMessage ?? thread),
    unread: Number(thread.unread_count) > 0,
    ...senderOf(thread, options),
    allBlocked: others.every((other) => other.current_user_permissions?.reported),
    canBlock: others.some(({ current_user_permissions: other }) => other?.can_report && !other.reported),
    currentUserId: currentUser?.id,
    isGroupThread,
    groupName,
    deletedMyMessages: thread.deletedMyMessages ?? false,
    recipientsCount: (thread.recipients_count ?? others.length + 1) - 1,
    title: isGroupThread ? groupName : others.map(({ name }) => titleTrim(name)).join(', '),
    lastMessage: thread.messages?.at(-1),
  };
}

/**
 * Fixes the options once and leaves a function of the thread alone, which is what `rememberRecord`
 * is given in `useThreadViewModel`.
 */
export const messageToViewModel = (options: ThreadOptions) => (thread: MessageThread) =>
  messageToViewModelNonCurried(options, thread);

export type ThreadViewModel = ReturnType<typeof messageToViewModelNonCurried>;

/** The first kind of attachment of a thread's newest message, and how many of it there are. */
function attached(thread: ThreadViewModel) {
  // Stands in for each kind that the thread itself has no list of.
  const last = attachmentsOf(thread.lastMessage ?? {});
  const lists = [
    ['Photo', thread.media ?? last.media],
    ['Video', thread.videos ?? last.videos],
    ['Document', thread.documents ?? last.documents],
  ] as const;
  // The order of `lists` decides: two photos and one video give `Photo` with a count of 2. A gif
  // is looked at last and has no list, so its count is 0, the same as for no attachment at all.
  const [kind, items] = lists.find(([, list]) => list) ?? [(thread.gif ?? last.gif) ? ('Gif' as const) : undefined];
  return { kind, count: items?.length ?? 0 };
}

export const getMessageCountForMedia = (thread: ThreadViewModel) => attached(thread).count;

export function getOwnMessageTextForMedia(thread: ThreadViewModel) {
  const { kind } = attached(thread);
  return kind ? (`sent${kind}ByUser` as const) : 'sentMessage';
}

/** The key of what a row says in place of an excerpt. */
export function getMessageTextForMedia(thread: ThreadViewModel) {
  const { kind } = attached(thread);
  // Between two people the other one needs no name. Their photo gives `sentPhoto`, while the
  // member's own, or one in a larger thread, gives `sentPhotoByUser`. Without an attachment it is
  // `sentMessage` in either case.
  const isNamed = thread.recipientsCount !== 1 || isSameId(thread.currentUserId, thread.lastMessage?.sender_id);
  return kind && !isNamed ? (`sent${kind}` as const) : getOwnMessageTextForMedia(thread);
}

export type OpenProfile = (tab: undefined, user: { id: Id | undefined }) => unknown;

interface MessageOptions {
  thread: MessageThread;
  formatDateFunc?: ReturnType<typeof getLocalizedDateFormatter>;
  toUserBasedOnSettings: OpenProfile;
}

export const threadMessageToViewModel =
  ({ thread, formatDateFunc, toUserBasedOnSettings }: MessageOptions) =>
  (message: ListedMessage) => {
    const { sender_id, sender_data } = message;
    // A sender who isn't among the thread's recipients is put together from what the message
    // carries. `sender_data` is spread last, so its own `user_id` or `name` would win over the two
    // set before it.
    const user: Partial<ThreadRecipient> = thread.recipients?.[String(sender_id)] ?? {
      user_id: sender_id,
      name: sender_data?.sender_name ?? message.sender_name,
      ...sender_data,
    };
    const sent = message.date_sent ?? message.date ?? '';
    // Without `formatDateFunc` the date is the message's own `display_date`, and `displayDate` is
    // `undefined`.
    return {
      id: message.id,
      user,
      date: formatDateFunc ? formatDateFunc(sent, 'fromNow') : message.display_date,
      displayDate: formatDateFunc?.(sent, 'format', 'LT'),
      isLiveMessage: message.isLiveMessage ?? false,
      message: message.content ?? message.message?.rendered,
      groupText: message.group_text,
      isGroup: thread.is_group,
      groupName: thread.group_name,
      groupMessageUsers: message.group_message_users,
      canNavigate: user.user_link !== '',
      avatar: user.user_avatars?.thumb ?? message.sender_avatar,
      onAvatarClick: () => toUserBasedOnSettings(undefined, { id: user.user_id }),
      name: titleTrim(user.name),
      ...attachmentsOf(message),
      ajaxFailed: message.ajaxFailed,
      loading: message.loading,
      groupMemberActionType: message.group_member_action_type,
      newOrExGroupMembers: message.group_message_left_join_memebers ?? [],
      // Opens the profile of the member who was pressed, whereas `onAvatarClick` opens the
      // sender's.
      onNewOrExGroupMemberPress: ({ user_id }: ThreadRecipient) => toUserBasedOnSettings(undefined, { id: user_id }),
    };
  };

export type ThreadMessageViewModel = ReturnType<ReturnType<typeof threadMessageToViewModel>>;
