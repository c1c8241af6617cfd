/*
 * Draws a small icon button for the audience of an item. The icon follows from the `privacy`
 * value, and the label for screen readers takes in that value's text from the feed's options. The
 * badge keeps no state: the caller tells it through `privacyModalVisible` that its choice is open,
 * and opens that choice in `onPress`.
 */
import { Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Icon, type IconStyle } from '@/ui/icons';
import { withChoice } from '@/ui/pickers';
import { useLook, type Look } from '@/ui/theme/look';
import { getPrivacyOptions } from '../../feed/selectors';
import { getPrivacyIcon } from '../../icons';

interface Props extends Look {
  privacy?: string;
  onPress?: () => unknown;
  privacyModalVisible?: boolean;
  /**
   * Takes away the whole circle with its active colours, so an open choice shows in the icon's
   * tint alone.
   */
  hideBorder?: boolean;
  disabled?: boolean;
  /** Of the icon. */
  style?: IconStyle;
  touchableStyle?: StyleProp<ViewStyle>;
}

/** Shows who sees an item, and opens the choice of it. */
export function ActivityPrivacyBadge(props: Props) {
  const { privacy, onPress, privacyModalVisible: isActive, hideBorder, disabled } = props;
  const { t, global, colors } = useLook(props);
  const audience = useAppSelector(getPrivacyOptions)[privacy ?? ''];
  return (
    <Pressable
      role="button"
      aria-label={withChoice(t('activities:audience'), audience)}
      hitSlop={6}
      disabled={disabled || !onPress}
      onPress={() => void onPress?.()}
      style={[!hideBorder && [styles.circle, isActive && [global.activeBg, global.activeBorder]], props.touchableStyle]}
    >
      <Icon
        icon={getPrivacyIcon(privacy)}
        size={18}
        tintColor={isActive ? colors.linkColor : colors.textIconColor}
        styles={props.style}
      />
    </Pressable>
  );
}

/**
 * Half of 26 as radius makes a circle; with a `hitSlop` of 6 on each side the touch area spans 38.
 */
const styles = StyleSheet.create({
  circle: {
    width: 26,
    height: 26,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: 'rgba(141, 143, 151, 0.3)',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
