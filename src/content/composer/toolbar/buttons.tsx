/*
 * Makes the toolbar's buttons. Four of them come from one factory that fixes glyph, size and label
 * and leaves colours and state to the props; the button for formats wraps the editor's own open
 * button instead. Both ways share one function for the touch frame, so that all buttons take the
 * same width for the same look.
 */
import { StyleSheet, TouchableOpacity, View } from 'react-native';
import { useTranslation, type TextKey } from '@/i18n';
import { shadeColor } from '@/lib/colors';
import { Icon, type GlyphName } from '@/ui/icons';
import { useTheme } from '@/ui/theme';
import { RichTextToolbarOpenButton } from '../../editor/toolbarButtons';

export interface ButtonLook {
  /** The side of every button's icon, and the room after it. */
  iconSize?: number;
  iconSpacing?: number;
  iconColor?: string;
  /** A press doesn't fade the button. */
  withoutFeedback?: boolean;
}

export interface ButtonProps extends ButtonLook {
  onPress?: () => void;
  /** Another kind is attached. */
  inactive?: boolean;
  /** This kind is attached. */
  active?: boolean;
}

/**
 * The height of every button, and its width too unless a spacing is given.
 */
const TOUCH_TARGET = 44;

/**
 * With `iconSize` 30 and `iconSpacing` 10 a button is 40 wide. With the spacing alone it is 36,
 * since 26 counts for every button here, whatever size its own glyph has. A spacing of 0 still
 * counts as given.
 */
const frameOf = ({ iconSize = 26, iconSpacing }: ButtonLook) => [
  styles.target,
  { width: iconSpacing === undefined ? TOUCH_TARGET : iconSize + iconSpacing },
];

/**
 * Returns a component, so it must be called once at module level: called during a render it would
 * give a new type each time, and React would mount the button anew.
 */
const toolbarButton = (fontIconName: GlyphName, size: number, label: TextKey) =>
  function ToolbarButton({ onPress, inactive, active, ...look }: ButtonProps) {
    const { t } = useTranslation();
    const { colors } = useTheme();
    // A colour from the props wins over the theme, but an active button ignores both and takes a
    // shade of the text colour.
    const color = look.iconColor ?? colors.descTextColor;
    return (
      <TouchableOpacity
        accessibilityRole="button"
        aria-label={t(label)}
        disabled={Boolean(inactive || active)}
        activeOpacity={look.withoutFeedback ? 1 : 0.5}
        onPress={onPress}
        style={frameOf(look)}
      >
        <View style={[styles.icon, inactive && styles.dimmed, active && { backgroundColor: colors.lightGreyColor }]}>
          <Icon
            icon={{ fontIconName, weight: 400 }}
            size={look.iconSize ?? size}
            tintColor={active ? shadeColor(colors.textColor, 0.4) : color}
            rtlStyleFix="handled"
          />
        </View>
      </TouchableOpacity>
    );
  };

export const PhotoButton = toolbarButton('camera', 24, 'editor:addPhoto');
export const VideoButton = toolbarButton('video', 26, 'editor:addVideo');
export const DocButton = toolbarButton('file-attach', 20, 'editor:addDocument');
export const GifButton = toolbarButton('gif', 24, 'editor:addGif');

/**
 * Calls `onPress` without arguments, so nothing that the editor's button might hand over reaches
 * the caller.
 */
export function RichTextButton({ onPress, ...look }: ButtonProps) {
  const { colors } = useTheme();
  return (
    <RichTextToolbarOpenButton
      onOpen={() => onPress?.()}
      size={look.iconSize ?? 24}
      tintColor={look.iconColor ?? colors.descTextColor}
      touchableStyle={frameOf(look)}
    />
  );
}

const styles = StyleSheet.create({
  target: { height: TOUCH_TARGET, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 34, height: 34, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  dimmed: { opacity: 0.5 },
});
