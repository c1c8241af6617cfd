/*
 * Draws the bar above a group: the way back with the shortened title, and on the right a pencil
 * that opens the post editor. HeaderRight also works out the subscription state, its toggle and
 * the extra action buttons. PostButton ignores these; they are passed for a custom
 * HeaderRightComponent, which HookComponent is given as the alternative.
 */
import { useDispatch } from 'react-redux';
import { useSubmitPost } from '@/activity/feed/useSubmitPost';
import { useReport } from '@/activity/reporting';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { isColorDark } from '@/lib/colors';
import { isSameId } from '@/lib/id';
import { openScreen, type Navigation } from '@/navigation';
import { subscriptionActions } from '@/notifications/subscriptions/actions';
import { BackHeader } from '@/ui/header/BackHeader';
import { IconButton } from '@/ui/icons';
import { useFocusedSelector } from '@/ui/react/useFocusedSelector';
import { WHITE_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { groupAdditionalActionButtons } from '../../actionButtons';
import type { OnLinkPress } from '../../directory/components/GroupActionSheet';
import type { OpenGroup } from '../useGroup';

/**
 * Counts the kept characters without the three dots, so a title of 21 becomes 23 long and one of
 * 20 stays whole.
 */
const LONGEST_TITLE = 20;

/** By characters, so that no emoji is cut in two. */
const shortened = (title: string) => {
  const characters = Array.from(title);
  return characters.length > LONGEST_TITLE ? `${characters.slice(0, LONGEST_TITLE).join('')}...` : title;
};

/**
 * Renders nothing for someone who can't post, which leaves the right side of the bar empty.
 */
const PostButton = ({
  canPost,
  openCreateActivityScreen,
}: {
  canPost: boolean;
  openCreateActivityScreen: () => void;
}) => {
  const { t, colors } = useLook();
  return canPost ? (
    <IconButton
      icon={{ fontIconName: 'pencil', weight: 200 }}
      size={24}
      tintColor={colors.headerIconColor}
      hitSlop={6}
      accessibilityLabel={t('activities:createPostHeaderTitle')}
      pressHandler={openCreateActivityScreen}
    />
  ) : null;
};

interface Props extends Pick<OpenGroup, 'record' | 'group'> {
  navigation: Navigation;
  canSubscribe: boolean;
  onLinkPress: OnLinkPress;
}

const HeaderRight = ({ record, group, navigation, canSubscribe, onLinkPress }: Props) => {
  const look = useLook();
  const { colors } = look;
  const dispatch = useDispatch();
  const submit = useSubmitPost(group.id);
  const onReport = useReport('groups');
  const isSubscribed = group.isGroupSubcribed;
  // Subscribing is tracked by the group's id, but unsubscribing by the subscription's own id, the
  // one that the removal is sent with.
  const subscriptionLoading = useFocusedSelector(
    ({ socialGroups: { subscribe, unsubscribe } }) =>
      isSameId(subscribe.loading, group.id) || isSameId(unsubscribe.loading, group.subscribedId),
  );

  // Toggles by the current state: for group 12 with subscription 80 it sends 80 to unsubscribe, or
  // 12 to subscribe. The name falls back to '' because a record may lack it.
  const subscribeToGroup = () =>
    dispatch(
      isSubscribed
        ? subscriptionActions.requestNotificationSubscriptionRemove(group.subscribedId, record.name ?? '', 'group')
        : subscriptionActions.addNewNotificationSubscription('group', group.id, record.name ?? ''),
    );

  // The colour for the unsubscribed state follows the header's background: white on a dark one,
  // the usual icon colour on a light one. Props written below the spread of `look` win over its
  // keys of the same name.
  return (
    <HookComponent
      Default={PostButton}
      Custom={getExternalCodeSetup().socialGroupSingleApi.HeaderRightComponent}
      canPost={group.canPost}
      openCreateActivityScreen={() =>
        openScreen(navigation, 'ActivitiesCreatePostScreen', { groupId: group.id, submit })
      }
      {...look}
      {...{ group, navigation, onLinkPress, isSubscribed, canSubscribe, subscriptionLoading, subscribeToGroup }}
      styles={{ icon: { width: 24, height: 24 } }}
      fontIconName="pencil"
      fontIconWeight={200}
      fontIconSubscribeName={isSubscribed ? 'bell' : 'bell-slash'}
      fontIconSubscribeWeight={isSubscribed ? '300' : '400'}
      colorForUnsubscribedState={isColorDark(colors.headerBg) ? WHITE_COLOR : colors.iconsColor}
      headerColor={colors.headerColor}
      actionButtons={groupAdditionalActionButtons({ group, onReport })}
    />
  );
};

export const GroupTopBar = (props: Props) => (
  <BackHeader
    navigation={props.navigation}
    backText={shortened(props.group.title)}
    headerRight={<HeaderRight {...props} />}
  />
);
