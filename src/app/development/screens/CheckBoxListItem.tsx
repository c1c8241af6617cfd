import { StyleSheet, Text } from 'react-native';
import { shadeColor } from '@/lib/colors';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { GUTTER, type GlobalStyles, type ThemeColors } from '@/ui/theme';

interface Props {
  title: string;
  isSelected: boolean;
  onPress: () => void;
  colors: ThemeColors;
  global: GlobalStyles;
}

/** One of several things, of which one is chosen. */
export const CheckBoxListItem = ({ title, isSelected, onPress, colors, global }: Props) => (
  <DebouncedTouchable
    role="radio"
    aria-checked={isSelected}
    onPress={onPress}
    style={[styles.item, { backgroundColor: colors.bodyBg }]}
  >
    <Text style={[isSelected ? global.boldText : global.semiboldText, styles.title]}>{title}</Text>
    <Icon
      icon={{ fontIconName: 'circle', weight: isSelected ? 300 : 400 }}
      tintColor={isSelected ? colors.primaryColor : shadeColor(colors.primaryColor, 0.5)}
    />
  </DebouncedTouchable>
);

const styles = StyleSheet.create({
  item: {
    flexDirection: 'row',
    alignItems: 'center',
    width: '100%',
    padding: GUTTER,
    marginBottom: GUTTER / 2.5,
    borderRadius: 12,
  },
  title: { flex: 1, marginEnd: 15 },
});
