/*
 * Holds the state behind the post editor. The starting values come from the edited post and the
 * initial group, and are combined with the changes that a kept draft holds. The resulting group
 * and target decide which attachments are offered and whether a schedule is. Submitting checks the
 * content and the target first, then hands everything to params.submit through the sending, and a
 * reported success leads back from the screen. The initial group and the draft are read once, at
 * the first render, so later changes in the store don't move what is being written.
 */
import { useMemo, useRef, useState } from 'react';
import { shallowEqual } from 'react-redux';
import type { Group } from '@/api/records';
import { convertToPlatformMedia, getInitialGif, withAttachments } from '@/content/composer/attachments/stored';
import { formatTextForDisplay } from '@/content/composer/text';
import type { ComposerSubmission } from '@/content/composer/types';
import { useDraft, type ChangesDraft } from '@/content/composer/useDraft';
import { useOwnChanges } from '@/content/composer/useEditedRecord';
import { useSending } from '@/content/composer/useSending';
import { withoutTags } from '@/content/editor/html';
import { getGroup } from '@/groups/cache/selectors';
import { useTranslation } from '@/i18n';
import { readDate } from '@/lib/dates';
import { isSameId, type Id } from '@/lib/id';
import { siteNow } from '@/lib/siteClock';
import { fixNBSP } from '@/lib/text';
import { openScreen, whenInView, type Navigation } from '@/navigation';
import { dismissKeyboard } from '@/platform/keyboard';
import { ActionTypes } from '@/store/actionTypes';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { SheetControls } from '@/ui/modals';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { writeSchedule } from '../scheduleText';
import type { ActivityViewModel } from '../viewModel';
import type { CreatePostParams } from './params';
import type { PostInTarget } from './postIn/PostInSelector';
import { getGroupKinds, getProfileKinds, maySchedule } from './selectors';

/** The group of the edited post, or the one in whose feed the editor was opened. */
function useInitialGroup({ editingActivity, groupId }: CreatePostParams): Group | null {
  const own = editingActivity?.activityData;
  // The edited post's own group comes first. An id of 0 counts as no group, so the one from the
  // params is used then.
  const cached = useAppSelector((state) => getGroup(state, own?.groupId || groupId));
  const [group] = useState(cached ?? (own?.groupId ? { id: own.groupId, name: own.groupName } : null));
  return group;
}

/** What is attached to an edited post, as the composer takes it. */
const attachedOf = (edited?: ActivityViewModel) =>
  withAttachments({
    initialMediaState: convertToPlatformMedia(edited?.media),
    initialVideosState: convertToPlatformMedia(edited?.videos),
    initialFilesState: edited?.documents.map(({ id, attachment_id = id, title, download_url }) => ({
      id: attachment_id,
      name: title,
      uri: download_url,
    })),
    initialGifValue: getInitialGif(edited?.gif),
    previewData: edited?.preview,
    linkEmbedUrl: edited?.linkEmbedUrl,
  });

/**
 * Markup without words doesn't count as text, and a gif counts only with a url. The preview is an
 * object, so its keys are counted: an empty text with one photo gives the lengths 1, 0, 0 and 0,
 * which is enough to post.
 */
const hasContent = ({ text, tqMedia, tqVideos, tqFiles, gifParam, previewParams }: ComposerSubmission) =>
  Boolean(withoutTags(text) || gifParam?.url) ||
  [tqMedia, tqVideos, tqFiles, Object.keys(previewParams)].some(({ length }) => length > 0);

/** The site's answer may leave out what is attached. An edit that doesn't name it either leaves it there. */
const unlessLeftOut = <Item>(attached: Item[], before?: unknown[]) =>
  attached.length === 0 && before?.length === 0 ? undefined : attached;

/** What a post starts with. */
const fieldsOf = (edited: ActivityViewModel | undefined, group: Group | null) => ({
  text: formatTextForDisplay(edited?.raw ?? ''),
  attached: attachedOf(edited),
  group,
  postIn: group ? ('group' as PostInTarget) : undefined,
  privacy: edited?.privacy as string | null | undefined,
  schedule: edited?.isSchedulePost ? readDate(edited.date) : null,
});
/**
 * Drafts are typed by this as well, so a field added to fieldsOf becomes a part of what a draft
 * may hold.
 */
type Fields = ReturnType<typeof fieldsOf>;

/** A time that has passed since is chosen anew. */
function withoutPastSchedule(draft?: ChangesDraft<Fields>): ChangesDraft<Fields> | undefined {
  // The schedule is split off so that the other changes survive when it is dropped.
  const { schedule: kept, ...own } = draft?.own ?? {};
  if (!draft || !kept) return draft;
  // After a restart it is a text.
  const schedule = readDate(kept);
  // With 10:00 kept and the site's clock at 10:05, the schedule is left out of the draft's
  // changes; at 9:55 it goes back in as a date instead of a text.
  return { ...draft, own: schedule.getTime() < siteNow() ? own : { ...own, schedule } };
}

/** What reports that the site has what was written here: a post, an edit or a comment. */
const saved = [
  ActionTypes.ACTIVITY_NEW_SUCCESS,
  ActionTypes.ACTIVITY_UPDATE_SUCCESS,
  ActionTypes.ACTIVITY_REPLY_SUCCESS,
] as const;

