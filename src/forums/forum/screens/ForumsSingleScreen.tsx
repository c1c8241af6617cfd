/*
 * Draws one forum under a cover, with its header and sub-forums at the head of its topic list. The
 * route's inputs become a record through useShownForum, and ForumPage mounts only once there is
 * one, so its hooks can count on a forum. The page shows a view model made from that record, while
 * the action buttons work on the record itself. Custom code can change the header's height,
 * background, right side and buttons.
 */
import { useMemo, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useReport } from '@/activity/reporting';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { toAddTopicScreen, type Navigation, type ScreenInputs } from '@/navigation';
import { select } from '@/platform/os';
import { getPlatformSettings } from '@/store/config';
import type { Forum } from '@/api/records';
import { useAppSelector } from '@/store/react/useAppSelector';
import { CoverScreen } from '@/ui/cover';
import { StatusBarManager, type BarStyle } from '@/ui/device/statusBar';
import type { RemoteImage } from '@/ui/images';
import { useLook } from '@/ui/theme/look';
import { DEVICE_HEIGHT, GUTTER } from '@/ui/theme';
import { useFormatDate } from '@/ui/react/useFormatDate';
import { ForumTopicsContainer } from '../../topic/components/TopicList';
import { forumActionButtons } from '../actionButtons';
import { ForumHeader } from '../components/ForumHeader';
import { ForumHeaderRight } from '../components/ForumHeaderRight';
import { SubForumsSection } from '../components/SubForumsSection';
import { useForumViewModel } from '../useForumViewModel';
import { useShownForum, type ForumInputs } from '../useShownForum';
import type { ForumViewModel } from '../viewModel';

/** Custom code's choices, read once when the screen mounts. */
const chooseParts = () => {
  // A custom height of 0 counts as none. The fallback is a share of the screen with a ceiling of
  // 290: a device height of 700 gives 259, and 800 would give 296 but is held at 290.
  const { forumSingleHeaderHeight, HeaderRightComponent } = getExternalCodeSetup().forumSingleHooksApi;
  return {
    height: forumSingleHeaderHeight || Math.floor(Math.min(290, DEVICE_HEIGHT / 2.7)),
    HeaderRightComponent,
  };
};

/**
 * Builds the buttons from the forum, the settings and the user, then passes them through custom
 * code's filter. The filter runs again only when one of the memo's inputs changes.
 */
const useActionButtons = (forum: Forum, navigation: Navigation) => {
  const settings = useAppSelector(getPlatformSettings);
  const userObject = useAppSelector(({ user }) => user.userObject);
  const onReport = useReport('forum');
  return useMemo(() => {
    // Opening the editor waits for the next animation frame instead of running within the press.
    const createDiscussion = () =>
      requestAnimationFrame(() => toAddTopicScreen(navigation, { action: 'newForum', from: 'forum', forum }));
    const buttons = forumActionButtons({ forum, settings, userObject, createDiscussion, onReport });
    return getExternalCodeSetup().forumSingleHooksApi.filteredForumActionButtons(buttons);
  }, [forum, settings, userObject, onReport, navigation]);
};

/**
 * SubForumsSection gets this as renderTitle, so without the right to see sub-forums the title
 * isn't rendered either.
 */
const TopicsTitle = ({ forum }: { forum: ForumViewModel }) => {
  const { t, global } = useLook();
  const date = useFormatDate()(forum.lastActive);
  return (
    <View style={styles.title}>
      <Text role="heading" style={global.screenTitle}>
        {t('forums:topicsTitle')}
      </Text>
      <View style={global.row}>
        <Text style={global.itemMeta}>{forum.topicCount}</Text>
        <View style={global.dotSep} />
        <Text style={global.itemMeta}>{t('common:updated', { date })}</Text>
      </View>
    </View>
  );
};

const ForumPage = ({ record, navigation }: { record: Forum; navigation: Navigation }) => {
  const look = useLook();
  const forum = useForumViewModel(record);
  const sheet = { forum, actionButtons: useActionButtons(record, navigation) };
  const [{ height, HeaderRightComponent }] = useState(chooseParts);
  // CoverScreen sets this style through onSetStatusStyle, and the forum's header receives it as
  // contentStyle, so both work from one value.
  const [contentStyle, setContentStyle] = useState<BarStyle>(StatusBarManager.darkStyle);
  // Read on each render, unlike the height and the right-hand component, which keep their values
  // from the first one.
  const { customHeaderBackground } = getExternalCodeSetup().forumSingleHooksApi;

  // The topic list takes this element as its ListHeaderComponent, which is why it is built here
  // and not placed beside the list.
  const header = (
    <>
      <ForumHeader {...sheet} HEADER_HEIGHT={height} contentStyle={contentStyle} />
      {forum.canSeeSubForums && (
        <SubForumsSection
          subForums={forum.subForums}
          subforumsWrapStyle={styles.subForums}
          renderTitle={() => <TopicsTitle forum={forum} />}
        />
      )}
    </>
  );
  // A list can be empty because nothing was written or because the user may not see the topics,
  // and the title tells which.
  const emptyText = {
    title: look.t(forum.canSeeTopics ? 'empty:topicsTitle' : 'empty:topicsNoPermissionsTitle'),
    icon: { fontIconName: 'newspaper', weight: 400 } as const,
  };
  // The forum's own cover is used only when the custom background is null or undefined.
  return (
    <CoverScreen
      height={height}
      source={(customHeaderBackground as RemoteImage | undefined) ?? forum.coverImage}
      thumbnailSource={forum.coverImageThumbnail}
      title={forum.title}
      onSetStatusStyle={setContentStyle}
      disableCoverZoom
      headerRightAuthWrapperProps={{ actionOnGuestLogin: 'showAlways' }}
      renderHeaderRight={(right) => (
        <HookComponent {...look} {...right} {...sheet} Default={ForumHeaderRight} Custom={HeaderRightComponent} />
      )}
    >
      {(inputs) => (
        <ForumTopicsContainer {...inputs} forumId={forum.id} listProps={{ ListHeaderComponent: header, emptyText }} />
      )}
    </CoverScreen>
  );
};

/** One forum: its description, sub-forums and discussions. */
export default function ForumsSingleScreen({
  navigation,
  ...inputs
}: ScreenInputs<'ForumsSingleScreen'> & ForumInputs) {
  // Undefined is possible when just a forumId was passed and the cache doesn't hold that forum.
  // The spinner then stays until the cache has it.
  const record = useShownForum(inputs);
  if (!record) return <ActivityIndicator size={select<number | 'small'>({ ios: 'small', android: 20 })} />;
  return <ForumPage record={record} navigation={navigation} />;
}

const styles = StyleSheet.create({
  subForums: { paddingTop: 24, paddingStart: 16, paddingEnd: 22 },
  title: { gap: 4, paddingTop: 24, paddingBottom: 8, paddingHorizontal: GUTTER },
});
