/*
 * Draws the two icon buttons that show and hide the editor's formats. Both pass their props'
 * colours through useLook and hand the press straight to the caller, so neither keeps any state.
 */
import { StyleSheet } from 'react-native';
import { IconButton, type IconButtonProps, type IconStyle } from '@/ui/icons';
import { useLook, type Look } from '@/ui/theme/look';

interface Props extends Pick<Look, 'colors'>, Pick<IconButtonProps, 'touchableStyle'> {
  iconStyle?: IconStyle;
}

type OpenProps = Props & IconButtonProps & { onOpen: () => void };

/**
 * The other props are spread last, so a caller's size or label replaces the one set here.
 */
export function RichTextToolbarOpenButton({ colors: givenColors, onOpen, iconStyle, tintColor, ...others }: OpenProps) {
  const { t, colors } = useLook({ colors: givenColors });
  return (
    <IconButton
      aria-label={t('editor:showFormats')}
      icon={{ fontIconName: 'font', weight: 400 }}
      size={24}
      rtlStyleFix="handled"
      tintColor={tintColor ?? colors.tqDarkColor}
      style={iconStyle}
      pressHandler={onOpen}
      {...others}
    />
  );
}

/**
 * The caller's touchableStyle follows the disc's and can override it. With the 28-point disc,
 * hitSlop makes the touch area 58 wide (20 + 28 + 10) and 48 high.
 */
export function RichTextToolbarCloseButton(props: Props & { onClose: () => void }) {
  const { t, colors } = useLook(props);
  return (
    <IconButton
      aria-label={t('editor:hideFormats')}
      icon={{ fontIconName: 'angle-down', weight: 300 }}
      size={22}
      tintColor={colors.whiteColor}
      style={props.iconStyle}
      touchableStyle={[styles.disc, { backgroundColor: colors.highlightColor }, props.touchableStyle]}
      hitSlop={{ top: 10, left: 20, right: 10, bottom: 10 }}
      pressHandler={props.onClose}
    />
  );
}

const styles = StyleSheet.create({
  disc: { width: 28, height: 28, padding: 0, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
});
