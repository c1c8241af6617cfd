/*
 * Default avatar, header and content of a reply, drawn from the view model that ReplyItem passes
 * in. They hold no state: presses go to functions on the view model, and widths and margins arrive
 * already computed. ReplyItem passes the same props to a custom part, so renaming one here also
 * changes what custom code receives.
 */
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { Attachments } from '@/media/attachments/Attachments';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Avatar } from '@/ui/images';
import { linesOf } from '@/ui/react/useHasLargeText';
import type { GlobalStyles } from '@/ui/theme';
import { PostHtml, type AttemptDeepLink } from '../../PostHtml';
import type { ThreadedReplyViewModel } from '../viewModel';

// The parts of a reply that custom code may replace.

interface PartProps {
  reply: ThreadedReplyViewModel;
  global: GlobalStyles;
}

/**
 * Avatar size plus the end margin of 10 makes 40 for nested replies and 50 for others.
 * threadLayout subtracts these same two numbers from the window width, so a new size or margin
 * here must be matched there, or the content width will be off.
 */
export const ReplyItemAvatar = ({
  reply: { author, navigateToProfile },
  isNested,
}: PartProps & { isNested: boolean }) => (
  <DebouncedTouchable aria-label={author.fullname} hitSlop={7} onPress={navigateToProfile} style={styles.avatar}>
    <Avatar size={isNested ? 30 : 40} source={{ uri: author.avatarUrl }} />
  </DebouncedTouchable>
);

interface HeaderProps extends PartProps {
  headerTitleStyle: StyleProp<TextStyle>;
  /**
   * Receives an empty string when the record has no date.
   */
  formatDateFunc: (date: string) => string;
}

/**
 * The name may shrink, so a long one is cut off instead of pushing the date out of the row. The
 * date is left out for a reported author.
 */
export const ReplyItemHeader = ({ reply, global, headerTitleStyle, formatDateFunc }: HeaderProps) => (
  <View style={styles.header}>
    <DebouncedTouchable onPress={reply.navigateToProfile} style={styles.name}>
      <Text numberOfLines={linesOf(1)} style={[global.itemName, headerTitleStyle]}>
        {reply.author.fullname}
      </Text>
    </DebouncedTouchable>
    {!reply.author.reported && <Text style={global.itemLightMeta}>{formatDateFunc(reply.date)}</Text>}
  </View>
);

interface ContentProps extends PartProps {
  content: string;
  preview: string;
  readMoreContentSize: number;
  attachmentMarginTop: number;
  computedWidth: number;
  attemptDeepLink: AttemptDeepLink;
}

export function ReplyItemContent(props: ContentProps) {
  // The content arrives already filtered and formatted. The preview replaces the one on the reply,
  // because the view model's own has not been through the CSS filter.
  const { reply, content, preview, computedWidth, attemptDeepLink } = props;
  // One margin for grid, GIF and link preview, whichever the reply has; documents keep a fixed 10.
  const above = { marginTop: props.attachmentMarginTop };
  return (
    <View>
      <PostHtml
        html={content}
        size={props.readMoreContentSize}
        width={computedWidth}
        attemptDeepLink={attemptDeepLink}
      />
      <Attachments
        item={{ ...reply, preview }}
        gridStyle={above}
        gifWidth={computedWidth - 30}
        gifStyle={[styles.gif, above]}
        documentStyle={styles.document}
        previewWidth={computedWidth}
        previewStyle={above}
        toUserBasedOnSettings={reply.navigateToProfile}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  avatar: { alignSelf: 'flex-start', marginEnd: 10 },
  header: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  name: { flexShrink: 1 },
  gif: { backgroundColor: '#F9F9F9' },
  document: { marginTop: 10 },
});
