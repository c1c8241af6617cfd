/*
 * Draws the picture tiles of a graphic block in six layouts, exported as one table keyed by style
 * name. Each entry is a row component built by rowOf, which cuts the items to the wanted number,
 * makes each one pressable and hands it with the shared look to a tile component. The tiles differ
 * in what they lay over the picture: nothing, a flat overlay or a gradient, with texts on top or,
 * for the subject tile, below a round picture. No state is kept here.
 */
import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useOpenLink } from '../../kit/links';
import { circle, Gradient, Overlay, Picture } from '../../kit/pictures';
import { Strip } from '../../kit/Strip';
import { Touchable } from '../../kit/Touchable';
import { firstItems, hex2rgb, numberOr, USUAL_COUNT } from '../../kit/utils';
import { VerdinoText } from '../../kit/VerdinoText';
import type { Numeric, Texts } from '../../types';

export type GraphicItem = Texts<'title' | 'metadata_1' | 'background_image' | 'deep_link'>;

/**
 * The block's colours and font, the same for each tile of a row. All are optional, so the tiles
 * carry fallbacks for several of them.
 */
interface Look extends Texts<'fontFamily' | 'primaryColor' | 'metaColor' | 'metaBg' | 'borderColor' | 'bgColor'> {
  overlay_color?: string;
  overlay_opacity?: Numeric;
}

type TileProps = Look & { item: GraphicItem };

/**
 * `color` is only the fallback: a primaryColor from the block wins over it. Callers spread their
 * props first and add the fallback that suits their background.
 */
const Title = ({ item, fontFamily, primaryColor, color }: TileProps & { color: string }) => (
  <VerdinoText
    numberOfLines={2}
    style={styles.title}
    text={item.title}
    color={primaryColor || color}
    fontFamily={fontFamily}
  />
);

/**
 * The one tile with a card of its own around the picture. `|| undefined` turns an empty bgColor
 * into no background at all.
 */
const SubjectTile = ({ item, fontFamily, primaryColor, metaColor, borderColor, bgColor }: TileProps) => (
  <View style={[styles.subject, { borderColor: borderColor || '#EEEEEE', backgroundColor: bgColor || undefined }]}>
    <Picture uri={item.background_image} style={circle(70)} />
    <VerdinoText
      numberOfLines={2}
      style={styles.subjectTitle}
      text={item.title}
      color={primaryColor}
      fontFamily={fontFamily}
    />
    <VerdinoText
      numberOfLines={1}
      style={styles.subjectLine}
      text={item.metadata_1}
      color={metaColor}
      fontFamily={fontFamily}
    />
  </View>
);

/**
 * Without an overlay colour the picture still gets a half black layer, so that the white fallback
 * title can be read; the opacity counts only together with a colour.
 */
const OverlayTile = (props: TileProps) => (
  <Picture uri={props.item.background_image} style={[styles.picture, styles.small]}>
    <Overlay color={props.overlay_color ? hex2rgb(props.overlay_color, props.overlay_opacity) : 'rgba(0, 0, 0, 0.5)'} />
    <Title {...props} color="white" />
  </Picture>
);

/** `shade` is how black the gradient ends. */
function GradientTile({
  size,
  shade,
  children,
  ...tile
}: TileProps & { size: ViewStyle; shade: number; children: ReactNode }) {
  // An opacity of 0 counts as not set: 0.3 stays 0.3, but 0 becomes 1 through `|| 1`, so the
  // gradient then starts in the full colour. It ends in black at `shade`, whatever colour the
  // block gives.
  const start = hex2rgb(tile.overlay_color || '#454545', numberOr(tile.overlay_opacity, 0) || 1);
  return (
    <Picture uri={tile.item.background_image} style={[styles.picture, size]}>
      <Gradient colors={[start, hex2rgb('#000', shade)]} />
      {children}
    </Picture>
  );
}

const WideTile = (props: TileProps) => (
  <GradientTile {...props} size={styles.wide} shade={0.5}>
    <Title {...props} color="white" />
  </GradientTile>
);

