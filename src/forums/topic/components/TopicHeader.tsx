/*
 * Draws the opened discussion with its content, attachments, tags, author and footer. Data arrives
 * in two forms: `record` is the stored topic, read for permissions, action buttons and native
 * blocks, while `topic` is the view model that the parts display. The title, content, author row,
 * reply button and metadata go through `HookComponent`, which is given a default and a possible
 * custom part. The props passed here are therefore also what custom parts rely on.
 */
import { useNavigation } from '@react-navigation/native';
import { memo, useMemo } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { ForumTopic } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { filterContentCss } from '@/lib/html';
import { Attachments } from '@/media/attachments/Attachments';
import { useDeeplinkClickHandler, type Navigation } from '@/navigation';
import { getPlatformSettings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { transformBlocks } from '@/store/records/contentBlocks';
import { ClosedLabel } from '@/ui/labels/ClosedLabel';
import { useFormatDate } from '@/ui/react/useFormatDate';
import { FontWeights, GUTTER, useTheme } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { topicActionButtons } from '../actionButtons';
import type { SingleTopicViewModel } from '../viewModel';
import { TopicItemHeader } from './TopicItemHeader';
import { TopicContent, TopicMetadata, TopicReplyButton, TopicTitle, type ClosedProps } from './topicParts';

/**
 * Empty names and duplicates are dropped: `a, b,,a` shows `a` and `b`. Since the names are unique,
 * they can serve as React keys.
 */
function Tags({ tags }: { tags: string }) {
  const { global } = useTheme();
  // The site puts a space after each comma; the reply editor, whose text is cached, does not.
  const names = new Set(tags.split(/,\s*/).filter(Boolean));
  return (
    <View style={styles.tags}>
      {[...names].map((name) => (
        <View key={name} style={[global.topicTag, styles.tag]}>
          <Text numberOfLines={1} style={global.topicTagText}>
            {name}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * The fields from `ClosedProps` are gathered in `closed` and passed on to the reply button alone.
 */
interface Props extends ClosedProps {
  record: ForumTopic;
  topic: SingleTopicViewModel;
}

/** The discussion itself, above its replies. */
export const TopicHeader = memo(({ record, topic, ...closed }: Props) => {
  const { t, global, colors } = useLook();
  const { tagsStyles } = useTheme();
  const { width } = useWindowDimensions();
  const navigation = useNavigation<Navigation>();
  const { attemptDeepLink } = useDeeplinkClickHandler(navigation);
  const formatDateFunc = useFormatDate();
  const config = useAppSelector((state) => state.config);
  const fonts = useAppSelector((state) => state.fonts);
  const settings = useAppSelector(getPlatformSettings);
  const { id, content_native: blocks } = record;
  // Transforms the blocks again only when the topic's id or the blocks themselves change, not when
  // the theme or window does. Topic 12 gets the key `topics-single-12`. Anything but an array
  // gives an empty list, so the content part can count on getting one.
  const contentNative = useMemo(
    () => (Array.isArray(blocks) ? transformBlocks(`topics-single-${id}`, blocks) : []),
    [id, blocks],
  );
  // Read while rendering rather than at import, so parts set up after this module has loaded can
  // still be found.
  const { topicSingleApi, topicsApi } = getExternalCodeSetup();
  // The title, content, reply button and metadata share these props; the author row gets its own
  // set.
  const part = { t, global, colors, topic };

  // `computedWidth` takes off one `GUTTER` for each side, matching the padding of `box`, so the
  // two must change together. Gifs take 0.6 of the full window: 240 in a window 400 wide. For the
  // author row, a custom part for the single topic goes before the one for topic lists. No
  // `onReport` is passed, so its buttons have no report action. Without the reply permission, the
  // footer holds just the metadata.
  return (
    <View>
      {record.is_closed ? <ClosedLabel {...{ t, global, colors }} containerStyle={styles.closed} /> : null}
      <View
        style={[
          global.bottomBorder,
          styles.box,
          topic.actionStates?.spam ? global.itemSpam : { backgroundColor: colors.bodyFrontBg },
        ]}
      >
        <HookComponent Default={TopicTitle} Custom={topicSingleApi.TopicTitleComponent} {...part} />
        <HookComponent
          Default={TopicContent}
          Custom={topicSingleApi.TopicContentComponent}
          {...part}
          {...{ tagsStyles, attemptDeepLink, config, fonts, navigation, contentNative }}
          content={filterContentCss(topic.content)}
          preview={filterContentCss(topic.preview)}
          computedWidth={width - 2 * GUTTER}
        />
        <Attachments
          item={topic}
          gridStyle={styles.spaced}
          gifWidth={0.6 * width}
          gifStyle={styles.spaced}
          documentStyle={styles.document}
          toUserBasedOnSettings={topic.navigateToProfile}
        />
        {topic.topicTags ? <Tags tags={topic.topicTags} /> : null}
        <HookComponent
          Default={TopicItemHeader}
          Custom={topicSingleApi.TopicItemHeader ?? topicsApi.TopicItemHeader}
          {...{ global, formatDateFunc }}
          item={topic}
          textColor={colors.textColor}
          linkColor={colors.linkColor}
          light={false}
          alignItems="flex-start"
          avatarSize={38}
          actionButtons={topicActionButtons({ topic: record, settings })}
          titleStyle={styles.author}
        />
        <View style={styles.footer}>
          {record.current_user_permissions?.reply ? (
            <HookComponent Default={TopicReplyButton} Custom={topicSingleApi.TopicReplyButton} {...part} {...closed} />
          ) : null}
          <HookComponent Default={TopicMetadata} Custom={topicSingleApi.TopicMetadataComponent} {...part} />
        </View>
      </View>
    </View>
  );
});

/**
 * `gap` spaces the tags, so `tag` sets the margins from the global style back to 0. Its `maxWidth`
 * keeps a long name within the row, where the one-line text is cut short.
 */
const styles = StyleSheet.create({
  closed: { alignItems: 'flex-start', marginTop: 10, marginStart: GUTTER },
  box: { paddingHorizontal: GUTTER, paddingVertical: 12 },
  spaced: { marginBottom: 20 },
  document: { marginBottom: 10 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginBottom: 20 },
  tag: { maxWidth: '100%', marginRight: 0, marginBottom: 0 },
  author: { fontSize: 15, fontWeight: FontWeights.semiBold },
  footer: { flexDirection: 'row', alignItems: 'center', marginTop: 16 },
});
