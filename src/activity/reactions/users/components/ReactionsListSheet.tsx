/*
 * Shows who reacted to an item in a bottom sheet, with the tab index held here as the one shared
 * piece of state. The header reports a pressed tab, the index is turned into a reaction id, and
 * that id goes to the list as both filter and key. A change of id thus mounts a fresh list instead
 * of reusing the old one.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/store/react/useAppSelector';
import { PortalScrollableModal, useScrollableModal } from '@/ui/modals';
import { BOTTOM_SAFE_AREA, DEVICE_HEIGHT, NAV_HEIGHT, useTheme } from '@/ui/theme';
import { getLimitedReactedCounts, type ActivityViewModel } from '../../../viewModel';
import { getReactionSettings } from '../../selectors';
import { ReactionsList, ROW_HEIGHT } from './ReactionsList';
import { HEADER_HEIGHT, ReactionsTabHeader } from './ReactionsTabHeader';

interface Props {
  item: Pick<ActivityViewModel, 'id' | 'favoriteCount' | 'reactedCounts'>;
  itemType: string;
  onClosed: () => void;
}

/** The members who have reacted, with a tab for each reaction. It opens as it mounts. */
export function ReactionsListSheet({ item, itemType, onClosed }: Props) {
  const { colors } = useTheme();
  const { isReactionsEnabled, reactionEmotionsMap } = useAppSelector(getReactionSettings);
  const { modalRef, openModal, closeModal } = useScrollableModal();
  const [selectedTab, setSelectedTab] = useState(0);
  useEffect(openModal, [openModal]);

  const counts = getLimitedReactedCounts(item.reactedCounts, Infinity);
  // The leading entry is the tab for all reactions; its count of 0 makes the header print the word
  // for all instead of a number.
  const reactedCounts = isReactionsEnabled ? [{ id: 0, count: 0 }, ...counts] : counts;
  // Falls back to 0, which asks for reactions of any kind, when the tab is missing or its id is
  // not in the map.
  const reactionId = reactionEmotionsMap.get(reactedCounts[selectedTab]?.id)?.id ?? 0;
  // Summed from counts, not reactedCounts, because the leading 0 would add 20 rows. A zero or
  // unreadable count is taken as 20: counts of 3 and 0 give 23 rows.
  const rows = counts.reduce((sum, { count }) => sum + (Number(count) || 20), 0);
  const highest = DEVICE_HEIGHT - NAV_HEIGHT - BOTTOM_SAFE_AREA - HEADER_HEIGHT;
  // At least half the screen, even if highest is less. With a device height of 800, a highest of
  // 600 and rows of 50, 3 rows give 400, 10 give 500 and 30 give 600.
  const height = Math.max(DEVICE_HEIGHT / 2, Math.min(ROW_HEIGHT * rows, highest));

  return (
    <PortalScrollableModal
      ref={modalRef}
      onClosed={onClosed}
      scrollViewProps={{ scrollEnabled: false }}
      modalStyle={{ backgroundColor: colors.bodyFrontBg }}
      HeaderComponent={
        <ReactionsTabHeader
          reactedCounts={reactedCounts}
          favoriteCount={item.favoriteCount}
          selectedTab={selectedTab}
          onPageSelected={setSelectedTab}
        />
      }
    >
      <View style={{ height }}>
        <ReactionsList
          key={reactionId}
          itemId={item.id}
          itemType={itemType}
          reactionId={reactionId}
          closeModal={closeModal}
        />
      </View>
    </PortalScrollableModal>
  );
}
