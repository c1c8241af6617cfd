import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { shadeColor } from '../colors';
import { IconButton } from '../icons';
import type { ThemeColors } from '../theme';

interface Props {
  onClose?: () => unknown;
  size?: number;
  style?: StyleProp<ViewStyle>;
  colors?: ThemeColors;
}

/** The round button that closes sheets and modals. */
export const CloseButton = ({ onClose, size = 30, style, colors }: Props) => {
  const { t } = useTranslation();
  return (
    <IconButton
      icon={{ fontIconName: 'times', weight: 300 }}
      pressHandler={onClose}
      accessibilityLabel={t('common:close')}
      hitSlop={10}
      tintColor={colors?.iconsColor ?? 'rgba(0,0,0,0.4)'}
      style={{ width: 28, height: 28 }}
      touchableStyle={[
        {
          width: size,
          height: size,
          padding: 0,
          borderRadius: Math.ceil(size / 2),
          alignItems: 'center',
          justifyContent: 'center',
          backgroundColor: shadeColor(colors?.textColor, 0.05) ?? 'rgba(0,0,0,0.05)',
        },
        style,
      ]}
    />
  );
};
