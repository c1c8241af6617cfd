/*
 * Draws an icon in the middle of a filled circle in the theme's header colours, and leaves the
 * press to whatever wraps it.
 */
import { StyleSheet, View } from 'react-native';
import { Icon, type IconRecord } from '@/ui/icons';
import { useTheme } from '@/ui/theme';

/** The look of the viewer's header buttons. */
export const RoundPlate = ({ icon }: { icon: IconRecord }) => {
  const { colors } = useTheme();
  return (
    <View style={[styles.plate, { backgroundColor: colors.headerBg }]}>
      <Icon icon={icon} size={24} tintColor={colors.headerIconColor} />
    </View>
  );
};

/**
 * The radius is half the side, which makes the square a circle.
 */
const styles = StyleSheet.create({
  plate: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
});
