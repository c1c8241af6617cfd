/*
 * Lists sub-forums as pressable rows, each with a title and its counts of topics and replies. The
 * same list serves the directory and the section on a forum's screen. A row compares its sub-forum
 * by content, since a view model built anew may hold equal data in a new object.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { titleTrim } from '@/lib/text';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon, type GlyphName } from '@/ui/icons';
import { linesOf } from '@/ui/react/useHasLargeText';
import { useLook } from '@/ui/theme/look';
import type { ForumViewModel } from '../viewModel';

type SubForum = ForumViewModel['subForums'][number];

/** Renders again only when the forum has changed. */
export const SubForumItem = memo(
  ({ subForum }: { subForum: SubForum }) => {
    // Values from hooks are not held back by the memo, so the row can still render again when the
    // look changes.
    const { t, global, colors } = useLook();
    // The memo compares JSON, which leaves functions out. A new onClick alone does not render the
    // row again, so it has to do the same as the old one for equal data.
    const { topicCount, replyCount, onClick } = subForum;
    const title = titleTrim(subForum.title);
    // These phrases are only for the spoken label. On the screen the counts are bare numbers next
    // to icons, which would mean little when read aloud.
    const counts = [t('forums:topics', { count: topicCount }), t('forums:replies', { count: replyCount })];

    const renderIcon = (fontIconName: GlyphName) => (
      <Icon fontIconName={fontIconName} weight={400} size={16} tintColor={colors.textIconColor} />
    );
    return (
      <DebouncedTouchable accessibilityLabel={[title, ...counts].join(', ')} onPress={onClick} style={styles.row}>
        {/* Turned, it leads from the forum above to this one. */}
        <View style={styles.turned}>{renderIcon('corner-left')}</View>
        <Text numberOfLines={linesOf(2)} style={[global.subForumTitle, styles.title]}>
          {title}
        </Text>
        {renderIcon('user-friends-alt')}
        <Text style={[global.itemFooterMeta, styles.count]}>{topicCount}</Text>
        {renderIcon('reply')}
        <Text style={global.itemFooterMeta}>{replyCount}</Text>
      </DebouncedTouchable>
    );
  },
  (before, after) => JSON.stringify(before.subForum) === JSON.stringify(after.subForum),
);

/**
 * The id serves as key and must be unique within the list. An empty list renders nothing.
 */
export const SubForumList = ({ subForums }: { subForums: SubForum[] }) =>
  subForums.map((subForum) => <SubForumItem key={subForum.id} subForum={subForum} />);

/**
 * A minimum height instead of a fixed one, so that a title of several lines can make the row
 * taller.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 44, gap: 5 },
  turned: { transform: [{ rotate: '180deg' }] },
  title: { flex: 1, marginStart: 2 },
  count: { marginEnd: 4 },
});
