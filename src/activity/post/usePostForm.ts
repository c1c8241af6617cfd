import { useRef, useState } from 'react';
import { shallowEqual } from 'react-redux';
import type { Group } from '@/api/records';
import type { ComposerSubmission } from '@/content/composer/types';
import { useDraft } from '@/content/composer/useDraft';
import { useSending } from '@/content/composer/useSending';
import { withoutTags } from '@/content/editor/html';
import { getGroup } from '@/groups/cache/selectors';
import { useTranslation } from '@/i18n';
import { readDate } from '@/lib/dates';
import { isSameId } from '@/lib/id';
import { siteNow } from '@/lib/siteClock';
import { fixNBSP } from '@/lib/text';
import { openScreen, whenInView, type Navigation } from '@/navigation';
import { dismissKeyboard } from '@/platform/keyboard';
import { ActionTypes } from '@/store/actionTypes';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { SheetControls } from '@/ui/modals';
import { AppAlert } from '@/ui/overlays/AppAlert';
import type { CreatePostParams } from './params';
import type { PostInTarget } from './postIn/PostInSelector';
import { getGroupKinds, getProfileKinds, maySchedule } from './selectors';

/** The group of the edited post, or the one in whose feed the editor was opened. */
function useInitialGroup({ editingActivity, groupId }: CreatePostParams): Group | null {
  const own = editingActivity?.activityData;
  const cached = useAppSelector((state) => getGroup(state, own?.groupId || groupId));
  const [group] = useState(cached ?? (own?.groupId ? { id: own.groupId, name: own.groupName } : null));
  return group;
}

const hasContent = ({ text, tqMedia, tqVideos, tqFiles, gifParam, previewParams }: ComposerSubmission) =>
  Boolean(withoutTags(text) || gifParam?.url) ||
  [tqMedia, tqVideos, tqFiles, Object.keys(previewParams)].some(({ length }) => length > 0);

/** What is chosen for a post, beside what is written in it. */
interface Choices {
  group: Group | null;
  postIn?: PostInTarget;
  privacy?: string | null;
  schedule: Date | null;
}

/** What reports that the site has what was written here: a post, an edit or a comment. */
const saved = [
  ActionTypes.ACTIVITY_NEW_SUCCESS,
  ActionTypes.ACTIVITY_UPDATE_SUCCESS,
  ActionTypes.ACTIVITY_REPLY_SUCCESS,
] as const;

/** Where a post goes, who sees it and when, and its sending. */
export function usePostForm(navigation: Navigation, params: CreatePostParams) {
  const { editingActivity, profileUser, isComment, isEditComment } = params;
  const { t } = useTranslation();
  const addressee = useAppSelector(({ user }) => (isSameId(profileUser?.id, user.userObject?.id) ? null : profileUser));

  const isPost = !isComment && !isEditComment;
  // Its opener alone knows which comment a reply is for.
  const newPlace = isPost ? `post to ${profileUser?.id} in group ${params.groupId}` : undefined;
  const kept = useDraft<Choices>(editingActivity ? `edit of post ${editingActivity.id}` : newPlace);
  const { draft } = kept;

  const initialGroup = useInitialGroup(params);
  const [group, setGroup] = useState(initialGroup ?? draft?.group ?? null);
  const groupPicker = useRef<SheetControls>(null);
  const [postIn, setPostIn] = useState(initialGroup ? 'group' : draft?.postIn);
  const [privacy, setPrivacy] = useState(draft ? draft.privacy : editingActivity?.privacy);
  const [schedule, setSchedule] = useState(() => {
    const own = editingActivity?.isSchedulePost ? readDate(editingActivity.date) : null;
    const hasPassed = draft?.schedule && draft.schedule.getTime() < siteNow();
    return draft && !hasPassed ? draft.schedule : own;
  });

  const isInGroup = params.parent === 'Group' || postIn === 'group';
  const kinds = useAppSelector(
    (state) => (isInGroup ? getGroupKinds(state, group) : getProfileKinds(state, params.commentAttachmentPermissions)),
    shallowEqual,
  );
  const isUnpublished = isPost && (!editingActivity || editingActivity.isSchedulePost);
  const canSchedule = useAppSelector((state) => isUnpublished && maySchedule(state, group));

  const sending = useSending(saved, ({ type }) => {
    whenInView(navigation, navigation.goBack);
    if (type !== ActionTypes.ACTIVITY_NEW_SUCCESS || !addressee) return;
    const viewFeed = () => void requestAnimationFrame(() => openScreen(navigation, 'ActivitiesScreen'));
    AppAlert.alert(t('activities:updatePosted'), '', [
      { text: t('activities:viewText'), onPress: viewFeed },
      { text: t('common:cancel'), style: 'cancel' },
    ]);
  });
  // Another editor's request holds this one's back.
  const isBusy = useAppSelector(({ activities: { reply, editPost, createPost } }) =>
    [reply, editPost, createPost].some(({ loading }) => loading),
  );

  function submit(submission: ComposerSubmission) {
    if (isBusy) return;
    if (!hasContent(submission))
      return AppAlert.alert(t('activities:emptyPostTitle'), t('activities:emptyPostMessage'));
    // Without its group, the post would appear on the member's own profile.
    if (postIn === 'group' && !group) {
      dismissKeyboard();
      groupPicker.current?.open();
      return;
    }
    const { text, tqMedia, tqVideos, tqFiles, gifParam, previewParams } = submission;
    sending.send(() =>
      params.submit?.(
        fixNBSP(addressee ? `@${addressee.mention_name}\n\n${text}` : text),
        tqMedia,
        tqVideos,
        tqFiles,
        undefined,
        gifParam,
        previewParams,
        postIn === 'group' ? group?.id : undefined,
        privacy,
        schedule && schedule.toISOString(),
      ),
    );
  }

  return {
    addressee,
    isPost,
    kept,
    choices: { group, postIn, privacy, schedule } satisfies Choices,
    kinds,
    canSchedule,
    schedule,
    setSchedule,
    isBusy,
    sending,
    submit,
    initialGroup,
    group,
    setGroup,
    groupPicker,
    isInGroup,
    setPostIn,
    setPrivacy,
  };
}

export type PostForm = ReturnType<typeof usePostForm>;
