/*
 * Draws the short line under a post or comment, with reaction icons or a single like icon beside
 * the names of those who reacted, and opens the full list on a press. The site's reaction settings
 * choose between the two looks, and the item's own counts decide whether anything is drawn. A
 * local flag mounts the sheet on a press, and the sheet's closing callback unmounts it again.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { titleTrim } from '@/lib/text';
import { useAppSelector } from '@/store/react/useAppSelector';
import { ReactionIcon } from '@/ui/icons';
import { WHITE_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { getLimitedReactedCounts, type ActivityViewModel } from '../../viewModel';
import type { ReactionItem } from '../picker/context';
import { getReactionSettings } from '../selectors';
import { ReactionsListSheet } from '../users/components/ReactionsListSheet';
import { LikeIcon } from './LikeIcon';

export type Reacted = Pick<
  ActivityViewModel,
  'id' | 'can_favorite' | 'favoriteCount' | 'reactedCounts' | 'reactedNames'
>;

interface Props {
  item: Reacted;
  item_type?: ReactionItem['component'];
  reactionIconSize: number;
  reactionBgColor: string;
  fontSizeLabel: number;
  lightMode?: boolean;
  /** Shows no "You" while the site has not named anybody yet. */
  hideReactionsLabel?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
}

/** Who has reacted; a press lists them. */
export function ReactionsSummary({ item, item_type = 'activity', reactionIconSize: side, ...props }: Props) {
  const { t, global, colors } = useLook();
  const { isReactionsEnabled, reactionEmotionsMap, isBackendApiVersionOutdated } = useAppSelector(getReactionSettings);
  const [isListed, setListed] = useState(false);

  const top = getLimitedReactedCounts(item.reactedCounts, item_type === 'activity' ? 3 : 2);
  // The two modes read different fields: with reactions on, reactedCounts must yield an entry,
  // while with plain likes favoriteCount must be above 0. An item that can't be favorited draws
  // nothing, whatever its counts. The hooks stand above this return because React needs them to
  // run in the same order on each draw.
  if (!item.can_favorite || !(isReactionsEnabled ? top.length : item.favoriteCount > 0)) return null;

  // Used only when reactedNames trims to nothing. With the label hidden, reaction icons get a '1'
  // beside them and the like icon gets no text.
  const unnamed = props.hideReactionsLabel ? (isReactionsEnabled ? '1' : '') : t('activities:you');
  // An id that the settings don't know gives an empty array, which flatMap drops, so it leaves no
  // gap. Three icons get the zIndex 3, 2 and 1, so each one after the first lies 5 under its
  // neighbour.
  const icons = top.flatMap(({ id }) => reactionEmotionsMap.get(id) ?? []);
  const ring = { backgroundColor: props.reactionBgColor, borderColor: props.reactionBgColor };
  const ink = { fontSize: props.fontSizeLabel, color: props.lightMode ? WHITE_COLOR : colors.descTextColor };
  return (
    <>
      <Pressable
        role="button"
        hitSlop={10}
        disabled={isBackendApiVersionOutdated || !(item.reactedNames || item.favoriteCount > 0)}
        onPress={() => setListed(true)}
        style={[styles.row, props.containerStyle]}
      >
        {isReactionsEnabled ? (
          icons.map((icon, at) => (
            <View
              key={icon.id}
              aria-hidden
              style={[styles.ring, ring, { zIndex: icons.length - at }, at > 0 && styles.behind]}
            >
              <ReactionIcon icon={icon} style={{ width: side, height: side }} />
            </View>
          ))
        ) : (
          <LikeIcon size={side} />
        )}
        <Text numberOfLines={1} style={[global.activityDate, styles.label, ink, props.labelStyle]}>
          {titleTrim(item.reactedNames) || unnamed}
        </Text>
      </Pressable>
      {isListed && <ReactionsListSheet item={item} itemType={item_type} onClosed={() => setListed(false)} />}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  ring: { borderWidth: 1, borderRadius: 50 },
  behind: { marginStart: -5 },
  // Names that run the other way than the layout would lose their beginning where the line is too short.
  label: { flexShrink: 1, marginStart: 5, writingDirection: 'auto' },
});
