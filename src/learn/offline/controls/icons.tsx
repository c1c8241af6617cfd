/*
 * Draws the faces of the download control: a cloud for the resting states, a ring for a running
 * download and a small ring in a cloud for an update. None of them holds state; status, progress
 * and callbacks come from the parent. The two that can be pressed also offer their press to the
 * surrounding card under the same label, so that a screen reader can reach it there.
 */
import { StyleSheet, TouchableOpacity, View, type Insets, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { isColorDark } from '@/lib/colors';
import { Icon, IconButton, type IconButtonProps } from '@/ui/icons';
import { ProgressRing } from '@/ui/playback/ProgressRing';
import { useActionOfCard } from '@/ui/react/cardActions';
import type { ThemeColors } from '@/ui/theme';
import { DownloadStatus, type Status } from '../downloads/kinds';

interface Look {
  size: number;
  /** For a place over a picture. */
  lightStyle?: boolean;
  colors: ThemeColors;
}

interface StatusProps extends Look, Pick<IconButtonProps, 'withUnderlay' | 'underlayTheme' | 'hitSlop'> {
  status?: Status;
  start: () => void;
  cancel: () => void;
  openOptions: () => void;
  idleIconColor?: string;
}

/**
 * Chooses icon, colour, label and press together, so that the label can't promise something other
 * than the press does. No status at all means not downloaded and ends in the default.
 */
function faceOf({ status, start, cancel, openOptions }: StatusProps) {
  switch (status) {
    case DownloadStatus.complete:
      return { name: 'cloud-check', tint: '#1DB954', press: openOptions, label: 'library:downloaded' } as const;
    // Waiting and paused downloads share a face, and a press gives them up.
    case DownloadStatus.pending:
    case DownloadStatus.paused:
      return { name: 'cloud-times', press: cancel, label: 'library:cancelWaiting' } as const;
    case DownloadStatus.failed:
      return { name: 'cloud-exclamation', tint: '#F44336', press: start, label: 'library:downloadAgain' } as const;
    default:
      return { name: 'cloud-download', press: start, label: 'library:download' } as const;
  }
}

export function DownloadStatusIcon(props: StatusProps) {
  const { size, lightStyle, colors, idleIconColor, withUnderlay, underlayTheme, hitSlop } = props;
  const { t } = useTranslation();
  const { name, tint, press, label } = faceOf(props);
  useActionOfCard(t(label), press);
  // A caller that sets withUnderlay, even to false, gets the theme's colour instead of white.
  const isOnPicture = lightStyle && withUnderlay === undefined;
  // The tint of a state goes before the caller's colour: with an idleIconColor, a failed download
  // is still red, while the plain cloud takes that colour.
  return (
    <IconButton
      {...{ size, withUnderlay, underlayTheme, hitSlop }}
      icon={{ fontIconName: name, weight: 400 }}
      tintColor={tint ?? idleIconColor ?? (isOnPicture ? '#fff' : colors.highlightColor)}
      rtlStyleFix="handled"
      pressHandler={press}
      accessibilityLabel={t(label)}
      touchableStyle={styles.button}
    />
  );
}

interface RingProps extends Look {
  progress: number;
  onPress: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  hitSlop?: Insets;
}

/**
 * The whole ring is the stop button. Its square is 10 smaller than the ring, so a ring of 28 holds
 * one of 18.
 */
export function DownloadProgressRing({
  progress,
  colors,
  onPress,
  size,
  lightStyle,
  containerStyle,
  hitSlop,
}: RingProps) {
  const { t } = useTranslation();
  useActionOfCard(t('library:stopDownload'), onPress);
  const color = lightStyle ? '#fff' : colors.highlightColor;
  const unfilledColor = lightStyle ? 'rgba(255, 255, 255, 0.24)' : 'rgba(0, 0, 0, 0.24)';
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={t('library:stopDownload')}
      {...{ onPress, hitSlop }}
    >
      <View style={containerStyle}>
        <ProgressRing {...{ progress, size, color, unfilledColor }}>
          <Icon fontIconName="stop" weight={300} size={size - 10} tintColor={color} />
        </ProgressRing>
      </View>
    </TouchableOpacity>
  );
}

/**
 * Has no press and offers the card no action, so an update can't be stopped from here.
 */
export function DownloadUpdatingIcon({ size, lightStyle, colors }: Look) {
  const { t } = useTranslation();
  // On a dark page the theme's text colour is used, elsewhere a fixed dark grey, so that the cloud
  // stands out from bodyFrontBg. Over a picture lightStyle overrules it.
  const onPage = isColorDark(colors.bodyFrontBg) ? colors.textColor : '#333333';
  // The box of the small ring sits at the bottom of the cloud, lower than the icon's full height:
  // for a size of 42 it is 35 high, with a ring of 12.
  return (
    <View accessible role="img" aria-label={t('library:updating')}>
      <Icon fontIconName="cloud" weight={lightStyle ? 300 : 400} size={size} tintColor={lightStyle ? '#fff' : onPage} />
      <View style={[styles.inCloud, { width: size, height: (size * 5) / 6 }]}>
        <ProgressRing size={size / 3.5} color={lightStyle ? colors.highlightColor : onPage} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  button: { padding: 0 },
  inCloud: { position: 'absolute', bottom: 0, alignItems: 'center', justifyContent: 'center' },
});
