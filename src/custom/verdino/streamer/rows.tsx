/*
 * Draws the entries of a see-all list, the trailer row of the details page and the picture for an
 * empty result. `MovieSeeAllView` chooses between a poster tile and a list row. List rows and the
 * trailer share `Row`, which puts a picture with a play sign beside a title and one more line.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Ellipse, Path, Rect } from 'react-native-svg';
import { shortContent } from '@/kit';
import { Picture } from '../kit/pictures';
import { Touchable } from '../kit/Touchable';
import { truncateWords } from '../kit/utils';
import { PlayCircle } from '../kit/VerdinoIcons';
import { VerdinoText } from '../kit/VerdinoText';
import type { Texts } from '../types';
import { MovieBlock, NO_POSTER, Tag, type PosterProps } from './posters';

interface RowProps extends Texts<'poster' | 'title' | 'fontFamily'> {
  onPress: () => void;
}

/**
 * The tag's view is positioned absolutely, so it takes no room and the play sign stays in the
 * middle with or without a tag. `marginBottom` is left to the callers, which use 12 and 25.
 */
const Row = ({
  poster,
  title,
  line,
  fontFamily,
  onPress,
  marginBottom,
  tag,
}: RowProps & { line?: string; marginBottom: number; tag?: ReactNode }) => (
  <Touchable activeOpacity={0.8} onPress={onPress} style={[styles.row, { marginBottom }]}>
    <Picture uri={poster} style={styles.poster}>
      <View style={styles.tag}>{tag}</View>
      <View>
        <PlayCircle size={28} />
      </View>
    </Picture>
    <View style={styles.texts}>
      <VerdinoText text={title} fontFamily={fontFamily} style={styles.title} />
      <VerdinoText text={line} fontFamily={fontFamily} style={styles.line} />
    </View>
  </Touchable>
);

export const MovieTrailer = ({ duration, ...row }: RowProps & { duration?: string }) => (
  <Row {...row} line={duration} marginBottom={12} />
);

/**
 * `genre`, `details` and `appStyle` are taken out here, so that `row` holds just the poster, title
 * and press handler that `Row` knows.
 */
function MovieList({ genre, details, appStyle, ...row }: PosterProps & { details?: string }) {
  const fontFamily = appStyle?.app_heading?.family;
  const tag = <Tag name={genre} bgColor={appStyle?.accent_color} fontFamily={fontFamily} />;
  return (
    <Row {...row} line={truncateWords(shortContent(details), 7)} fontFamily={fontFamily} marginBottom={25} tag={tag} />
  );
}

/**
 * Only the exact word `list` gives rows; other values, an empty one included, give tiles. A tile
 * does not get `content`, as it has no line for it.
 */
export const MovieSeeAllView = ({ layout, content, ...poster }: PosterProps & { layout: string; content?: string }) =>
  layout === 'list' ? <MovieList {...poster} details={content} /> : <MovieBlock {...poster} />;

/**
 * Without a `viewBox`, the coordinates are plain units of the 300 by 199 area. Later shapes cover
 * earlier ones, so the white circle hides the card's corner. Both strokes of the cross, from
 * 193,111 to 215,133 and back across, meet in the circle's centre at 204,122; move them together.
 */
export const Error404 = ({ fontFamily }: { fontFamily?: string }) => (
  <View style={styles.empty}>
    <Svg width={300} height={199}>
      <Ellipse cx={150} cy={186} rx={110} ry={8} fill="#F2F2F2" />
      <Rect x={50} y={20} width={180} height={124} rx={16} fill="#FFEDEA" />
      <Path d="M112 58v48l40-24z" fill="#FFB9B0" />
      <Circle cx={204} cy={122} r={34} fill="#fff" stroke="#FF7361" strokeWidth={8} />
      <Path d="M230 148l24 24M193 111l22 22m0-22-22 22" stroke="#FF7361" strokeWidth={8} strokeLinecap="round" />
    </Svg>
    <VerdinoText text="Not Found" fontFamily={fontFamily} style={styles.notFound} />
    <VerdinoText
      text="Sorry, the keyword you entered could not be found. Try to check again or search with other keywords."
      fontFamily={fontFamily}
      style={styles.sorry}
    />
  </View>
);

/**
 * The texts ask for half the row but may shrink. In a row of 300, the picture's 150, the gap of 20
 * and the texts' 150 make 320, so the texts give up 20 and end at 130.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 20 },
  poster: {
    width: 150,
    height: 112,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: NO_POSTER,
  },
  tag: { position: 'absolute', top: 8, start: 8, end: 8 },
  texts: { width: '50%', flexShrink: 1, gap: 8 },
  title: { fontSize: 18, fontWeight: 'bold' },
  line: { fontSize: 14 },
  empty: { alignItems: 'center', gap: 16, marginTop: 100 },
  notFound: { fontSize: 24, fontWeight: 'bold', color: '#FF7361' },
  sorry: { fontSize: 18, textAlign: 'center' },
});
