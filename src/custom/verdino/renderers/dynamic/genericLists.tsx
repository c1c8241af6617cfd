/*
 * Offers two general layouts for a block's posts: a strip of single cards, and a strip whose
 * columns stack smaller rows. The lists keep the posts to themselves and pass data and handlePress
 * down unchanged, so a pressed item hands its whole post to the block's handler. Small helpers
 * read the colours and fonts from data, which keeps both layouts alike.
 */
import { StyleSheet, View } from 'react-native';
import { DEVICE_WIDTH } from '@/kit';
import { dynamicStyles } from '../../kit/dynamicStyles';
import { Picture } from '../../kit/pictures';
import { Strip } from '../../kit/Strip';
import { Touchable } from '../../kit/Touchable';
import { chunk } from '../../kit/utils';
import { ReadMoreText, VerdinoText } from '../../kit/VerdinoText';
import { labelOf } from './items';
import type { DynamicBlockData, DynamicBlockItem, StyleProps } from './types';

type ItemProps = Omit<StyleProps, 'posts'> & { post: DynamicBlockItem };

/**
 * Returns props ready to spread, including the style, so it fits both ReadMoreText and
 * VerdinoText.
 */
const titleLook = ({ styles }: DynamicBlockData) => ({
  style: dynamicStyles.post_title,
  color: styles?.heading_text_color,
  fontFamily: styles?.app_heading?.family,
});

/**
 * Gives only the colour. The line appears because styles.cards and styles.columns set a bottom
 * width, and without one this has no effect.
 */
const borderOf = ({ styles }: DynamicBlockData) => ({ borderColor: styles?.border_color || 'rgba(222, 222, 222,0.5)' });

const Label = ({ post, data }: Pick<ItemProps, 'post' | 'data'>) => (
  <VerdinoText
    style={[dynamicStyles.post_sub_text_1, styles.label]}
    text={labelOf(post, data)}
    color={data.styles?.description_text_color}
    fontFamily={data.styles?.app_heading?.family}
  />
);

const GenericOne = ({ post, data, handlePress }: ItemProps) => (
  <Touchable style={styles.card} onPress={() => handlePress(post)}>
    <Picture uri={post.featured_image} style={styles.cardPicture} />
    <ReadMoreText {...titleLook(data)} text={post.title} />
    <Label post={post} data={data} />
  </Touchable>
);

/** A strip of cards. */
export const GenericOneBlock = ({ posts, ...props }: StyleProps) => (
  <Strip style={[styles.cards, borderOf(props.data)]}>
    {posts.map((post, at) => (
      <GenericOne key={at} {...props} post={post} />
    ))}
  </Strip>
);

const GenericTwo = ({ post, data, handlePress }: ItemProps) => (
  <Touchable style={styles.row} onPress={() => handlePress(post)}>
    <Picture uri={post.featured_image} style={styles.rowPicture} />
    <View style={styles.rowTexts}>
      <VerdinoText {...titleLook(data)} text={post.title} />
      <Label post={post} data={data} />
    </View>
  </Touchable>
);

/**
 * Here posts is one column's share, not the block's whole list. Seven posts cut into threes make
 * columns of 3, 3 and 1, the last one simply being shorter.
 */
const GenericTwoGens = ({ posts, ...props }: StyleProps) => (
  <View style={styles.column}>
    {posts.map((post, at) => (
      <GenericTwo key={at} {...props} post={post} />
    ))}
  </View>
);

/** A strip of columns, each of three rows. */
export const GenericTwoBlock = ({ posts, ...props }: StyleProps) => (
  <Strip style={[styles.columns, borderOf(props.data)]}>
    {chunk(posts, 3).map((column, at) => (
      <GenericTwoGens key={at} {...props} posts={column} />
    ))}
  </Strip>
);

/**
 * A row is 100 narrower than the screen, so part of the next column can show. On a screen 390 wide
 * it measures 290: the picture and its margin take 86 and the texts 60%, or 174, which leaves 30
 * free. Below a row width of 215 the two would no longer fit side by side without shrinking.
 */
const styles = StyleSheet.create({
  label: { marginTop: 4, fontWeight: '300' },
  cards: { borderBottomWidth: 0.4 },
  card: { width: 168, marginEnd: 7, marginBottom: 14 },
  cardPicture: { width: 168, height: 124, marginBottom: 8, borderRadius: 14, backgroundColor: '#EBEBEA' },
  columns: { paddingBottom: 10, borderBottomWidth: 0.6 },
  column: { marginEnd: 20 },
  row: { width: DEVICE_WIDTH - 100, flexDirection: 'row', alignItems: 'center', marginBottom: 10, marginEnd: 7 },
  rowPicture: { width: 80, height: 80, marginEnd: 6, borderRadius: 10, backgroundColor: '#EBEBEA' },
  rowTexts: { width: '60%', paddingStart: 4 },
});
