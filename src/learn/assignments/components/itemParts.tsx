/** The parts of an assignment's row. Hooks may replace each of them. */
import { Text, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import type { Count } from '@/api/records';
import { useTranslation } from '@/i18n';
import { Icon, IconButton, type GlyphName, type IconRecord, type IconStyle } from '@/ui/icons';
import { ProgressRing } from '@/ui/playback/ProgressRing';
import { linesOf } from '@/ui/react/useHasLargeText';
import { useTheme } from '@/ui/theme';

export function AssignmentIcon({ icon, styles }: { icon: IconRecord; styles: IconStyle }) {
  const { colors } = useTheme();
  return <Icon icon={icon} styles={styles} tintColor={colors.textIconColor} />;
}

export const AssignmentTitle = ({ title, style }: { title: string; style: StyleProp<TextStyle> }) => (
  <Text numberOfLines={linesOf(2)} style={style}>
    {title}
  </Text>
);

interface ButtonProps {
  pressHandler: () => unknown;
  tintColor?: string;
  containerStyle?: StyleProp<ViewStyle>;
  /**
   * 'small' selects the small measures, and any other string the large ones.
   */
  size: string;
  /**
   * Left out where nothing is counted, as for downloads. A count of 0 is still shown.
   */
  count?: Count;
  lightMode?: boolean;
}

/**
 * `end` is the padding after the comment button, which parts it from the download button; the
 * large size has none.
 */
const measuresOf = (size: string) =>
  size === 'small' ? { icon: 17, fontSize: 13, gap: 5, end: 12 } : { icon: 26, fontSize: 20, gap: 8, end: 0 };

/**
 * The count is both drawn beside the icon and read out: a label 'Comments' with a count of 3
 * becomes 'Comments: 3'. An undefined count leaves the label alone and draws no text.
 */
function CountButton({ glyph, label, count, ...props }: ButtonProps & { glyph: GlyphName; label: string }) {
  const { global } = useTheme();
  const { icon, fontSize, gap } = measuresOf(props.size);
  // Later styles win, so the white of light mode has to come after the theme's text style.
  const look = [global.assignmentDesc, { fontSize, marginStart: gap }, props.lightMode && { color: '#ffffff' }];
  return (
    <IconButton
      aria-label={count === undefined ? label : `${label}: ${count}`}
      icon={{ fontIconName: glyph, weight: 400 }}
      size={icon}
      hitSlop={9}
      tintColor={props.tintColor}
      pressHandler={props.pressHandler}
      touchableStyle={props.containerStyle}
      renderText={() => count !== undefined && <Text style={look}>{count}</Text>}
    />
  );
}

/**
 * `containerStyle` has to follow the spread, which would otherwise replace it. Within the array
 * the caller's style comes last and can override the padding.
 */
export const AssignmentCommentButton = (props: ButtonProps) => (
  <CountButton
    {...props}
    glyph="comment-square-dots"
    label={useTranslation().t('assignment:comments')}
    containerStyle={[{ paddingEnd: measuresOf(props.size).end }, props.containerStyle]}
  />
);

export const AssignmentDownloadButton = (props: ButtonProps) => (
  <CountButton {...props} glyph="cloud-download" label={useTranslation().t('common:download')} />
);

interface ProgressProps {
  /** In percent. */
  progress: number;
  unfilledColor: string;
  tintColor: string;
}

/**
 * With 5.5 on each side the ring of 16 takes up 27 in the row, both across and down.
 */
const asTallAsTheButton = { margin: 5.5 };

/**
 * The ring takes a fraction, so 40 percent is passed as 0.4.
 */
export const AssignmentDownloadProgress = ({ progress, unfilledColor, tintColor }: ProgressProps) => (
  <ProgressRing
    size={16}
    progress={progress / 100}
    color={tintColor}
    unfilledColor={unfilledColor}
    style={asTallAsTheButton}
  />
);
