/*
 * Draws the line above a widget's items: an icon, a title and a link that leads to the full list.
 * WidgetHeader keeps the link's props and the style for itself and hands the rest to WidgetTitle,
 * which the placeholders also draw on its own while a widget loads. The icon arrives as a finished
 * node, so WidgetTitle only places it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { encodeEnt } from '@/lib/text';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { useRowOrStack } from '@/ui/react/useHasLargeText';
import { useLook, type Look } from '@/ui/theme/look';

export interface WidgetTitleProps extends Look {
  title?: string;
  headerTextColor?: string;
  /** Stands before the title. */
  WidgetIcon?: ReactNode;
}

export function WidgetTitle({ title, headerTextColor, WidgetIcon, ...look }: WidgetTitleProps) {
  const { global } = useLook(look);
  return (
    <View style={styles.title}>
      {WidgetIcon}
      <Text role="heading" style={[global.widgetTitle, Boolean(headerTextColor) && { color: headerTextColor }]}>
        {encodeEnt(title)}
      </Text>
    </View>
  );
}

interface Props extends WidgetTitleProps {
  style?: StyleProp<ViewStyle>;
  seeMoreHidden?: boolean;
  seeMoreHandler?: () => unknown;
  seeMoreLabel?: string;
}

/**
 * The link shows unless seeMoreHidden is set, even without a handler, so a caller with nowhere to
 * lead must set it, as WidgetFrame does.
 */
export function WidgetHeader({ style, seeMoreHidden, seeMoreHandler, seeMoreLabel, ...title }: Props) {
  const { global } = useLook(title);
  return (
    <View style={[global.row, global.widgetHeader, useRowOrStack(), style]}>
      <WidgetTitle {...title} />
      {!seeMoreHidden && (
        <DebouncedTouchable hitSlop={12} onPress={seeMoreHandler} style={global.widgetSeeLink}>
          <Text style={global.seeLink}>{seeMoreLabel}</Text>
        </DebouncedTouchable>
      )}
    </View>
  );
}

/**
 * Anything but a non-empty string draws nothing, so an absent icon leaves no gap before the title.
 */
export const WidgetHeaderIcon = ({ icon, color }: { icon?: unknown; color: string }) =>
  typeof icon === 'string' && icon ? <Icon icon={{ uri: icon }} tintColor={color} styles={styles.icon} /> : null;

const styles = StyleSheet.create({
  title: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center' },
  icon: { width: 19, height: 19, marginStart: 2, marginEnd: 11, opacity: 0.45 },
});
