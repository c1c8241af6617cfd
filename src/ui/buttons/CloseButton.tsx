/*
 * Draws a cross on a round, tinted disc and passes a press on to `onClose`. The disc takes its
 * shade from the text colour, while the cross picks its colour by how dark the page behind it is.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { isColorDark, shadeColor } from '@/lib/colors';
import { IconButton } from '../icons';
import { useLook, type Look } from '../theme/look';

interface Props extends Pick<Look, 'colors'> {
  onClose?: () => unknown;
  /**
   * Sets the disc's sides and radius: 30 gives a radius of 15, so a circle. The icon stays 28 by
   * 28 whatever is passed.
   */
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** The round button that closes sheets and modals. */
export const CloseButton = ({ onClose, size = 30, style, ...look }: Props) => {
  const { colors, t } = useLook(look);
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
