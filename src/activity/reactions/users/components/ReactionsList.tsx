/*
 * Lists the members who gave one reaction, or any reaction, to an item. ReactionsList selects its
 * rows from the store by item and reaction, and dispatches requests whose results come back
 * through that same selection. It loads by itself when mounted, again when the first rows arrive,
 * and then as the end comes near. A press on a row goes to the member and closes the surrounding
 * modal.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { MemberRecord, UserReaction } from '@/api/records';
import type { Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { useToUserBasedOnSettings } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { ReactionIcon } from '@/ui/icons';
import { Avatar } from '@/ui/images';
import { AppList } from '@/ui/lists';
import { linesOf } from '@/ui/react/useHasLargeText';
import { GUTTER, useTheme } from '@/ui/theme';
import { LikeIcon } from '../../components/LikeIcon';
import { getReactionSettings } from '../../selectors';
import { userReactionsActions } from '../actions';
import { getUserRactionsListState } from '../selectors';

export const ROW_HEIGHT = 67;
const BADGE = 16;

function Row({ row, onPress }: { row: UserReaction; onPress: (member: MemberRecord) => void }) {
  const { global, colors } = useTheme();
  const { isReactionsEnabled, reactionEmotionsMap } = useAppSelector(getReactionSettings);
  const member = row._embedded?.user?.[0];
  // A reaction can come without its embedded member, and then the row draws nothing.
  if (!member) return null;

  const reaction = reactionEmotionsMap.get(row.reaction_id);
  // With reactions on, an id that the settings don't know leaves the badge undefined, so its frame
  // is left out as well. With plain likes every row gets the same icon.
  const badge = isReactionsEnabled ? (
    reaction && <ReactionIcon icon={reaction} style={styles.icon} />
  ) : (
    <LikeIcon size={BADGE} />
  );
  // Only the first member type is shown, and only for a member with a link; without a link the row
  // can't be pressed either.
  const type = member.link ? Object.values(member.member_types ?? {})[0] : undefined;
  const pill = { color: type?.label_colors?.color, backgroundColor: type?.label_colors?.['background-color'] };
  return (
    <DebouncedTouchable disabled={!member.link} onPress={() => onPress(member)} style={styles.row}>
      <View>
        <Avatar size={40} source={{ uri: member.avatar_urls?.thumb ?? '' }} onlineStatusId={member.id} />
        {badge && (
          <View aria-hidden style={[styles.badge, { borderColor: colors.bodyFrontBg }]}>
            {badge}
          </View>
        )}
      </View>
      <Text numberOfLines={linesOf(1)} style={[global.boxTitle, styles.name]}>
        {titleTrim(member.name)}
      </Text>
      {type && (
        <Text numberOfLines={linesOf(1)} style={[global.itemMeta, styles.pill, pill]}>
          {type.labels?.singular_name}
        </Text>
      )}
    </DebouncedTouchable>
  );
}

interface Props {
  itemId: Id;
  itemType: string;
  /** 0 for all reactions. */
  reactionId: number;
  closeModal: () => void;
}

export function ReactionsList({ itemId, itemType, reactionId, closeModal }: Props) {
  const list = useAppSelector((state) => getUserRactionsListState(state, itemId, reactionId));
  const { userReactionsRequest } = useActions(userReactionsActions);
  const toUserBasedOnSettings = useToUserBasedOnSettings(useNavigation());
  // With refresh set the list is asked for from its start, without it for the next page.
  const request = (refresh: boolean) => userReactionsRequest(refresh, itemId, itemType, reactionId);

  // The second page follows the first at once.
  const isEmpty = list.reactions.length === 0;
  // The effect event reads the latest props while staying out of the dependencies; request itself
  // is a new function on each draw and would run the effect every time.
  const load = useEffectEvent(request);
  // An empty list starts with load(true). Once rows arrive isEmpty turns false and load(false)
  // follows, while a list already in the store begins with load(false). The void keeps React from
  // taking a returned value for a cleanup function.
  useEffect(() => void load(isEmpty), [isEmpty]);

  // Page 0 means that nothing has arrived yet, so an idle list isn't loaded before its first
  // answer.
  const loaded = list.lastLoadedPage > 0 && list.loadingState === 'idle';
  const failed = list.errorMessage !== null;
  const open = (member: MemberRecord) => {
    toUserBasedOnSettings(undefined, member);
    closeModal();
  };
  // A retry starts over only if there are no rows; after a later page fails it asks for that page
  // and keeps the rows. Nearing the end asks for nothing while a request runs or after a failure,
  // so a page that fails isn't requested over and over while scrolling.
  return (
    <AppList
      data={list.reactions}
      renderItem={({ item }) => <Row row={item} onPress={open} />}
      loaded={loaded}
      loading={list.loadingState === 'loading'}
      refreshing={list.loadingState === 'refreshing'}
      failed={failed}
      onRetry={() => request(isEmpty)}
      onRefresh={() => request(true)}
      onEndReached={() => loaded && !failed && request(false)}
      onEndReachedThreshold={0.6}
      contentContainerStyle={styles.list}
    />
  );
}

/**
 * ROW_HEIGHT is a minimum, so a row can grow when its text needs more room. The name may shrink
 * and the pill stops at 100, which keeps a long type from pushing the name out.
 */
const styles = StyleSheet.create({
  list: { paddingBottom: 30 },
  row: { minHeight: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: GUTTER },
  badge: { position: 'absolute', end: -4, bottom: -4, borderWidth: 2, borderRadius: BADGE },
  icon: { width: BADGE, height: BADGE },
  name: { flexShrink: 1 },
  pill: {
    maxWidth: 100,
    paddingVertical: 2,
    paddingHorizontal: 8,
    borderRadius: 10,
    overflow: 'hidden',
    fontSize: 12,
    fontWeight: '500',
    textTransform: 'capitalize',
    // A type that runs the other way than the layout would lose its beginning.
    writingDirection: 'auto',
  },
});
