/*
 * Shows one topic under a cover that reacts to scrolling, with its replies below. The topic record
 * is turned into a view model for the header, while one memoized context carries the callbacks and
 * flags down to the replies. The route's params name the reply to go to, and the page writes back
 * to the same params, both to publish its actions and to drop that target. The sheets stay mounted
 * beside the cover and are opened by functions handed down to the header, the replies and the
 * button at the top right.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';
import type { ForumReply, ForumTopic } from '@/api/records';
import { MiniController } from '@/content/audio/MiniController';
import { useTranslation } from '@/i18n';
import { stripHTMLTags, titleTrim } from '@/lib/text';
import { useToUserBasedOnSettings } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { isUserAdmin } from '@/store/records/isUserAdmin';
import { CoverScreen } from '@/ui/cover';
import { EmptyListView } from '@/ui/lists';
import { useScrollableModal } from '@/ui/modals';
import { NAV_HEIGHT } from '@/ui/theme';
import type { ReplyContext } from '../../reply/viewModel';
import { initReplyOptions, initTopicOptions } from '../options';
import { useReplies } from '../useReplies';
import { useTopicActions, type TopicNavigation, type TopicParams } from '../useTopicActions';
import { useTopicVisits } from '../useTopicVisits';
import { extendTopicViewModel, buildTopic } from '../viewModel';
import { MoreButton } from './MoreButton';
import { ReplyList } from './ReplyList';
import { ActionsSheet, ClosedDiscussionSheet } from './sheets';
import { TopicHeader } from './TopicHeader';

export function TopicPage({ record, params }: { record: ForumTopic; params: TopicParams }) {
  const { t } = useTranslation();
  // The screen's own prop changes with every focus, which would render all rows again.
  const navigation = useNavigation<TopicNavigation & { goBack: () => void }>();
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  // A third or so of the window, but at least 240: a window 1000 high gives 270, while one of 800
  // would give 216 and so gets 240.
  const height = Math.floor(Math.max(240, useWindowDimensions().height / 3.7));
  const showsMedia = useAppSelector(({ config }) => Boolean(config.plugins?.forum_tessarine_media));
  const isAdmin = useAppSelector(({ user }) => isUserAdmin(user.userObject));
  const actions = useTopicActions(record, navigation, params.from);
  const replies = useReplies(record, params.replyId, params.replyPageNumber);
  useTopicVisits(record, navigation.goBack);

  const { openModal: onOpenAction, ...topicSheet } = useScrollableModal();
  const { openModal: openReplySheet, ...replySheet } = useScrollableModal();
  const { openModal: openClosedSheet, ...closedSheet } = useScrollableModal();
  const [currentReply, setCurrentReply] = useState<ForumReply>();

  // Until a reply has been chosen the empty object stands in for it, which has no permissions and
  // so yields an empty order.
  const { order: replyActionsOrder, labels: replyActionsObject } = initReplyOptions(currentReply ?? {}, t);
  // Memoized because the order is a dependency of the effect below: a new array on each render
  // would call setParams after each render.
  const { order: topicActionsOrder, labels: topicActionsObject } = useMemo(
    () => initTopicOptions(record, t),
    [record, t],
  );
  // Puts the opener and the order into the route's params, where code outside this component can
  // read them.
  useEffect(() => {
    navigation.setParams({ onOpenAction, topicActionsOrder });
  }, [navigation, onOpenAction, topicActionsOrder]);

  // Building and extending share one memo, so the view model changes only with its inputs. The
  // context below depends on it too, so an unstable input here renews both.
  const topic = useMemo(
    () =>
      extendTopicViewModel(buildTopic(record, { t, toUserBasedOnSettings }), record, {
        ...actions,
        navigation,
        showsMedia,
      }),
    [record, t, toUserBasedOnSettings, actions, navigation, showsMedia],
  );
  // Admins get false even when the topic is closed, so the flag means "closed for this user" and
  // not the state of the topic itself.
  const topicClosed = !isAdmin && Boolean(topic.is_closed);
  // Keeps its identity until a dependency changes. The state setter is missing from the
  // dependencies because React keeps it the same.
  const context = useMemo(
    (): ReplyContext => ({
      navigation,
      showsMedia,
      toUserBasedOnSettings,
      topicClosed,
      openClosedSheet,
      canReply: topic.canReply,
      answer: actions.answer,
      // The reply sheet takes its title, avatar and rows from this state, so the reply is set
      // along with opening. It isn't cleared on closing and stays until another reply is chosen.
      openActions: (reply) => {
        setCurrentReply(reply);
        openReplySheet();
      },
    }),
    [navigation, showsMedia, toUserBasedOnSettings, topicClosed, topic, actions, openClosedSheet, openReplySheet],
  );

  const header = (
    <TopicHeader
      record={record}
      topic={topic}
      topicCloseForUser={topicClosed}
      openClosedDiscussionModal={openClosedSheet}
    />
  );
  const privateDiscussion = (
    <ScrollView style={styles.private} contentContainerStyle={styles.privateContent}>
      {header}
      <EmptyListView
        emptyText={{
          title: t('empty:repliesNoPermissionsTitle'),
          icon: { fontIconName: 'comment-slash', weight: 400 },
        }}
      />
    </ScrollView>
  );
  // Params are merged by setParams, so both keys have to be set to undefined; leaving them out
  // would keep the old target.
  const endHighlight = () => navigation.setParams({ replyId: undefined, replyPageNumber: undefined });

  // Keys pressed in the sheets index actions.ofTopic and actions.ofReply, so a new option needs a
  // handler of the same name there. Reply handlers also take the reply, hence the check that one
  // was chosen.
  return (
    <>
      <CoverScreen
        height={height}
        // The list starts below the bar, so it has that much less to scroll.
        scrollRange={height - 2 * NAV_HEIGHT}
        title={topic.title}
        disableCoverZoom
        headerRightAuthWrapperProps={{ actionOnGuestLogin: 'showAlways' }}
        renderHeaderRight={(right) => topicActionsOrder.length > 0 && <MoreButton {...right} onPress={onOpenAction} />}
      >
        {({ scrollY }) =>
          topic.canSeeReplies ? (
            <ReplyList {...replies} {...{ header, context, scrollY, endHighlight }} replyId={params.replyId} />
          ) : (
            privateDiscussion
          )
        }
      </CoverScreen>
      <MiniController />
      <ActionsSheet
        {...topicSheet}
        title={topic.title}
        avatar={topic.author.avatar}
        order={topicActionsOrder}
        labels={topicActionsObject}
        onPress={(key) => actions.ofTopic[key]()}
      />
      <ActionsSheet
        {...replySheet}
        title={titleTrim(stripHTMLTags(currentReply?.content?.raw ?? ''))}
        avatar={currentReply?._embedded?.user?.[0]?.avatar_urls?.thumb}
        order={replyActionsOrder}
        labels={replyActionsObject}
        onPress={(key) => currentReply && actions.ofReply[key](currentReply)}
      />
      <ClosedDiscussionSheet {...closedSheet} />
    </>
  );
}

const styles = StyleSheet.create({ private: { marginTop: NAV_HEIGHT }, privateContent: { paddingBottom: 70 } });
