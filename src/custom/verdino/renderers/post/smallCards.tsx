/*
 * Draws posts in two compact layouts: a sideways strip of tiles, and a white vertical list whose
 * rows end in a chevron. Both take the same props, cut the items with firstItems and open an
 * item's link through useOpenLink with the block's external_browser setting. They share the square
 * picture and the line of two facts, which is limited in a tile but free to grow in a list row.
 */
import { StyleSheet, View } from 'react-native';
import { viewRTLStyleFix } from '@/kit';
import { lightShadow } from '../../kit/dynamicStyles';
import { useOpenLink } from '../../kit/links';
import { circle, Picture } from '../../kit/pictures';
import { Strip } from '../../kit/Strip';
import { Touchable } from '../../kit/Touchable';
import { firstItems } from '../../kit/utils';
import { ChevronForward } from '../../kit/VerdinoIcons';
import { VerdinoText } from '../../kit/VerdinoText';
import type { PostCardItem, ViewProps } from './parts';

/**
 * Takes the whole ViewProps so that callers can spread their own props. In a tile the first fact
 * gets one line and the second two, because the tile's height is fixed; `undefined` sets no limit,
 * and a list row grows with its text.
 */
const Facts = ({ item, meta_color, fontFamily, isInTile }: ViewProps & { item: PostCardItem; isInTile?: boolean }) => (
  <View style={styles.facts}>
    <VerdinoText
      numberOfLines={isInTile ? 1 : undefined}
      style={styles.fact}
      text={item.metadata_1}
      color={meta_color}
      fontFamily={fontFamily}
    />
    <View style={styles.dot} />
    <VerdinoText
      numberOfLines={isInTile ? 2 : undefined}
      style={styles.fact}
      text={item.metadata_2}
      color={meta_color}
      fontFamily={fontFamily}
    />
  </View>
);

/**
 * firstItems gets no third argument here, unlike in the excerpt and feature layouts, so what
 * happens without a per_page is left to its default.
 */
export function PostTilesView(props: ViewProps) {
  const { block_data, per_page, title_color, meta_color, bg_color, fontFamily } = props;
  const openLink = useOpenLink(props.external_browser);
  return (
    <Strip gap={14} style={styles.white} contentContainerStyle={styles.tiles}>
      {firstItems(block_data, per_page).map((item, at) => (
        <Touchable
          key={at}
          style={[styles.tile, { backgroundColor: bg_color || '#fff' }]}
          onPress={() => openLink(item.deep_link)}
        >
          <Picture uri={item.primary_graphic} style={styles.picture} />
          <VerdinoText
            numberOfLines={1}
            style={styles.tileSubtitle}
            text={item.subtitle}
            color={meta_color}
            fontFamily={fontFamily}
          />
          <VerdinoText
            numberOfLines={2}
            style={styles.tileTitle}
            text={item.title}
            color={title_color}
            fontFamily={fontFamily}
          />
          <View style={styles.tileFoot}>
            <Facts {...props} item={item} isInTile />
          </View>
        </Touchable>
      ))}
    </Strip>
  );
}

/**
 * Rows are laid out by a plain View, not a virtualized list, so each item that firstItems returns
 * is drawn at once.
 */
export function PostListView(props: ViewProps) {
  const { block_data, per_page, title_color, meta_color, fontFamily } = props;
  const openLink = useOpenLink(props.external_browser);
  // Title and subtitle have no line limit here: the row area has a minimum height, not a fixed
  // one, and long texts make the row taller.
  return (
    <View style={[styles.list, styles.white]}>
      {firstItems(block_data, per_page).map((item, at) => (
        <Touchable key={at} style={styles.row} onPress={() => openLink(item.deep_link)}>
          <Picture uri={item.primary_graphic} style={styles.picture} />
          <View style={styles.rowArea}>
            <View style={styles.rowTexts}>
              <VerdinoText style={styles.rowSubtitle} text={item.subtitle} color={meta_color} fontFamily={fontFamily} />
              <VerdinoText style={styles.rowTitle} text={item.title} color={title_color} fontFamily={fontFamily} />
              <Facts {...props} item={item} />
            </View>
            <ChevronForward size={14} color={faint} style={[styles.chevron, viewRTLStyleFix()]} />
          </View>
        </Touchable>
      ))}
    </View>
  );
}

/**
 * Must stand above `styles`, which reads it while the module loads. PostListView may use it from
 * further up, since that code runs only at render.
 */
const faint = 'rgba(0, 0, 0, 0.35)';

/**
 * A tile is 191 high whatever its texts, and its facts are pinned 20 above the bottom, so they sit
 * at the same height in neighbouring tiles with one or two title lines. The `start` and `end`
 * offsets swap sides in right-to-left layouts. In the list, minHeight 59 equals the picture's
 * height, so the line under a short row doesn't rise above the picture's lower edge.
 */
const styles = StyleSheet.create({
  white: { backgroundColor: '#fff' },
  picture: { width: 59, height: 59 },
  facts: { flexDirection: 'row', alignItems: 'center' },
  fact: { flexShrink: 1, fontSize: 10, lineHeight: 15, opacity: 0.35 },
  dot: { ...circle(2), marginStart: 3, marginEnd: 5, backgroundColor: '#C4C4C4' },

  // Room for the shadows.
  tiles: { paddingTop: 8, paddingBottom: 12 },
  tile: { ...lightShadow, width: 153, height: 191, padding: 15, borderRadius: 25 },
  tileSubtitle: { marginTop: 10, fontSize: 12, lineHeight: 18, textTransform: 'uppercase' },
  tileTitle: { marginTop: 5, fontSize: 16, lineHeight: 19 },
  tileFoot: { position: 'absolute', bottom: 20, start: 15, end: 10 },

  list: {
    ...lightShadow,
    width: '90%',
    alignSelf: 'center',
    gap: 10,
    paddingVertical: 15,
    paddingStart: 15,
    borderRadius: 15,
  },
  row: { flexDirection: 'row', gap: 8 },
  rowArea: {
    width: '80%',
    flexShrink: 1,
    minHeight: 59,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingBottom: 10,
    borderBottomWidth: 0.5,
    borderColor: faint,
  },
  rowTexts: { width: '80%' },
  rowSubtitle: { fontSize: 10, lineHeight: 15, textTransform: 'uppercase' },
  rowTitle: { marginVertical: 6, fontSize: 12, lineHeight: 18 },
  chevron: { marginEnd: 20 },
});
