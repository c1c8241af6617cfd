/*
 * Draws one reply on a member's profile: the author's header, then the shortened text and the
 * attachments. The raw record is first turned into a view model that also carries the handlers, so
 * a press on the row leads to the discussion and a press on the avatar to the author's profile.
 */
import { useNavigation } from '@react-navigation/native';
import { memo, useMemo } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { ForumReply } from '@/api/records';
import type { Id } from '@/lib/id';
import { stripHTMLTags, titleTrim } from '@/lib/text';
import { Attachments } from '@/media/attachments/Attachments';
import { useToUserBasedOnSettings } from '@/navigation';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Avatar } from '@/ui/images';
import { useFormatDate } from '@/ui/react/useFormatDate';
import { linesOf } from '@/ui/react/useHasLargeText';
import { GUTTER, useTheme } from '@/ui/theme';
import { replyToViewModel, type ReplyViewModel } from '../../reply/viewModel';
import { topicsActions } from '../../topic/actions';

/**
 * The avatar's hitSlop of 9 on each side widens the touch area to 26 + 2 × 9 = 44.
 */
const AVATAR = 26;
/**
 * 26 + 10 = 36. The header's gap is INDENT - AVATAR, so the body below starts exactly under the
 * author's name.
 */
const INDENT = AVATAR + 10;

function ProfileReplyHeader({ item: { author, date, navigateToProfile } }: { item: ReplyViewModel }) {
  const { global } = useTheme();
  const formatDate = useFormatDate();
  return (
    <View style={styles.header}>
      <DebouncedTouchable aria-label={author.fullname} hitSlop={9} onPress={navigateToProfile}>
        <Avatar size={AVATAR} source={{ uri: author.avatarUrl }} />
      </DebouncedTouchable>
      <View style={styles.texts}>
        <Text numberOfLines={linesOf(1)} style={global.itemAuthorName}>
          {author.fullname}
        </Text>
        <Text style={global.itemMeta}>{formatDate(date)}</Text>
      </View>
    </View>
  );
}

/** A member's reply, which opens its discussion at that reply. */
export const ProfileReplyItem = memo(({ item, index }: { item: ForumReply; index: number }) => {
  const { global } = useTheme();
  // Attachment previews need a width in numbers: the window less the indent and two gutters, one
  // from the row's start and one from the body's end. A 390 wide window leaves 354 less both
  // gutters. The hook follows rotation and resizing.
  const { width } = useWindowDimensions();
  const dispatch = useDispatch();
  const toUserBasedOnSettings = useToUserBasedOnSettings(useNavigation());
  // Built again only if the record or a handler changes, so a mere change of width reuses it.
  const reply = useMemo(() => {
    // A reply whose topic isn't known does nothing when pressed, as there is no discussion to
    // open.
    const navigateToTopic = (topicId: Id | undefined, replyId: Id) =>
      topicId && dispatch(topicsActions.navigateToTopic(topicId, replyId));
    return replyToViewModel(item, { replyActions: { navigateToTopic }, toUserBasedOnSettings });
  }, [item, dispatch, toUserBasedOnSettings]);

  return (
    // Not one button for screen readers, which could then not reach the buttons inside.
    <DebouncedTouchable
      accessible={false}
      accessibilityRole="none"
      onPress={reply.toSingle}
      style={[styles.row, index === 0 && styles.first]}
    >
      <ProfileReplyHeader item={reply} />
      <View style={[global.bottomBorder, styles.body]}>
        <Text role="link" style={global.itemText}>
          {titleTrim(stripHTMLTags(reply.shortContent))}
        </Text>
        <Attachments
          item={reply}
          gridStyle={styles.attachment}
          gifWidth={width - 90}
          gifStyle={styles.attachment}
          previewWidth={width - INDENT - 2 * GUTTER}
          previewStyle={styles.attachment}
          toUserBasedOnSettings={reply.navigateToProfile}
        />
      </View>
    </DebouncedTouchable>
  );
});

/**
 * Spacing uses start and end instead of left and right, so the row mirrors itself in right-to-left
 * languages.
 */
const styles = StyleSheet.create({
  row: { paddingTop: 14, paddingStart: GUTTER },
  first: { marginTop: 5 },
  header: { flexDirection: 'row', alignItems: 'center', gap: INDENT - AVATAR },
  texts: { flex: 1 },
  body: { marginStart: INDENT, paddingTop: 6, paddingBottom: 14, paddingEnd: GUTTER },
  attachment: { marginTop: 10 },
});
