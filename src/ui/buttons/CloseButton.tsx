import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { isColorDark, shadeColor } from '../colors';
import { IconButton } from '../icons';
import { useTheme, type ThemeColors } from '../theme';

interface Props {
  onClose?: () => unknown;
  size?: number;
  style?: StyleProp<ViewStyle>;
  colors?: ThemeColors;
}

/** The round button that closes sheets and modals. */
export const CloseButton = ({ onClose, size = 30, style, ...look }: Props) => {
  const theme = useTheme();
  const { colors = theme.colors } = look;
  const { t } = useTranslation();
  return (
    <IconButton
      icon={{ fontIconName: 'times', weight: 300 }}
      pressHandler={onClose}
      accessibilityLabel={t('common:close')}
      hitSlop={10}
      // The site's dark ink for icons isn't seen on a dark page.
      tintColor={isColorDark(colors.bodyFrontBg) ? colors.textIconColor : colors.iconsColor}
      style={{ width: 28, height: 28 }}
      touchableStyle={[
        {
          width: size,
          height: size,
          padding: 0,
          borderRadius: Math.ceil(size / 2),
          alignItems: 'center',
          justifyContent: 'center',
          backgroundColor: shadeColor(colors.textColor, 0.05),
        },
        style,
      ]}
    />
  );
};
