/*
 * Draws one row of a settings list: icon, title with its info, content at the right, switch,
 * spinner and arrow, all within one touchable. The list passes its look down as defaults, and the
 * item's own styles come before them. Title and arrow are drawn through `HookComponent`, which
 * gets the built-in part along with the slot of the hook object that `hookApi` names. Large text
 * changes two things that work together: how the title takes its width, and whether the row may
 * wrap.
 */
import { ActivityIndicator, StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { getHookApiByName, HookComponent } from '@/hooks';
import { Switch } from '@/platform/switch';
import { DebouncedTouchable } from '../buttons/DebouncedTouchable';
import { Icon } from '../icons';
import { useHasLargeText } from '../react/useHasLargeText';
import { GUTTER, type ThemeColors } from '../theme';
import type { ItemProps } from './markers';

export interface RowLook {
  backgroundColor?: ItemProps['backgroundColor'];
  borderColor?: ItemProps['backgroundColor'];
  defaultItemSize?: number;
  defaultTitleStyle?: StyleProp<TextStyle>;
  colors?: ThemeColors;
  /** The hook object whose slots replace title and arrow. */
  hookApi?: string;
}

interface SlotProps {
  title?: string;
  tintColor?: string;
  icon?: typeof arrow;
  styles: { title?: StyleProp<TextStyle>; arrow?: StyleProp<TextStyle> };
}

const arrow = { fontIconName: 'angle-right', weight: 400 } as const;

const Title = ({ title, styles }: SlotProps) => <Text style={styles.title}>{title}</Text>;
const Arrow = ({ icon, tintColor, styles }: SlotProps) => (
  <Icon icon={icon} tintColor={tintColor} styles={styles.arrow} />
);

interface Props extends RowLook {
  item: ItemProps;
  index: number;
  isLast: boolean;
}

/**
 * Without a `titleInfoComponent` the parts are returned in a bare fragment, so that they are laid
 * out directly in the row's title box, with its gap between them.
 */
const TitleBlock = ({ item, index, defaultTitleStyle, hookApi }: Props) => {
  const { titleInfoComponent, titleInfo } = item;
  // `flex: 1` starts from no width at all, so a long title would never push its neighbours to the
  // next line. `growing` starts from the width of the text, which is what lets `wrapped` take
  // effect.
  const hasLargeText = useHasLargeText();
  // If an item has both, the text of `titleInfo` is shown and `titleInfoComponent` is not.
  const block = (
    <>
      <HookComponent
        Default={Title}
        Custom={getHookApiByName(hookApi)?.TabTitleComponent}
        index={index}
        title={item.title}
        styles={{
          title: [
            looks.title,
            !titleInfoComponent && (hasLargeText ? looks.growing : looks.wide),
            item.titleStyle ?? defaultTitleStyle,
          ],
        }}
      />
      {titleInfo ? (
        <Text style={[looks.info, item.rightSideStyle ?? looks.middle, item.titleInfoStyle]}>{titleInfo}</Text>
      ) : (
        titleInfoComponent
      )}
    </>
  );
  // Here the box around both takes the free width instead of the title, so the component stands
  // right after the text and not at the far end.
  return titleInfoComponent ? <View style={[looks.row, looks.wide]}>{block}</View> : block;
};

const RowEnd = ({ item, hookApi }: Props) => {
  // Comes before the check of `hasNavArrow`, so an icon of the item's own shows even where the
  // arrow is turned off.
  if (item.arrowIcon) return <View style={looks.arrowBox}>{item.arrowIcon}</View>;
  // Only an explicit false hides the arrow; a row that says nothing gets one.
  if (item.hasNavArrow === false) return null;
  // `looks.arrow` stands last in the styles, so an item's `arrowStyle` can't change the width and
  // height of 28.
  return (
    <HookComponent
      Default={Arrow}
      Custom={getHookApiByName(hookApi)?.TabArrowComponent}
      tintColor={item.arrowTint ?? '#92949D'}
      icon={arrow}
      styles={{ arrow: [looks.middle, item.arrowStyle, looks.arrow] }}
    />
  );
};

/** What a screen reader says for the row; one with parts of its own is read through. */
const nameOf = ({ title, titleInfo, titleInfoComponent, rightSideContent, hasSwitch }: ItemProps) =>
  titleInfoComponent || rightSideContent || hasSwitch ? undefined : [title, titleInfo].filter(Boolean).join(', ');

export const SettingsRow = (props: Props) => {
  const { item, isLast, backgroundColor, borderColor, defaultItemSize, colors } = props;
  const { onPress, onLongPress, loading = false, hasSwitch = false } = item;
  // Doesn't depend on `loading`: a busy row is still announced as a button while its `onPress` is
  // withheld.
  const isButton = Boolean(onPress ?? onLongPress);
  const hasLargeText = useHasLargeText();
  // The last row has no line of its own, since the list's default style already draws one below
  // the group.
  const separator = { borderBottomWidth: isLast ? 0 : StyleSheet.hairlineWidth, borderColor };

  // `itemBoxStyle` and `titleBoxStyle` replace the built-in styles outright: the first drops the
  // separator, the second the minimum height and the wrapping. On the switch, `switchProps` may
  // override label and track colour, but not the style, value or handler that follow it.
  return (
    <DebouncedTouchable
      // With a switch in it, the row's parts are found one by one.
      accessible={isButton && !hasSwitch}
      accessibilityRole={isButton ? 'button' : 'none'}
      accessibilityLabel={nameOf(item)}
      aria-busy={loading}
      aria-selected={item.isChosen}
      activeOpacity={isButton ? 0.6 : 1}
      onPress={loading ? undefined : onPress}
      onLongPress={onLongPress}
      style={[{ backgroundColor: item.backgroundColor ?? backgroundColor }, item.containerStyle]}
    >
      <View style={item.itemBoxStyle ?? [looks.row, separator]}>
        {item.icon ? <View style={looks.icon}>{item.icon}</View> : <View style={looks.spacer} />}
        <View
          style={
            item.titleBoxStyle ?? [
              looks.row,
              looks.titleBox,
              { minHeight: item.itemHeight ?? defaultItemSize },
              hasLargeText && Boolean(item.rightSideContent) && looks.wrapped,
            ]
          }
        >
          <TitleBlock {...props} />
          {item.rightSideContent}
          {hasSwitch && (
            <Switch
              accessibilityLabel={item.title}
              trackColor={colors && { true: colors.highlightColor }}
              {...item.switchProps}
              style={looks.middle}
              value={item.switchState}
              onValueChange={(isOn) => void item.switchOnValueChange?.(isOn)}
            />
          )}
          {loading && <ActivityIndicator color={colors?.textIconColor} />}
          <RowEnd {...props} />
        </View>
      </View>
    </DebouncedTouchable>
  );
};

/**
 * The spacer is as wide as an icon's start margin, and the box for an item's own arrow icon is as
 * wide as the arrow, so the ends of rows line up.
 */
const looks = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  wide: { flex: 1 },
  // What stands beside the title goes below it where it has no room.
  wrapped: { flexWrap: 'wrap', alignContent: 'center' },
  growing: { flexGrow: 1, flexShrink: 1 },
  middle: { alignSelf: 'center' },
  icon: { marginStart: 15, marginEnd: 12 },
  spacer: { width: 15 },
  titleBox: { flex: 1, paddingEnd: GUTTER - 5, gap: 8 },
  title: { alignSelf: 'center', flexShrink: 1, paddingVertical: 10 },
  info: { color: '#B1B1B1' },
  arrow: { width: 28, height: 28 },
  arrowBox: { width: 28, alignItems: 'center' },
});
