/*
 * Holds what the blog layouts share: the shape of a post as the site sends it, the props made from
 * it, and the small pieces drawn on a card. Posts pass through propsOf, which turns the site's
 * field names into those the cards read. The pill and icon take plain values, so a layout chooses
 * its own colours and position.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Picture } from '../../kit/pictures';
import { VerdinoText } from '../../kit/VerdinoText';
import type { Numeric, Texts } from '../../types';

export type BlogCardItem = Texts<'title' | 'author' | 'featured_image' | 'category' | 'permalink' | 'post_type_icon'>;

type Colors = Texts<'primaryColor' | 'metaColor' | 'ctaColor' | 'ctaBg'>;

export interface ViewProps extends Colors {
  title?: string;
  block_data?: BlogCardItem[];
  per_page?: Numeric;
}

export type PostProps = Colors &
  Texts<'title' | 'author' | 'image' | 'tag' | 'link' | 'play_icon'> & { showIcon?: boolean };

/**
 * Sets all six keys even when a field is missing. Spread last, it therefore also overrides a
 * block-level title with undefined instead of letting it through.
 */
export const propsOf = (item: BlogCardItem) => ({
  title: item.title,
  author: item.author,
  image: item.featured_image,
  tag: item.category,
  link: item.permalink,
  play_icon: item.post_type_icon,
});

/**
 * The pill shows the text before the first comma: "News, Sport" gives "News", and a missing tag
 * gives an empty pill. Its background is applied after place, so place can't change it.
 */
interface PillProps {
  tag?: string;
  color: string;
  background: string;
  fontSize?: number;
  place?: ViewStyle;
}

/** The first of a post's categories. */
export const CategoryPill = ({ tag, color, background, fontSize = 9, place }: PillProps) => (
  <View style={[blogStyles.pill, place, { backgroundColor: background }]}>
    <VerdinoText
      numberOfLines={1}
      style={[blogStyles.category, { fontSize }]}
      text={String(tag || '').split(',')[0]}
      color={color}
    />
  </View>
);

export const TypeIcon = ({ uri }: { uri?: string }) => <Picture uri={uri} style={blogStyles.icon} />;

/**
 * frame, row and texts serve the carousel and the column, while the strip of small cards borrows
 * only the title and author looks.
 */
export const blogStyles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center' },
  frame: { width: 105, height: 90, borderRadius: 10, backgroundColor: 'pink' },
  texts: { width: '60%', flexShrink: 1, paddingStart: 10 },
  title: { fontFamily: 'Inter_600SemiBold', fontSize: 14, fontWeight: '600', lineHeight: 21 },
  author: { fontFamily: 'Inter_300Light', fontSize: 12, fontWeight: '300', lineHeight: 18 },
  pill: { minHeight: 18, maxWidth: '85%', paddingHorizontal: 8, borderRadius: 10 },
  category: { fontFamily: 'Inter_500Medium', lineHeight: 18 },
  icon: { width: 20, height: 20, marginTop: 3 },
});
