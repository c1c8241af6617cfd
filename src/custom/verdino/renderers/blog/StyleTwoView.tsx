/*
 * Lists posts one below another as rows of a picture and texts, all drawn at once with no
 * scrolling of its own. The block's colours go to the rows along with the post's fields, and a
 * press opens the post's link.
 */
import { StyleSheet, View } from 'react-native';
import { useOpenLink } from '../../kit/links';
import { Picture } from '../../kit/pictures';
import { Touchable } from '../../kit/Touchable';
import { firstItems } from '../../kit/utils';
import { PlayCircle } from '../../kit/VerdinoIcons';
import { VerdinoText } from '../../kit/VerdinoText';
import { blogStyles, CategoryPill, propsOf, type PostProps, type ViewProps } from './parts';

/**
 * One element, made once and shared by the rows. It is a fixed icon, so showIcon here doesn't
 * depend on the post's own play_icon.
 */
const play = <PlayCircle size={20} color="#FF5964" style={blogStyles.icon} />;

/**
 * Relies on the column spreading propsOf(item) last, since the block's title is still among the
 * props before it and would otherwise replace the post's.
 */
function BlogSlideHOC({
  title,
  author,
  image,
  tag,
  link,
  showIcon,
  primaryColor,
  metaColor,
  ctaColor,
  ctaBg,
}: PostProps) {
  const openLink = useOpenLink();
  return (
    <Touchable style={blogStyles.row} onPress={() => openLink(link)}>
      <View style={blogStyles.frame}>
        <Picture uri={image} style={styles.picture} />
        {tag ? (
          <CategoryPill tag={tag} color={ctaColor || '#fff'} background={ctaBg || 'gray'} place={styles.pill} />
        ) : null}
      </View>
      <View style={[blogStyles.texts, styles.texts]}>
        <VerdinoText numberOfLines={2} style={blogStyles.title} text={title} color={primaryColor || 'black'} />
        <VerdinoText style={blogStyles.author} text={author} color={metaColor || 'gray'} />
        {showIcon && play}
      </View>
    </Touchable>
  );
}

/** A column of posts. */
export const StyleTwoView = ({ block_data, per_page, ...look }: ViewProps & { showIcon?: boolean }) => (
  <View style={styles.column}>
    {firstItems(block_data, per_page).map((item, at) => (
      <BlogSlideHOC key={at} {...look} {...propsOf(item)} />
    ))}
  </View>
);

/**
 * The picture is 110 wide in a frame of 105, so it reaches 5 past the frame's end; marginStart
 * keeps the texts clear of it.
 */
const styles = StyleSheet.create({
  column: { gap: 18 },
  picture: { width: 110, height: 95, borderRadius: 10 },
  pill: { position: 'absolute', end: 10, bottom: 18 },
  texts: { marginStart: 5, paddingTop: 9 },
});
