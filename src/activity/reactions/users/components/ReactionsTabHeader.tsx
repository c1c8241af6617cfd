/*
 * Draws the sheet's header as a scrolling strip of tabs with a sliding underline, or as one title
 * when reactions are turned off. Each tab reports its measured layout, and the strip keeps those
 * by position; the selected one decides where to scroll and how wide and how far along the
 * underline is. The selection itself belongs to the parent, so a press only calls back with the
 * index.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View, type LayoutRectangle } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import type { ReactionEmotion } from '@/api/records';
import { isRtl } from '@/platform/layoutDirection';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DebouncedTouchable, type DebouncedTouchableProps } from '@/ui/buttons/DebouncedTouchable';
import { ReactionIcon } from '@/ui/icons';
import { useLook } from '@/ui/theme/look';
import { FadingScrollView, type FadingScrollViewHandle } from '@/ui/widgets/FadingScrollView';
import { getReactionSettings } from '../../selectors';

/**
 * The sheet subtracts this from the room for its list, and each tab takes it as its height, so the
 * two stay in step.
 */
export const HEADER_HEIGHT = 50;

/**
 * The press and layout handlers are passed straight to the touchable, so a lone title can leave
 * both out.
 */
interface TabProps extends Pick<DebouncedTouchableProps, 'onPress' | 'onLayout'> {
  title: string;
  isSelected: boolean;
  icon?: ReactionEmotion;
}

function ReactionTab({ title, isSelected, icon, ...pressable }: TabProps) {
  const { global, colors } = useLook();
  const ink = isSelected ? { color: colors.textColor, fontWeight: '600' as const } : { color: colors.descTextColor };
  return (
    <DebouncedTouchable
      accessibilityRole="tab"
      aria-selected={isSelected}
      aria-label={[icon?.icon_text, title].filter(Boolean).join(' ')}
      style={styles.tab}
      {...pressable}
    >
      {icon && <ReactionIcon icon={icon} style={styles.icon} />}
      <Text style={[global.text, ink]}>{title}</Text>
    </DebouncedTouchable>
  );
}

interface Props {
  reactedCounts: { id: number; count: number }[];
  favoriteCount: number;
  selectedTab: number;
  onPageSelected: (index: number) => void;
}

/**
 * The underline is positioned from measurements, so it has zero width until the selected tab has
 * been laid out.
 */
function Tabs({ reactedCounts, selectedTab, onPageSelected }: Props) {
  const { t, colors } = useLook();
  const { reactionEmotionsMap } = useAppSelector(getReactionSettings);
  // Keyed by the tab's position, not its reaction id. Tabs report in no promised order, so the
  // setter merges into the latest known record.
  const [layouts, setLayouts] = useState<Record<number, LayoutRectangle | undefined>>({});
  const strip = useRef<FadingScrollViewHandle>(null);
  const selected = layouts[selectedTab];
  // Runs on a change of tab and also when the selected tab is measured anew, so a first layout
  // that arrives late still scrolls it to the middle.
  useEffect(() => selected && strip.current?.scrollToMiddle(selected), [selected]);

  const width = selected?.width ?? 0;
  // Adds up the widths of the tabs in front of the selected one; a tab not yet measured counts as
  // 0 until its layout arrives.
  const before = reactedCounts.slice(0, selectedTab).reduce((sum, _, at) => sum + (layouts[at]?.width ?? 0), 0);
  // The underline covers 0.7 of the tab, so 0.15 is left free on either side. For tabs 80 and 100
  // wide with the second selected, it starts at 80 + 15 = 95 and is 70 wide, ending 15 before the
  // tab does at 180. Right to left the shift is negative, since translateX does not mirror itself.
  const offset = (isRtl() ? -1 : 1) * (before + 0.15 * width);
  const sliding = useAnimatedStyle(
    () => ({ transform: [{ translateX: withTiming(offset, { duration: 250 }) }] }),
    [offset],
  );

  return (
    <FadingScrollView ref={strip} color={colors.bodyFrontBg} scrollViewProps={{ horizontal: true }}>
      {reactedCounts.map(({ id, count }, at) => (
        <ReactionTab
          key={id}
          title={count ? String(count) : t('common:all')}
          icon={reactionEmotionsMap.get(id)}
          isSelected={at === selectedTab}
          onPress={() => onPageSelected(at)}
          onLayout={({ nativeEvent: { layout } }) => setLayouts((known) => ({ ...known, [at]: layout }))}
        />
      ))}
      <Animated.View style={[styles.indicator, { width: 0.7 * width, backgroundColor: colors.linkColor }, sliding]} />
    </FadingScrollView>
  );
}

/** A tab for each reaction, or one title where the site has only likes. */
export function ReactionsTabHeader(props: Props) {
  const { t, colors } = useLook();
  const { isReactionsEnabled } = useAppSelector(getReactionSettings);
  // With reactions off, the parent adds no leading entry for all, so the first count is a real
  // one. A missing or zero count falls back to favoriteCount.
  const count = props.reactedCounts[0]?.count || props.favoriteCount;
  return (
    <View role="tablist" style={[styles.header, { borderColor: colors.borderColor }]}>
      {isReactionsEnabled ? (
        <Tabs {...props} />
      ) : (
        <ReactionTab title={t('activities:modallikes', { count })} isSelected />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { borderBottomWidth: StyleSheet.hairlineWidth },
  tab: { height: HEADER_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 17 },
  icon: { width: 16, height: 16 },
  indicator: { position: 'absolute', start: 0, bottom: 0, height: 2.5 },
});
