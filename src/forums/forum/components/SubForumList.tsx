import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { titleTrim } from '@/store/text';
import type { ForumViewModel } from '@/store/viewModels';
import { DebouncedTouchable } from '@/ui/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import type { GlobalStyles, ThemeColors } from '@/ui/theme';

type SubForum = ForumViewModel['subForums'][number];

interface Look {
  global: GlobalStyles;
  colors: ThemeColors;
}

const Count = ({ icon, count, global, colors }: Look & { icon: string; count: string | number }) => (
  <View style={styles.count}>
    <Icon fontIconName={icon} weight={400} size={16} tintColor={colors.textIconColor} />
    <Text style={global.itemFooterMeta}>{count}</Text>
  </View>
);

/** Drawn anew only when something about the forum has changed. */
export const SubForumItem = memo(
  ({ subForum, ...look }: Look & { subForum: SubForum }) => {
    const { t } = useTranslation();
    const title = titleTrim(subForum.title);
    const { topicCount, replyCount } = subForum;
    const counts = [t('forums:topics', { count: topicCount }), t('forums:replies', { count: replyCount })];
    return (
      <DebouncedTouchable
        accessibilityLabel={[title, ...counts].join(', ')}
        onPress={subForum.onClick}
        style={styles.row}
      >
        {/* Turned, it leads from the forum above to this one. */}
        <View style={styles.turned}>
          <Icon fontIconName="corner-left" weight={400} size={16} tintColor={look.colors.textIconColor} />
        </View>
        <Text numberOfLines={2} style={[look.global.subForumTitle, styles.title]}>
          {title}
        </Text>
        <Count {...look} icon="user-friends-alt" count={topicCount} />
        <Count {...look} icon="reply" count={replyCount} />
      </DebouncedTouchable>
    );
  },
  (before, after) => JSON.stringify(before.subForum) === JSON.stringify(after.subForum),
);

export const SubForumList = ({ subForums, ...look }: Look & { subForums?: SubForum[] }) =>
  subForums?.map((subForum) => <SubForumItem key={subForum.id} subForum={subForum} {...look} />);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 44, gap: 8 },
  turned: { transform: [{ rotate: '180deg' }] },
  title: { flex: 1 },
  count: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
