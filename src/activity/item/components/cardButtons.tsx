/*
 * Provides the buttons at the foot of forum and blog cards, each an icon with a text beside it.
 * The exported buttons just fix an icon and its measures. `CardButton` does the drawing, and
 * passes on to `IconButton` what it doesn't use itself, such as `pressHandler` and `tintColor`.
 */
import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';
import { IconButton, type IconRecord } from '@/ui/icons';
import { useTheme } from '@/ui/theme';

interface Props {
  buttonText: string;
  pressHandler?: () => unknown;
  tintColor?: string;
  /**
   * Left out, it counts as large.
   */
  size?: 'small' | 'large';
  /**
   * Whitens the text alone; the icon's colour is set through `tintColor`.
   */
  lightMode?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

/** Each pair holds the measure of a small button and of a large one. */
type Shape = { icon: IconRecord; iconSizes: [number, number]; gaps: [number, number] };

function CardButton({ icon, iconSizes, gaps, buttonText, size, lightMode, containerStyle, ...button }: Props & Shape) {
  const { global, colors } = useTheme();
  const isSmall = size === 'small';
  // Index 0 is small, 1 is large: a small discussion button gets an icon of 24, a gap of 5 and
  // text of 13 with 12 after it; a large one gets 28, 8 and 20 with none.
  const label = { marginStart: gaps[isSmall ? 0 : 1], fontSize: isSmall ? 13 : 20, paddingEnd: isSmall ? 12 : 0 };
  return (
    <IconButton
      {...button}
      icon={icon}
      size={iconSizes[isSmall ? 0 : 1]}
      activeOpacity={0.6}
      accessibilityLabel={buttonText}
      touchableStyle={[styles.button, containerStyle]}
      renderText={() => (
        <Text style={[global.activityCount, styles.label, label, lightMode && { color: colors.whiteColor }]}>
          {buttonText}
        </Text>
      )}
    />
  );
}

export const DiscussionButton = ({ joinDiscussion, ...props }: Props & { joinDiscussion?: boolean }) => (
  <CardButton
    {...props}
    icon={{ fontIconName: joinDiscussion ? 'comments' : 'comment-square-dots', weight: 400 }}
    iconSizes={[24, 28]}
    gaps={[5, 8]}
  />
);

export const ViewPostButton = (props: Props) => (
  <CardButton {...props} icon={{ fontIconName: 'arrow-right', weight: 100 }} iconSizes={[17, 26]} gaps={[6, 8]} />
);

const styles = StyleSheet.create({
  button: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 12 },
  label: { marginTop: 0, flexShrink: 1 },
});
