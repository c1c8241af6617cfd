/*
 * Supplies the pieces that make up a topic's header: title, content, reply button and counts. Each
 * one is a plain function of its props and takes the same view model and look, so one can be
 * exchanged without touching the others. What depends on the user or the layout, such as the
 * closed flag and the width, is worked out by the caller.
 */
import { useIsFocused } from '@react-navigation/native';
import type { ComponentProps } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { BlocksRenderer } from '@/blocks/renderer/BlocksRenderer';
import { renderPreviewData } from '@/content/html/renderPreviewData';
import { getReferer } from '@/store/config';
import type { transformBlocks } from '@/store/records/contentBlocks';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { GUTTER, type GlobalStyles, type ThemeColors } from '@/ui/theme';
import { PostHtml, type AttemptDeepLink } from '../../PostHtml';
import { ReplyButton } from '../../reply/components/ReplyButton';
import type { SingleTopicViewModel } from '../viewModel';

// The parts of a topic's header that custom code may replace.

interface PartProps {
  topic: SingleTopicViewModel;
  global: GlobalStyles;
  colors: ThemeColors;
}

export const TopicTitle = ({ topic, global }: PartProps) => (
  <Text role="heading" style={[global.topicSingleTitle, styles.spaced]}>
    {topic.title}
  </Text>
);

interface ContentProps extends PartProps {
  content: string;
  preview: string;
  /**
   * Decides the rendering: with at least one block the HTML in content is not used.
   */
  contentNative: ReturnType<typeof transformBlocks>;
  computedWidth: number;
  attemptDeepLink: AttemptDeepLink;
}

/**
 * Applies to the HTML rendering only; blocks are shown without it.
 */
const READ_MORE_SIZE = 400;

/**
 * A component of its own, so the focus hook runs only while there are blocks to show. Scrolling is
 * off because the page around them scrolls.
 */
const PostBlocks = (props: Pick<ComponentProps<typeof BlocksRenderer>, 'blocks' | 'width'>) => (
  <BlocksRenderer {...props} scrollEnabled={false} isNavActive={useIsFocused()} isContent isByMember />
);

/**
 * An empty list of blocks falls back to HTML. The preview follows either form, and an empty one
 * leaves no gap.
 */
export const TopicContent = ({
  content,
  preview,
  contentNative,
  computedWidth,
  attemptDeepLink,
  colors,
}: ContentProps) => (
  <View style={styles.spaced}>
    {contentNative.length > 0 ? (
      <View style={styles.blocks}>
        <PostBlocks blocks={contentNative} width={computedWidth} />
      </View>
    ) : (
      <PostHtml html={content} size={READ_MORE_SIZE} width={computedWidth} attemptDeepLink={attemptDeepLink} />
    )}
    {preview ? (
      <View style={styles.preview}>
        {renderPreviewData(preview, true, computedWidth, getReferer(), attemptDeepLink, colors)}
      </View>
    ) : null}
  </View>
);

export interface ClosedProps {
  topicCloseForUser: boolean;
  openClosedDiscussionModal: () => void;
}

/**
 * Goes by the flag passed in and not by the topic's own state, so an admin can still reply to a
 * closed topic.
 */
export const TopicReplyButton = ({ topic, topicCloseForUser, openClosedDiscussionModal }: PartProps & ClosedProps) => (
  <GuestAuthWrapper>
    <ReplyButton isClosed={topicCloseForUser} onReply={topic.newReply} onClosed={openClosedDiscussionModal} />
  </GuestAuthWrapper>
);

/**
 * Three voices and twelve replies read "3 • 12".
 */
export const TopicMetadata = ({ topic, global }: PartProps) => (
  <Text style={[global.itemMeta, styles.atEnd]}>{`${topic.voiceCount} • ${topic.replyCount}`}</Text>
);

const styles = StyleSheet.create({
  spaced: { marginBottom: 20 },
  // Blocks keep their own distance from the screen's sides.
  blocks: { marginHorizontal: -GUTTER },
  preview: { marginTop: 10 },
  atEnd: { marginStart: 'auto' },
});
