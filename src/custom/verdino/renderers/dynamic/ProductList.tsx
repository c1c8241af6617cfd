/*
 * Shows posts as product cards in a horizontal strip. The list turns the block's data into plain
 * props through two small helpers, one for the texts around a field and one for the look. The card
 * knows nothing of dynamic blocks and can serve other kinds of post through the same props.
 */
import { StyleSheet } from 'react-native';
import { Picture } from '../../kit/pictures';
import type { MetaTexts } from '../../kit/seeAll';
import { Strip } from '../../kit/Strip';
import { Touchable } from '../../kit/Touchable';
import { VerdinoText } from '../../kit/VerdinoText';
import type { AppStyleSet, Texts } from '../../types';
import { lineOf } from './items';
import type { StyleProps } from './types';

export type Affixes = Texts<'prefix' | 'suffix' | 'prefix_2' | 'suffix_2'>;

/**
 * The first pair surrounds block_field_1 and the second block_field_2, so keep the numbering in
 * line when adding a field.
 */
export const affixesOf = (texts: MetaTexts): Affixes => ({
  prefix: texts.meta_text_prefix,
  suffix: texts.meta_text_suffix,
  prefix_2: texts.meta_text_prefix_2,
  suffix_2: texts.meta_text_suffix_2,
});

/**
 * Works without styles too: the values are then undefined, and the card falls back to black for
 * its heading colour.
 */
export const productLook = (styles?: AppStyleSet) => ({
  heading_text_color: styles?.heading_text_color,
  meta_color: styles?.meta_text_color,
  fontFamily: styles?.app_heading?.family,
});

interface Props<Post>
  extends Affixes, ReturnType<typeof productLook>, Texts<'title' | 'image' | 'block_field_1' | 'block_field_2'> {
  post: Post;
  imageWidth?: number;
  noMargin?: boolean;
  marginBottom?: number;
  handlePress: (post: Post) => void;
}

/**
 * The post is not read here, just handed back to handlePress, which is why its type is left open;
 * what is drawn comes from the separate props. With the defaults a card takes 170 plus a margin of
 * 14, while noMargin drops that 14 for callers that do their own spacing.
 */
export function ProductItem<Post>({
  post,
  imageWidth = 170,
  noMargin,
  marginBottom,
  fontFamily,
  ...props
}: Props<Post>) {
  // Shared by the title and the last line, so both change together; the line between them takes
  // meta_color.
  const heading = { color: props.heading_text_color || 'black', fontFamily };
  return (
    <Touchable
      style={{ width: imageWidth, marginEnd: noMargin ? 0 : 14, marginBottom }}
      onPress={() => props.handlePress(post)}
    >
      <Picture uri={props.image} style={styles.picture} />
      <VerdinoText {...heading} style={styles.title} text={props.title} />
      <VerdinoText
        style={styles.meta}
        text={lineOf(props.prefix, props.block_field_1, props.suffix)}
        color={props.meta_color}
        fontFamily={fontFamily}
      />
      <VerdinoText
        {...heading}
        style={styles.price}
        text={lineOf(props.prefix_2, props.block_field_2, props.suffix_2)}
      />
    </Touchable>
  );
}

export const ProductList = ({ posts, data, handlePress }: StyleProps) => (
  <Strip>
    {posts.map((post, at) => (
      <ProductItem
        key={at}
        {...affixesOf(data)}
        {...productLook(data.styles)}
        post={post}
        title={post.title}
        image={post.featured_image}
        block_field_1={post.block_field_1}
        block_field_2={post.block_field_2}
        handlePress={handlePress}
      />
    ))}
  </Strip>
);

/**
 * The picture sets no width and stretches to the card's. It is square at the default imageWidth of
 * 170, but the height stays 170 for other widths.
 */
const styles = StyleSheet.create({
  picture: { height: 170, marginBottom: 11, borderRadius: 15 },
  title: { fontSize: 17, fontWeight: '500', textAlign: 'center' },
  meta: { marginVertical: 4, fontSize: 11, textAlign: 'center', color: 'rgba(102, 102, 102, 1)' },
  price: { fontSize: 14, fontWeight: '600', textAlign: 'center' },
});
