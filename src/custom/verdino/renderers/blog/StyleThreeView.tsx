/*
 * Lays posts out as small cards in a horizontal strip, with the picture above the texts. The
 * block's colours and the two flags travel together in look to the cards, where the flags decide
 * whether the category pill and the type icon are drawn. A press opens the post's link.
 */
import { StyleSheet, View } from 'react-native';
import { useOpenLink } from '../../kit/links';
import { Picture } from '../../kit/pictures';
import { Strip } from '../../kit/Strip';
import { Touchable } from '../../kit/Touchable';
import { firstItems, USUAL_COUNT } from '../../kit/utils';
import { VerdinoText } from '../../kit/VerdinoText';
import { blogStyles, CategoryPill, propsOf, TypeIcon, type PostProps, type ViewProps } from './parts';

/**
 * Both flags are off when left out, which gives the plainest card.
 */
interface Extras {
  showTag?: boolean;
  showIcon?: boolean;
}

/**
 * The strip spreads look before propsOf(item), and that order matters: look still holds the
 * block's own title, which the post's title has to replace. Reversed, all the cards would carry
 * the block's title.
 */
function SlideItemHOC({
  title,
  author,
  image,
  tag,
  link,
  play_icon,
  showTag,
  showIcon,
  ...colors
}: PostProps & Extras) {
  const openLink = useOpenLink();
  return (
    <Touchable activeOpacity={0.7} style={styles.card} onPress={() => openLink(link)}>
      <Picture uri={image} style={styles.picture}>
        {showTag && (
          <CategoryPill
            tag={tag}
            color={colors.ctaColor || '#FF5964'}
            background={colors.ctaBg || '#fff'}
            fontSize={12}
            place={styles.pill}
          />
        )}
      </Picture>
      <View style={styles.texts}>
        <VerdinoText numberOfLines={2} style={blogStyles.title} text={title} color={colors.primaryColor} />
        <VerdinoText numberOfLines={2} style={blogStyles.author} text={author} color={colors.metaColor || 'gray'} />
      </View>
      {showIcon && <TypeIcon uri={play_icon} />}
    </Touchable>
  );
}

/** A strip of small cards. */
export const StyleThreeView = ({ block_data, per_page, ...look }: ViewProps & Extras) => (
  <Strip pagingEnabled gap={12}>
    {firstItems(block_data, per_page, USUAL_COUNT).map((item, at) => (
      <SlideItemHOC key={at} {...look} {...propsOf(item)} />
    ))}
  </Strip>
);

/**
 * The card and its picture share the width of 166, so change them together. The pill is placed by
 * end rather than right, so it follows the reading direction.
 */
const styles = StyleSheet.create({
  card: { width: 166, alignItems: 'center' },
  picture: { width: 166, height: 94, borderRadius: 15, backgroundColor: 'rgba(209, 209, 209,0.7)' },
  pill: { position: 'absolute', end: 10, bottom: 15 },
  texts: { alignSelf: 'stretch', paddingStart: 10, paddingTop: 9 },
});
