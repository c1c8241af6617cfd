/*
 * Draws one discussion as a touchable row, with a button for more actions laid over its corner.
 * The view model brings the texts and `toSingle`, which opens the discussion both from the row and
 * from the header of the action sheet. Whether a row is drawn again on new props is decided by
 * `isSame`, mainly from the topic's hash.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { MoreActionsButton, type ActionButtonSpec } from '@/ui/actionSheet';
import type { Translate } from '@/i18n';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Avatar, getAvatar } from '@/ui/images';
import { linesOf, useHasLargeText } from '@/ui/react/useHasLargeText';
import { GUTTER, type GlobalStyles, type ThemeColors } from '@/ui/theme';
import type { TopicViewModel } from '../viewModel';

export interface TopicItemProps {
  /**
   * Without a `hash`, the row renders again on each render of its parent.
   */
  topic: TopicViewModel;
  /**
   * `isSame` doesn't compare this, nor `styles`, `t` or `formatDateFunc`. A change in these alone
   * doesn't redraw the row until the hash changes as well.
   */
  actionButtons: ActionButtonSpec[];
  formatDateFunc: (date: string | undefined) => string;
  styles: { global: GlobalStyles; colors: ThemeColors };
  t: Translate;
  firstItem?: boolean;
  /** For custom rows in lists that mix forums. */
  showForum?: boolean;
  disableSubscribe?: boolean;
}

/** Renders again only when the discussion has changed. */
const isSame = (before: TopicItemProps, { topic, showForum, disableSubscribe }: TopicItemProps) =>
  Boolean(topic.hash) &&
  topic.hash === before.topic.hash &&
  showForum === before.showForum &&
  disableSubscribe === before.disableSubscribe;

/** A discussion's row. */
export const TopicItem = memo(({ topic, actionButtons, formatDateFunc, styles: look, t }: TopicItemProps) => {
  const { global, colors } = look;
  const { title, actionStates, toSingle } = topic;
  const avatarSource = { uri: getAvatar(topic.author.avatar) };
  const lastActive = t('topics:lastActive', { date: formatDateFunc(topic.lastActive) });
  // Compares with false, so a topic whose states are missing doesn't count as closed.
  const isClosed = actionStates?.open === false;
  // A topic can be both. The closed style comes last, so it wins where the two set the same
  // property.
  const mark = [actionStates?.sticky && global.itemSticky, isClosed && global.itemClosed];
  // Only colours show these two.
  const states = [actionStates?.sticky && t('addTopic:topicTypeSticky'), isClosed && t('forums:closed')].filter(
    Boolean,
  );
  // The label adds the states to the title for screen readers; without any, the title is read as
  // it stands. The actions button is a sibling of the touchable, so pressing it doesn't open the
  // discussion. `useHasLargeText()` is a hook called within the JSX and must stay outside any
  // condition.
  return (
    <View style={mark}>
      <DebouncedTouchable
        onPress={toSingle}
        activeOpacity={0.6}
        style={[styles.row, mark.some(Boolean) && styles.overMark]}
      >
        <Avatar size={42} source={avatarSource} style={styles.avatar} />
        <View style={[global.bottomBorder, styles.texts]}>
          <Text
            aria-label={states.length > 0 ? [title, ...states].join(', ') : undefined}
            numberOfLines={linesOf(2)}
            style={[global.itemTopicTitle, styles.title]}
          >
            {title}
          </Text>
          <View style={[global.row, useHasLargeText() && styles.wrapped]}>
            <Text style={global.itemMeta}>{topic.voiceCount}</Text>
            <View style={global.dotSep} />
            <Text style={global.itemMeta}>{topic.replyCount}</Text>
          </View>
          <Text style={[global.itemMeta, { color: colors.descTextColor }]}>{lastActive}</Text>
        </View>
      </DebouncedTouchable>
      <View style={styles.more}>
        <GuestAuthWrapper actionOnGuestLogin="hide">
          <MoreActionsButton
            object={topic}
            actionButtons={actionButtons}
            color={colors.textIconColor}
            headerProps={{ title, avatarSource, description: lastActive, onClick: toSingle }}
            touchableStyle={styles.dots}
            accessibilityLabel={`${t('common:more')}: ${title}`}
          />
        </GuestAuthWrapper>
      </View>
    </View>
  );
}, isSame);

/**
 * The end padding of `title` keeps long titles clear of the absolutely placed button. The row has
 * no end padding itself, so the border under `texts` reaches the edge.
 */
const styles = StyleSheet.create({
  wrapped: { flexWrap: 'wrap' },
  row: { flexDirection: 'row', gap: 10, paddingStart: GUTTER },
  /** Keeps the texts aligned with those of rows without a mark. */
  overMark: { marginLeft: -2 },
  avatar: { marginTop: 15 },
  texts: { flex: 1, gap: 3, paddingVertical: 14, paddingEnd: GUTTER },
  title: { paddingEnd: 40 },
  more: { position: 'absolute', top: 2, end: 2 },
  dots: { padding: 8 },
});
