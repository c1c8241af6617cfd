/*
 * Draws a course as a tile: the cover with progress and download control at its foot, and the
 * title and author below. `useCourseCard` works out what applies to the course, and its result
 * goes whole to the shared parts, which leaves the layout to this code. The texts under the cover
 * can be replaced by a component from the hooks setup, which is given the same props as `Details`.
 */
import { useState } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { calcImageDimensions } from '@/blocks/widgets/cardSize';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Look } from '@/ui/theme/look';
import type { CourseViewModel } from '../course/viewModel';
import { WithDownloadStatus, type DownloadStatusProps } from '../offline/controls/WithDownloadStatus';
import { CardCover, CardDownload, CardProgress, CardTouchable } from './parts';
import { useCourseCard, type CardProps } from './useCourseCard';
import { WidgetItemCourseUserConnected } from './WidgetItemCourseUser';

interface DetailsProps extends Look {
  styles: { title: StyleProp<TextStyle> };
  course: CourseViewModel;
  hideAuthor: boolean;
}

/**
 * Title and author take one line each, so a long title is cut off and doesn't make its tile taller
 * than the others.
 */
const Details = ({ styles: { title }, course, hideAuthor, ...look }: DetailsProps) => (
  <>
    <Text numberOfLines={1} style={title}>
      {course.title}
    </Text>
    {!hideAuthor && <WidgetItemCourseUserConnected {...look} userId={course.authorId} lightText />}
  </>
);

interface Props extends CardProps {
  /** In a list from top to bottom, not in a row of cards. */
  inList?: boolean;
  wStyles?: { container: number; item: number };
  /**
   * Takes the place of the theme's heading colour in the title.
   */
  textColor?: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * The side padding of the bottom bar, which the width of the progress bar has to allow for. On an
 * available course that width is 56 less than the tile: two insets make 22, the gap 10 and the
 * download control 24. A tile of 200 thus leaves 144, or 178 when just the insets come off.
 */
const INSET = 11;

function Tile({ inList, wStyles, textColor, style, ...props }: Props & DownloadStatusProps) {
  const card = useCourseCard(props);
  const { viewModel, global, colors } = card;
  // The function form makes React work out the size on the first render, and the tile keeps it
  // while it is mounted.
  const [{ calcWidth: width, calcHeight: height }] = useState(() => calcImageDimensions(true));
  return (
    <CardTouchable card={card} style={[{ width, marginTop: inList ? 14 : 0, marginEnd: wStyles?.item }, style]}>
      <CardCover card={card} style={{ width, height }}>
        <View style={styles.shade} />
        <View style={styles.bottom}>
          <CardProgress
            card={card}
            width={card.isAvailable ? width - 56 : width - 2 * INSET}
            unfilledColor="rgba(255, 255, 255, 0.4)"
          />
          <CardDownload card={card} size={24} lightStyle />
        </View>
      </CardCover>
      <HookComponent
        Default={Details}
        Custom={getExternalCodeSetup().appPagesHooksApi.CoursesItemWidgetDetailsComponent}
        styles={{ title: [global.widgetItemTitle, styles.title, { color: textColor ?? colors.headingsColor }] }}
        course={viewModel}
        global={global}
        colors={colors}
        hideAuthor={card.hideAuthor}
      />
    </CardTouchable>
  );
}

/** A course as a tile. */
export const CourseCard = WithDownloadStatus<Props>(Tile);

const styles = StyleSheet.create({
  shade: {
    position: 'absolute',
    top: '50%',
    bottom: 0,
    start: 0,
    end: 0,
    backgroundImage: 'linear-gradient(to bottom, rgba(0, 0, 0, 0), rgba(0, 0, 0, 0.3))',
  },
  bottom: { flexDirection: 'row', alignItems: 'center', gap: 10, height: 36, paddingHorizontal: INSET },
  title: { marginTop: 8 },
});