/**
 * Title and metadata share a column with flex 1, so long texts wrap or get cut beside the dot
 * instead of pushing past the tile's edge.
 */
const DottedTile = (props: TileProps) => (
  <GradientTile {...props} size={styles.tall} shade={0.8}>
    <View style={styles.foot}>
      <View style={[styles.dot, { backgroundColor: props.metaBg || '#35C8F3' }]} />
      <View style={styles.column}>
        <Title {...props} color="white" />
        <VerdinoText
          numberOfLines={1}
          style={styles.line}
          text={props.item.metadata_1}
          color={props.metaColor}
          fontFamily={props.fontFamily}
        />
      </View>
    </View>
  </GradientTile>
);

const TallTile = (props: TileProps) => (
  <GradientTile {...props} size={styles.tall} shade={0.8}>
    <Title {...props} color="#000" />
  </GradientTile>
);

const PlainTile = ({ item }: TileProps) => <Picture uri={item.background_image} style={styles.plain} />;

/**
 * Builds the row component for one tile. Call it at module level, as tileRows does: each call
 * makes a new component type, and React would remount the whole row if that happened during a
 * render. whenMissing is split off for firstItems, and what remains, gap and inset, goes to Strip.
 */
const rowOf = (
  Tile: ComponentType<TileProps>,
  { whenMissing, ...spacing }: { gap: number; inset?: number; whenMissing?: number },
) =>
  function TileRow({ block_data, per_page, ...look }: Look & { block_data?: GraphicItem[]; per_page?: Numeric }) {
    // One link opener serves the whole row, as a hook can't be called inside the map below.
    const openLink = useOpenLink();
    return (
      <Strip {...spacing}>
        {firstItems(block_data, per_page, whenMissing).map((item, at) => (
          <Touchable key={at} accessibilityLabel={item.title} onPress={() => openLink(item.deep_link)}>
            <Tile {...look} item={item} />
          </Touchable>
        ))}
      </Strip>
    );
  };

/**
 * The keys are the style names by which a layout is found. Only style1 names a count for
 * firstItems to fall back on.
 */
export const tileRows = {
  style1: rowOf(SubjectTile, { gap: 15, whenMissing: USUAL_COUNT }),
  style2: rowOf(OverlayTile, { gap: 10 }),
  style3: rowOf(WideTile, { gap: 8 }),
  style4: rowOf(DottedTile, { gap: 8 }),
  style5: rowOf(TallTile, { gap: 8 }),
  style6: rowOf(PlainTile, { gap: 24, inset: 12 }),
};

/**
 * Size styles come after `picture` in the tiles' style arrays and so override it: `small` changes
 * the radius from 13 to 20, and `tall` the padding from 14 to 10.
 */
const styles = StyleSheet.create({
  subject: {
    width: 100,
    height: 160,
    alignItems: 'center',
    paddingTop: 12,
    paddingHorizontal: 6,
    borderRadius: 13,
    borderWidth: 1,
  },
  subjectTitle: { marginTop: 10, fontSize: 13, lineHeight: 17, fontWeight: '600', textAlign: 'center', color: 'black' },
  subjectLine: { marginTop: 3, fontSize: 11, textAlign: 'center', color: 'gray' },
  picture: { justifyContent: 'flex-end', padding: 14, borderRadius: 13, backgroundColor: 'rgba(0, 0, 0, 0.46)' },
  small: { width: 180, height: 113, borderRadius: 20 },
  wide: { width: 260, height: 140 },
  tall: { width: 120, height: 180, padding: 10 },
  plain: { width: 307, height: 163, borderRadius: 14 },
  title: { fontSize: 14, lineHeight: 18, fontWeight: 'bold' },
  foot: { flexDirection: 'row', gap: 6 },
  dot: { ...circle(6), marginTop: 6 },
  column: { flex: 1 },
  line: { marginTop: 2, fontSize: 11, color: '#fff' },
});
