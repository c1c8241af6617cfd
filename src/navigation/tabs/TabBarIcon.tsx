/*
 * Draws unread counts, either at the corner of a tab's icon or as a bubble in a menu row. Both
 * read the number with `useUnreadCount` and turn it into text with `badgeText`. The tab icon is
 * memoized on its tint and icon alone, while the count comes from a hook inside it and so doesn't
 * depend on that comparison. Another prop that must cause a redraw by itself has to be added
 * there.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { isEqual } from '@/lib/equality';
import { Icon, type IconRecord } from '@/ui/icons';
import { BubbleIcon } from '@/ui/labels/BubbleIcon';
import { FontWeights, useTheme, WHITE_COLOR, type ThemeRecord } from '@/ui/theme';
import { badgeText, useUnreadCount, type UnreadType } from '@/ui/tabBar/unread';

interface CountProps {
  count: number;
  /** What the badge lies on, which shows as a ring around it. */
  ringColor?: string;
  ringWidth: number;
  color?: string;
  fontSize?: number;
  style?: StyleProp<ViewStyle>;
}

/** The count at the corner of an icon. */
export const CornerCount = ({ count, ringColor, ringWidth, color, fontSize = 10, style }: CountProps) => {
  const text = badgeText(count);
  if (!text) return null;
  // The corner style is 15 high without its border, so a ring of 1 makes it 17 high; the radius of
  // 9 exceeds half of that and keeps the ends round.
  const ring = { borderColor: ringColor, borderWidth: ringWidth, borderRadius: 8 + ringWidth };
  // The height is fixed, so the text must not grow with the system's font size. The caller's
  // `style` comes last and can override the position or colour.
  return (
    <View style={[styles.corner, ring, { backgroundColor: color }, style]}>
      <Text allowFontScaling={false} style={[styles.count, { fontSize }]}>
        {text}
      </Text>
    </View>
  );
};

interface Props {
  type: UnreadType;
  icon?: IconRecord;
  /** Without it an image keeps its own colours. */
  tintColor?: string;
  foregroundColor?: string;
  calcFontSize: ThemeRecord['calcFontSize'];
  bottomTabsBg?: string;
  warningColor?: string;
  styles?: StyleProp<ViewStyle>;
}

/**
 * Stands in where `icon` is undefined.
 */
const bell = { fontIconName: 'bell', weight: 400 } as const;

/**
 * The `styles` prop is renamed to `size`, as it would otherwise hide the style sheet used here.
 * The ring takes the bar's background colour, which sets the badge off from the icon.
 */
const IconWithCount = ({ type, icon = bell, tintColor, foregroundColor, styles: size, ...look }: Props) => (
  <View style={styles.icon}>
    <Icon icon={icon} tintColor={tintColor} foregroundColor={foregroundColor} styles={size} />
    <CornerCount
      count={useUnreadCount(type)}
      ringColor={look.bottomTabsBg}
      ringWidth={1}
      color={look.warningColor}
      fontSize={look.calcFontSize(10)}
      style={styles.onTab}
    />
  </View>
);

/** A tab's icon with what is unread behind it. */
export const TabBarIcon = memo(
  IconWithCount,
  (before, after) => before.tintColor === after.tintColor && isEqual(before.icon, after.icon),
);

/** What is unread, in a row of the More menu. */
export const TabBarBadge = ({ type }: { type: UnreadType }) => {
  const { global } = useTheme();
  // Unlike in CornerCount, an empty text is passed on here. The key holds the type, so another
  // type mounts a new bubble.
  return (
    <BubbleIcon
      key={`tab_badge_${type}`}
      global={global}
      text={badgeText(useUnreadCount(type))}
      containerStyle={styles.inRow}
      textStyle={styles.bold}
    />
  );
};

const styles = StyleSheet.create({
  icon: { minWidth: 26, minHeight: 26, maxHeight: 26, alignItems: 'center' },
  corner: {
    position: 'absolute',
    minWidth: 15,
    height: 15,
    paddingHorizontal: 3,
    alignItems: 'center',
    justifyContent: 'center',
    boxSizing: 'content-box',
  },
  onTab: { top: -2, right: -7 },
  count: { color: WHITE_COLOR, fontWeight: FontWeights.medium },
  inRow: { alignSelf: 'center' },
  bold: { fontWeight: FontWeights.bold },
});
