/*
 * Builds the handlers behind a post's buttons: commenting, editing, joining a discussion, replying
 * quickly, reporting and changing the privacy. The hook gathers navigation, dispatch, texts and
 * settings, then closes over them in one memoized object. Most handlers open a screen and pass it
 * what it needs to finish the job, such as the submit function for an edit. The two inputs that
 * are callbacks let the calling screen step in.
 */
import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';
import { useDispatch } from 'react-redux';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { openScreen } from '@/navigation';
import type { Target } from '@/navigation/openScreens';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { activityActions } from '../actions';
import type { ActivityPageType } from '../constants';
import { useReport } from '../reporting';
import type { ActivityViewModel } from '../viewModel';

/** Opens a post with its comments; a stack holds each post once. */
export const readMore = (navigation: Target) => (id: Id) =>
  openScreen(navigation, 'ActivitySingleScreen', { id }, `ActivitySingle-${id}`);

export interface HandlerInputs {
  /**
   * Handed to the editing screen as `parent`; no handler here depends on its value.
   */
  activityPageType?: ActivityPageType;
  /** Takes the place of opening the post's own screen. */
  onCommentButtonPress?: (press: { id: Id; activity: ActivityViewModel; autoFocus: boolean }) => unknown;
  /**
   * Without it the returned `onChangePrivacy` is undefined rather than a function that does
   * nothing, so callers can tell that the choice isn't offered.
   */
  onChangePrivacy?: (item: ActivityViewModel) => unknown;
}

/** What the buttons of a post do, in a feed and on the post's own screen. */
export function useActivityHandlers(
  item: ActivityViewModel,
  { activityPageType, onCommentButtonPress, onChangePrivacy }: HandlerInputs,
) {
  const navigation = useNavigation();
  const dispatch = useDispatch();
  const { t } = useTranslation();
  const onReport = useReport('activity');
  const profileUser = useAppSelector(({ user }) => user.userObject ?? undefined);
  // Discussions and other posts have separate settings for link previews, so the key is chosen
  // before the settings are read.
  const previewSetting = item.isDiscussionActivity
    ? Settings.ENABLE_FORUM_LINK_PREVIEW
    : Settings.ENABLE_ACTIVITY_LINK_PREVIEW;
  const previewEnabled = useAppSelector((state) => Boolean(getPlatformSettings(state)[previewSetting]));

  // The handlers keep their identity until an input changes. A caller that passes a new callback
  // on each render gets a new set each time, and whatever depends on them renders again.
  return useMemo(() => {
    const { id, topicObject: topic } = item;

    // A given `onCommentButtonPress` replaces the rest: no reset is dispatched and no screen
    // opened. Otherwise the reset comes first, so that it is done by the time the screen opens.
    const onComment = (autoFocus = false) => {
      const params = { id, activity: item, autoFocus };
      if (onCommentButtonPress) return void onCommentButtonPress(params);
      dispatch(activityActions.activityResetComment(item));
      openScreen(navigation, 'ActivitySingleScreen', params);
    };

    const onEdit = () => {
      const params = {
        editingActivity: item,
        submit: item.actions.edit(item),
        parent: activityPageType,
        profileUser,
        groupId: item.activityData?.groupId,
      };
      openScreen(navigation, 'ActivitiesCreatePostScreen', params);
    };

    // Does nothing for a post without a topic. A `replyId` of 0 or undefined is left out of the
    // params, so the topic opens without a reply to go to.
    const openTopicAt = (replyId: Id) => {
      if (topic) openScreen(navigation, 'TopicsSingleScreen', { topic, ...(replyId ? { replyId } : {}) });
    };

    const onQuickReply = () => {
      if (!topic) return;
      // Runs after the reply has been sent from the other screen. If the result carries no id,
      // 'view reply' falls back on the item's parent.
      const onActionComplete = (reply?: { id?: Id }) =>
        AppAlert.alert(t('topic:repliedTo', { name: titleTrim(topic.title?.rendered) }), t('topic:quickReplyDesc'), [
          { text: t('topic:viewReply'), onPress: () => openTopicAt(reply?.id ?? item.parentId) },
          { text: t('common:close'), style: 'cancel' },
        ]);
      openScreen(navigation, 'NewReplyScreen', { topic, previewEnabled, onActionComplete });
    };

    return {
      onComment,
      onEdit,
      // Passes the parent's id as the reply to show; where that is 0, the topic simply opens.
      onJoinDiscussion: () => openTopicAt(item.parentId),
      onQuickReply,
      onReport,
      onChangePrivacy: onChangePrivacy && (() => onChangePrivacy(item)),
    };
  }, [
    item,
    navigation,
    dispatch,
    t,
    onReport,
    profileUser,
    previewEnabled,
    activityPageType,
    onCommentButtonPress,
    onChangePrivacy,
  ]);
}