/** Where an edit that was begun is kept. */
export const placeOfEdit = (id: Id) => `edit of post ${id}`;

/** Where a post goes, who sees it and when, and its sending. */
export function usePostForm(navigation: Navigation, params: CreatePostParams) {
  const { editingActivity, profileUser, isComment, isEditComment } = params;
  const { t } = useTranslation();
  const language = useAppSelector(({ config }) => config.language);
  // Null on the member's own profile, so a post there gets no mention and no question about
  // viewing the feed.
  const addressee = useAppSelector(({ user }) => (isSameId(profileUser?.id, user.userObject?.id) ? null : profileUser));

  const isPost = !isComment && !isEditComment;
  // Its opener alone knows which comment a reply is for.
  const newPlace = isPost ? `post to ${profileUser?.id} in group ${params.groupId}` : undefined;
  // An edit is kept under its post's id, a new post under the profile and group it was opened for.
  // A new comment has no place, so undefined is passed for it.
  const kept = useDraft<ChangesDraft<Fields>>(editingActivity ? placeOfEdit(editingActivity.id) : newPlace);
  const initialGroup = useInitialGroup(params);
  // Checked only once: a schedule that passes while the form is open isn't taken away by a later
  // render.
  const [left] = useState(() => withoutPastSchedule(kept.draft));
  const present = useMemo(() => fieldsOf(editingActivity, initialGroup), [editingActivity, initialGroup]);
  const changes = useOwnChanges(present, left);
  const { group, postIn, privacy, schedule } = changes.fields;
  const groupPicker = useRef<SheetControls>(null);

  // This can be true while the group is still null. The kinds then come from the site's settings
  // for groups.
  const isInGroup = params.parent === 'Group' || postIn === 'group';
  // Both selectors build a new object each time, so without shallowEqual every change in the store
  // would render the form again.
  const kinds = useAppSelector(
    (state) => (isInGroup ? getGroupKinds(state, group) : getProfileKinds(state, params.commentAttachmentPermissions)),
    shallowEqual,
  );
  // A post that is already out can't be scheduled any more; a new one, or one still waiting for
  // its time, can.
  const isUnpublished = isPost && (!editingActivity || editingActivity.isSchedulePost);
  const canSchedule = useAppSelector((state) => isUnpublished && maySchedule(state, group));

  const sending = useSending(saved, ({ type }) => {
    whenInView(navigation, navigation.goBack);
    // Edits, replies and posts on one's own profile end here. Only a new post addressed to another
    // member goes on to offer the feed.
    if (type !== ActionTypes.ACTIVITY_NEW_SUCCESS || !addressee) return;
    const viewFeed = () => void requestAnimationFrame(() => openScreen(navigation, 'ActivitiesScreen'));
    AppAlert.alert(t('activities:updatePosted'), '', [
      { text: t('activities:viewText'), onPress: viewFeed },
      { text: t('common:cancel'), style: 'cancel' },
    ]);
  });

  // Refuses an empty submission with an alert, and a group post without a group by opening the
  // picker. In both cases nothing is sent and what was written stays in the form.
  function submit(submission: ComposerSubmission) {
    if (!hasContent(submission))
      return AppAlert.alert(t('activities:emptyPostTitle'), t('activities:emptyPostMessage'));
    // Without its group, the post would appear on the member's own profile.
    if (postIn === 'group' && !group) {
      dismissKeyboard();
      groupPicker.current?.open();
      return;
    }
    const { text, tqMedia, tqVideos, tqFiles, gifParam, previewParams } = submission;
    // For a new post these are all undefined, so unlessLeftOut passes even empty lists on as they
    // are.
    const { media, videos, documents, gif } = editingActivity ?? {};
    // The arguments go by position, so their order has to match params.submit. For an edit whose
    // record named no photos, an empty list becomes undefined; if it had named one, the empty list
    // is passed on and tells of the removal. A null gif likewise becomes undefined only where the
    // recorded gif lacks its preview_url. The group's id goes along only while the target is a
    // group, and the schedule is written in the app's language, which its reader needs too.
    sending.send(() =>
      params.submit?.(
        fixNBSP(addressee ? `@${addressee.mention_name}\n\n${text}` : text),
        unlessLeftOut(tqMedia, media),
        unlessLeftOut(tqVideos, videos),
        unlessLeftOut(tqFiles, documents),
        undefined,
        gif && !gif.preview_url ? (gifParam ?? undefined) : gifParam,
        previewParams,
        postIn === 'group' ? group?.id : undefined,
        privacy,
        schedule && writeSchedule(language, schedule),
      ),
    );
  }

  // The recorded values are undefined for a new post. For an edit they hold the text both as
  // stored and as the editor shows it, since formatting for display may make the two differ.
  return {
    addressee,
    isPost,
    kept,
    changes,
    kinds,
    canSchedule,
    sending,
    submit,
    initialGroup,
    groupPicker,
    isInGroup,
    recorded: editingActivity && {
      text: editingActivity.raw,
      shownText: present.text,
      previewData: editingActivity.preview,
      linkEmbedUrl: editingActivity.linkEmbedUrl,
    },
  };
}

export type PostForm = ReturnType<typeof usePostForm>;
