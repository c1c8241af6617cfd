/*
 * Draws the picture tiles of the streamer, with their texts laid over the image. `Poster` stacks a
 * shade, a tag and a title on a picture and leaves the outer size to its caller; three small
 * wrappers fix that size for certain places. `Episode` is a lower tile with a play sign instead of
 * a tag. None of them holds state: a press just calls `onPress`.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Picture } from '../kit/pictures';
import { Shade } from '../kit/Shade';
import { Touchable } from '../kit/Touchable';
import { PlayCircle } from '../kit/VerdinoIcons';
import { VerdinoText } from '../kit/VerdinoText';
import type { AppStyleSet, Texts } from '../types';

export interface PosterProps extends Texts<'poster' | 'title' | 'genre'> {
  appStyle?: AppStyleSet;
  onPress: () => void;
}

/**
 * `flex-start` keeps the coloured box as wide as its name instead of stretching it over the tile.
 */
export const Tag = ({ name, bgColor, fontFamily }: Texts<'name' | 'bgColor' | 'fontFamily'>) => (
  <View style={[styles.tag, { backgroundColor: bgColor || '#FF7361' }]}>
    <VerdinoText text={name} numberOfLines={1} color="#fff" fontFamily={fontFamily} style={styles.tagName} />
  </View>
);

/**
 * `space-between` pushes the tag to the top and the title to the bottom of a box that takes 90% of
 * the picture. On a tile of 150 by 200 that is 135 by 180, which leaves 7.5 at the sides and 10
 * above and below.
 */
const SpacedText = ({ tagName, title, appStyle }: Texts<'tagName' | 'title'> & { appStyle?: AppStyleSet }) => (
  <View style={styles.spaced}>
    <Tag name={tagName} bgColor={appStyle?.accent_color} fontFamily={appStyle?.app_heading?.family} />
    <VerdinoText
      text={title}
      numberOfLines={6}
      color="#fff"
      fontFamily={appStyle?.app_heading?.family}
      style={styles.title}
    />
  </View>
);

/**
 * `size` must set a height: the picture inside has `flex: 1` and takes what the touchable gives
 * it. Padding in `size` makes the picture smaller, which is how `block` gets its gap.
 */
export const Poster = ({
  poster,
  title,
  genre,
  appStyle,
  onPress,
  size,
}: PosterProps & { size: StyleProp<ViewStyle> }) => (
  <Touchable activeOpacity={0.8} onPress={onPress} style={size}>
    <Picture uri={poster} style={styles.poster}>
      <Shade />
      <SpacedText tagName={genre} title={title} appStyle={appStyle} />
    </Picture>
  </Touchable>
);

export const HomeMovie = (props: PosterProps) => <Poster {...props} size={styles.movie} />;
export const HomeEpisode = (props: PosterProps) => <Poster {...props} size={styles.video} />;
export const MovieBlock = (props: PosterProps) => <Poster {...props} size={styles.block} />;

/**
 * Here the picture itself has the fixed size and the touchable wraps around it, the other way
 * round from `Poster`.
 */
export const Episode = ({
  image,
  text,
  fontFamily,
  onPress,
}: Texts<'image' | 'text' | 'fontFamily'> & { onPress: () => void }) => (
  <Touchable activeOpacity={0.8} onPress={onPress}>
    <Picture uri={image} style={styles.episode}>
      <Shade />
      <View style={styles.episodeMark}>
        <PlayCircle size={26} />
      </View>
      <VerdinoText text={text} numberOfLines={2} color="#fff" fontFamily={fontFamily} style={styles.episodeText} />
    </Picture>
  </Touchable>
);

/**
 * The grey behind a picture. It has to stand above `styles`, which reads it while the module
 * loads; the banner and the rows use it too.
 */
export const NO_POSTER = '#9e9e9e';

const styles = StyleSheet.create({
  tag: { alignSelf: 'flex-start', paddingHorizontal: 10, paddingVertical: 5, borderRadius: 6 },
  tagName: { fontSize: 10, fontWeight: '600' },
  spaced: { width: '90%', height: '90%', justifyContent: 'space-between' },
  title: { fontSize: 13 },
  poster: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: 12, backgroundColor: NO_POSTER },
  movie: { width: 150, height: 248, marginEnd: 12 },
  video: { width: 150, height: 200, marginEnd: 12 },
  // Its gap is part of its width, so two of them just fill a row.
  block: { width: '51%', height: 248, paddingEnd: 8, marginBottom: 8 },
  episode: {
    width: 150,
    height: 113,
    justifyContent: 'flex-end',
    gap: 8,
    marginEnd: 12,
    padding: 10,
    borderRadius: 10,
    backgroundColor: NO_POSTER,
  },
  episodeMark: { alignSelf: 'center' },
  episodeText: { fontSize: 12 },
});
