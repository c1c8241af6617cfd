/*
 * Lists a block's forum topics as rows with a title, the author, and voice and reply counts, next
 * to the author's avatar. The view makes a view model for each topic, and that model supplies the
 * texts and both press handlers, one for the topic and one for the author's profile. HookComponent
 * offers the external setup three places to step in: the whole view, a single row, and the details
 * within a row.
 */
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import type { ForumTopic, MemberRecord } from '@/api/records';
import { topicsActions } from '@/forums/topic/actions';
import { topicToViewModel, type TopicViewModel } from '@/forums/topic/viewModel';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { openTopicSingleScreen, useToUserBasedOnSettings } from '@/navigation';
import { select } from '@/platform/os';
import { useActions } from '@/store/react/useActions';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Avatar, getAvatar } from '@/ui/images';
import { useHasLargeText } from '@/ui/react/useHasLargeText';
import type { GlobalStyles } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { blockWidgetHOC } from './frame/blockWidgetHOC';
import { inColor, WidgetFrame, type RowProps, type WidgetViewProps } from './frame/WidgetFrame';
import { createBlockTopicsSelector } from './selectors';

/**
 * The row builds these two text styles and passes them along, so an external details component
 * gets the block's text color already applied.
 */
interface DetailsProps {
  topic: TopicViewModel;
  global: GlobalStyles;
  styles: Record<'title' | 'replyCount', StyleProp<TextStyle>>;
}

/**
 * The prop called styles is taken apart in the parameter list, so styles.meta and the others in
 * the body still mean the stylesheet at the end. With large text the line of author and counts may
 * wrap, and otherwise the author and the reply count shrink to fit.
 */
const Details = ({ topic, global, styles: { title, replyCount } }: DetailsProps) => {
  const hasLargeText = useHasLargeText();
  return (
    <>
      <Text style={title}>{topic.title}</Text>
      <View style={[styles.meta, hasLargeText && styles.wrapped]}>
        <Text numberOfLines={1} style={[global.itemMeta, styles.shrinking]}>
          {topic.author.name}
        </Text>
        <View style={global.dotSep} />
        <Text style={global.itemMeta}>{topic.voiceCount}</Text>
        <View style={global.dotSep} />
        <Text numberOfLines={1} style={replyCount}>
          {topic.replyCount}
        </Text>
      </View>
    </>
  );
};

/**
 * The last row keeps its border but makes it transparent, so its measurements match those of the
 * others. The avatar follows the row as a sibling, which puts it on top and gives it a press
 * target of its own.
 */
const TopicWidgetItem = ({ topic, isLast, textColor, global, colors }: RowProps & { topic: TopicViewModel }) => (
  <View style={!isLast && styles.aboveNext}>
    <DebouncedTouchable
      onPress={topic.toSingle}
      style={[styles.row, { borderColor: isLast ? 'transparent' : colors.borderColor }]}
    >
      <HookComponent
        Default={Details}
        Custom={getExternalCodeSetup().appPagesHooksApi.TopicsItemWidgetDetailsComponent}
        topic={topic}
        global={global}
        styles={{
          title: [global.itemTitle, styles.title, inColor(textColor)],
          replyCount: [global.itemMeta, styles.shrinking],
        }}
      />
    </DebouncedTouchable>
    {/* Over the row and not within it, where a screen reader wouldn't find it. */}
    <DebouncedTouchable accessibilityLabel={topic.author.name} onPress={topic.navigateToProfile} style={styles.avatar}>
      <Avatar size={40} source={{ uri: getAvatar(topic.author.avatar) }} />
    </DebouncedTouchable>
  </View>
);

function TopicsWidgetView(props: WidgetViewProps & { topics?: ForumTopic[]; onTopicSeeAllClick: () => unknown }) {
  const { topics = [], parentStyle } = props;
  const { t, global, colors } = useLook(props);
  // Built once per render for all topics. Two of the values come from hooks, which can't be called
  // in the map callback below.
  const options = {
    t,
    topicActions: useActions(topicsActions),
    toUserBasedOnSettings: useToUserBasedOnSettings(props.navigation),
  };
  return (
    <WidgetFrame of={props} name="topics" count={topics.length} onSeeAll={props.onTopicSeeAllClick}>
      <View style={global.widgetContent}>
        {topics.map((topic, at) => (
          <HookComponent
            key={topic.id}
            Default={TopicWidgetItem}
            Custom={getExternalCodeSetup().appPagesHooksApi.TopicItemWidgetComponent}
            topic={topicToViewModel(topic, options)}
            isLast={at === topics.length - 1}
            textColor={parentStyle?.textColor}
            global={global}
            colors={colors}
          />
        ))}
      </View>
    </WidgetFrame>
  );
}

/**
 * TopicsWidgetView doesn't read onTopicClick or onAvatarClick, as its rows press through the view
 * model. They are passed so that an external component in its place can open a topic or a profile
 * from the raw records.
 */
export const TopicsWidget = blockWidgetHOC('topics', createBlockTopicsSelector, ({ view, items, seeAll }) => (
  <HookComponent
    Default={TopicsWidgetView}
    Custom={getExternalCodeSetup().appPagesHooksApi.TopicsWidgetComponent}
    {...view}
    topics={items}
    onTopicSeeAllClick={seeAll}
    onTopicClick={(topic: ForumTopic) => openTopicSingleScreen(view.navigation, topic)}
    onAvatarClick={(member: MemberRecord) => view.toUserBasedOnSettings(undefined, member)}
  />
));

/**
 * The space between a row's content and its dividing line. The row's minimum height and the gap to
 * the next row follow from it, so this is the one value to change.
 */
const SPACING = select({ ios: 16, android: 14 });

/**
 * The start padding of 50 leaves room for the avatar of 40 and a gap of 10. The avatar ends at 3 +
 * 40 = 43 from the top, hence the minimum height: 43 + 16 = 59 on iOS and 43 + 14 = 57 on Android.
 * Even a topic with little text therefore keeps its line below the avatar.
 */
const styles = StyleSheet.create({
  row: {
    paddingStart: 50,
    paddingBottom: SPACING,
    minHeight: 43 + SPACING,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  aboveNext: { marginBottom: SPACING - 1 },
  avatar: { position: 'absolute', top: 3, start: 0 },
  title: { marginTop: 2, marginBottom: 5 },
  meta: { flexDirection: 'row', alignItems: 'center' },
  wrapped: { flexWrap: 'wrap' },
  shrinking: { flexShrink: 1 },
});
