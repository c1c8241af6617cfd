import { useMemo, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useSelector } from 'react-redux';
import { useReport } from '@/activity';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { navigateCommand, toAddTopicScreen, type ScreenInputs } from '@/navigation';
import { select } from '@/platform/os';
import { getPlatformSettings } from '@/store/config';
import type { Forum } from '@/store/records';
import type { RootState } from '@/store/state';
import type { ForumViewModel } from '@/store/viewModels';
import { CoverScreen } from '@/ui/cover';
import type { RemoteImage } from '@/ui/images';
import { useLook } from '@/ui/look';
import { DEVICE_HEIGHT, GUTTER } from '@/ui/theme';
import { useFormatDate } from '@/ui/useFormatDate';
import { ForumTopicsContainer } from '../../topic/components/TopicList';
import { forumActionButtons } from '../actionButtons';
import { ForumHeader } from '../components/ForumHeader';
import { ForumHeaderRight } from '../components/ForumHeaderRight';
import { SubForumsSection } from '../components/SubForumsSection';
import { useForumViewModel } from '../useForumViewModel';
import { useShownForum, type ForumInputs } from '../useShownForum';

type Props = ScreenInputs & ForumInputs;

const coverHeight = () =>
  getExternalCodeSetup().forumSingleHooksApi.forumSingleHeaderHeight ?? Math.floor(Math.min(290, DEVICE_HEIGHT / 2.7));

const useActionButtons = (forum: Forum, navigation: Props['navigation']) => {
  const settings = useSelector(getPlatformSettings);
  const userObject = useSelector(({ user }: RootState) => user.userObject);
  const onReport = useReport('forum');
  return useMemo(() => {
    const createDiscussion = () =>
      requestAnimationFrame(() => toAddTopicScreen(navigation, { action: 'newForum', from: 'forum', forum }));
    const buttons = forumActionButtons({ forum, settings, userObject, createDiscussion, onReport });
    return getExternalCodeSetup().forumSingleHooksApi.filteredForumActionButtons(buttons);
  }, [forum, settings, userObject, onReport, navigation]);
};

const TopicsTitle = ({ forum }: { forum: ForumViewModel }) => {
  const { t, global } = useLook({});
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

const ForumPage = ({ forum: record, navigation }: { forum: Forum; navigation: Props['navigation'] }) => {
  const forum = useForumViewModel(record);
  const actionButtons = useActionButtons(record, navigation);
  const look = useLook({});
  const formatDateFunc = useFormatDate();
  const online = useSelector(({ network }: RootState) => network.online);
  const scrollY = useSharedValue(0);
  const [HEADER_HEIGHT] = useState(coverHeight);
  const { customHeaderBackground, HeaderRightComponent } = getExternalCodeSetup().forumSingleHooksApi;
  const [CustomRight] = useState(() => HeaderRightComponent);
  const sheet = { ...look, forum, actionButtons };

  const navigateToGroup = () => {
    const { group } = forum;
    navigation.dispatch(
      navigateCommand({ name: 'GroupsSingleScreen', params: { group }, key: `GroupsSingleScreen-${group?.id}` }),
    );
  };

  const header = (
    <>
      <ForumHeader
        {...sheet}
        HEADER_HEIGHT={HEADER_HEIGHT}
        disableActionButtons={!online}
        navigateToGroup={navigateToGroup}
        formatDateFunc={formatDateFunc}
      />
      {forum.canSeeSubForums && (
        <SubForumsSection
          {...look}
          forum={forum}
          subForums={forum.subForums}
          subforumsWrapStyle={styles.subForums}
          renderTitle={() => <TopicsTitle forum={forum} />}
        />
      )}
    </>
  );
  const emptyText = {
    title: look.t(forum.canSeeTopics ? 'empty:topicsTitle' : 'empty:topicsNoPermissionsTitle'),
    icon: { fontIconName: 'newspaper', weight: 400 },
  };
  return (
    <CoverScreen
      y={scrollY}
      height={HEADER_HEIGHT}
      source={(customHeaderBackground as RemoteImage | undefined) ?? forum.coverImage}
      thumbnailSource={forum.coverImageThumbnail}
      title={forum.title}
      disableCoverZoom
      headerRightAuthWrapperProps={{ actionOnGuestLogin: 'showAlways' }}
      renderHeaderRight={(right) => (
        <HookComponent Default={ForumHeaderRight} Custom={CustomRight} {...right} {...sheet} />
      )}
    >
      <ForumTopicsContainer
        disableNav
        forumId={forum.id}
        scrollY={scrollY}
        headerHeight={HEADER_HEIGHT}
        listWrapStyle={styles.list}
        listProps={{ ListHeaderComponent: header, emptyText }}
      />
    </CoverScreen>
  );
};

/** One forum: what it is about, its own forums and its discussions. */
export default function ForumsSingleScreen(props: Props) {
  const forum = useShownForum(props);
  if (!forum) return <ActivityIndicator size={select<number | 'small'>({ ios: 'small', android: 20 })} />;
  return <ForumPage navigation={props.navigation} forum={forum} />;
}

const styles = StyleSheet.create({
  list: { backgroundColor: 'transparent' },
  subForums: { paddingTop: 24, paddingStart: 16, paddingEnd: 22 },
  title: { gap: 4, paddingTop: 24, paddingBottom: 8, paddingHorizontal: GUTTER },
});
