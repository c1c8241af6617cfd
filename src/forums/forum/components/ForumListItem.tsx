/*
 * Draws one forum of the directory: picture, title, short description, topic count, and the
 * sub-forums below. Pressing the upper part opens the forum through the view model's toSingle,
 * which the header of the actions sheet uses too. The sub-forums and the three dots lie outside
 * that touchable, so each handles its own presses. The layout rests on the constants at the end,
 * which keep the texts clear of the picture.
 */
import { StyleSheet, Text, View } from 'react-native';
import { MoreActionsButton, type ActionButtonSpec } from '@/ui/actionSheet';
import type { Translate } from '@/i18n';
import { shortContent } from '@/lib/text';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Avatar } from '@/ui/images';
import { linesOf } from '@/ui/react/useHasLargeText';
import { GUTTER, type GlobalStyles, type ThemeColors } from '@/ui/theme';
import { getForumAvatarSource } from '../avatar';
import type { ForumViewModel } from '../viewModel';
import { ForumContent } from './ForumContent';
import { SubForumList } from './SubForumList';

interface Props {
  forum: ForumViewModel;
  /**
   * Computed by the parent, so the row does not read the store for it.
   */
  actionButtons: ActionButtonSpec[];
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}

/** A forum's row in the directory. */
export const ForumListItem = ({ forum, actionButtons, global, colors, t }: Props) => {
  const image = getForumAvatarSource(forum);
  // An empty result leaves out the whole text element, and with it the gap that it would take up.
  const text = shortContent(forum.shortContent);
  // Both are needed: the member must be allowed to see the sub-forums, and there must be at least
  // one.
  const hasSubForums = forum.canSeeSubForums && forum.subForums.length > 0;
  // A description made only of white space counts as none, and the sheet then gets no inner
  // content instead of an empty block.
  return (
    <View style={styles.row}>
      <View style={[styles.content, global.bottomBorder]}>
        <DebouncedTouchable onPress={forum.toSingle} activeOpacity={0.6} style={styles.forum}>
          <Avatar size={AVATAR} source={image} type="group" style={styles.avatar} />
          <Text style={[global.forumListTitle, styles.title]}>{forum.title}</Text>
          {text !== '' && (
            <Text numberOfLines={linesOf(2)} style={global.itemAltDesc}>
              {text}
            </Text>
          )}
          <Text style={global.itemFooterMeta}>{forum.topicCount}</Text>
        </DebouncedTouchable>
        {hasSubForums && <SubForumList subForums={forum.subForums} />}
      </View>
      <View style={styles.more}>
        <GuestAuthWrapper actionOnGuestLogin="hide">
          <MoreActionsButton
            object={forum}
            actionButtons={actionButtons}
            color={colors.textIconColor}
            headerProps={{ title: forum.title, avatarSource: image, onClick: forum.toSingle }}
            renderInnerContent={forum.content.trim() ? () => <ForumContent html={forum.content} /> : undefined}
            touchableStyle={styles.dots}
            accessibilityLabel={`${t('common:more')}: ${forum.title}`}
          />
        </GuestAuthWrapper>
      </View>
    </View>
  );
};

const AVATAR = 50;
/**
 * The gutter, the picture's 50 and a gap of 12, so the texts start 62 past the gutter.
 */
const TEXT_START = GUTTER + AVATAR + 12;

/**
 * The row's padding and the touchable's negative margin must stay equal. Together they stretch the
 * touchable to the row's edge, while its own padding moves the texts back to where they were. The
 * picture is positioned absolutely in that space, and its top of 14 matches the vertical padding
 * so that it lines up with the title. The title's 40 at the end leaves room for the dots, which
 * float over the corner.
 */
const styles = StyleSheet.create({
  row: { paddingStart: TEXT_START },
  content: { paddingEnd: GUTTER },
  /** Extends the touch target over the picture. */
  forum: { gap: 4, marginStart: -TEXT_START, paddingStart: TEXT_START, paddingVertical: 14 },
  avatar: { position: 'absolute', top: 14, start: GUTTER },
  title: { paddingEnd: 40 },
  more: { position: 'absolute', top: 2, end: 2 },
  dots: { padding: 8 },
});
