/*
 * Holds the pieces that a course's tile and its row are built from: the touchable frame, the
 * cover, the progress bar and the download control. Each takes the card that `useCourseCard` has
 * made and decides by its values what to show or whether to respond. The layouts can therefore
 * place them without asking whether they apply, and pass in just the sizes and colours that
 * differ.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { AccessAuthWrapper } from '@/navigation';
import { CardButton } from '@/ui/buttons/CardButton';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Icon } from '@/ui/icons';
import { WHITE_COLOR } from '@/ui/theme';
import { BackgroundImageView, ProgressBar } from '@/ui/widgets';
import { CourseDownloadButton } from '../offline/controls/CourseDownloadButton';
import type { Card } from './useCourseCard';

interface Props {
  card: Card;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Opens the course, where it can be read now. */
export const CardTouchable = ({ card: { viewModel, isAvailable }, style, children }: Props) => (
  <AccessAuthWrapper item={viewModel}>
    {/* No button for browsers: it holds the download control, which is one. */}
    <CardButton accessibilityRole="link" onPress={isAvailable ? viewModel.onClick : undefined} style={style}>
      {children}
    </CardButton>
  </AccessAuthWrapper>
);

/**
 * For covers that are SVG images: they fill the frame, and what doesn't fit is cut off at the
 * right or the bottom, as the upper left corner stays in place.
 */
const cropped = { preserveAspectRatio: 'xMinYMin slice' };

/**
 * What comes later lies on top: first the image, or an icon where there is none, then the lock,
 * the children and the tag. The lock's shade thus darkens the picture but not the tag. A course
 * that can't be read now has its whole cover at half opacity, tag and children included. `style`
 * comes last in the list, so the caller's values win.
 */
export function CardCover({ card, style, isRow = false, children }: Props & { isRow?: boolean }) {
  const { viewModel, tag, global, colors } = card;
  return (
    <View
      style={[styles.cover, { backgroundColor: colors.secondaryButtonBg }, !card.isAvailable && styles.dimmed, style]}
    >
      {viewModel.featuredUrl ? (
        <BackgroundImageView
          source={{ uri: viewModel.featuredUrl }}
          resizeMode="cover"
          svgProps={cropped}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <View style={styles.centred}>
          <Icon fontIconName="course" weight={300} size={44} tintColor={colors.secondaryButtonColor} />
        </View>
      )}
      {card.isLocked && (
        <View testID="locked-course" style={[styles.centred, styles.lock]}>
          <Icon fontIconName="lock" weight={400} size={28} tintColor={WHITE_COLOR} />
        </View>
      )}
      {children}
      {tag && (
        <View style={[styles.tag, { backgroundColor: tag.color ?? colors.primaryColor }]}>
          <Text
            numberOfLines={1}
            allowFontScaling={!isRow}
            style={[global.courseStatusTagText, isRow && styles.rowTagText]}
          >
            {tag.text}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * Progress is in percent, and the bar counts as completed at exactly 100. Without access to the
 * course there is no bar at all, not an empty one.
 */
export const CardProgress = ({
  card: { viewModel, colors },
  width,
  unfilledColor,
}: Props & { width: number; unfilledColor: string }) =>
  viewModel.hasAccess ? (
    <ProgressBar
      isCompleted={viewModel.progression === 100}
      progress={viewModel.progression}
      width={width}
      height={4}
      color={colors.highlightColor}
      unfilledColor={unfilledColor}
      style={styles.bar}
    />
  ) : null;

/**
 * Where a download isn't possible, nothing is rendered, not a disabled control. What remains after
 * `card` is taken out, such as the size, goes on to the button.
 */
export const CardDownload = ({ card, ...look }: { card: Card; size: number; lightStyle?: boolean }) =>
  card.isDownloadable ? (
    <GuestAuthWrapper>
      <CourseDownloadButton
        {...look}
        postId={card.viewModel.id}
        colors={card.colors}
        iconContainerStyle={card.iconContainerStyle}
      />
    </GuestAuthWrapper>
  ) : null;

/**
 * `flex-end` puts the cover's children at its foot; image, icon, lock and tag are positioned
 * absolutely and take no part in that. `overflow` cuts the image to the rounded corners. The tag
 * starts at the edge, so it is rounded at its other end alone.
 */
const styles = StyleSheet.create({
  cover: { borderRadius: 12, overflow: 'hidden', justifyContent: 'flex-end' },
  dimmed: { opacity: 0.5 },
  centred: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  lock: { backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  tag: {
    position: 'absolute',
    top: 12,
    start: 0,
    maxWidth: '92%',
    paddingVertical: 3,
    paddingHorizontal: 8,
    borderTopEndRadius: 10,
    borderBottomEndRadius: 10,
  },
  rowTagText: { fontSize: 12 },
  bar: { borderRadius: 2, overflow: 'hidden' },
});
