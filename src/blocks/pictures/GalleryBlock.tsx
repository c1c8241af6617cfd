/*
 * Lays out a gallery's pictures in rows and draws each with its link, caption and colour filter.
 * `galleryRows` does the arithmetic without rendering: it gives each picture a width and height
 * for the space at hand and cuts the list into rows. `GalleryBlock` then finds the tallest picture
 * of a row and passes that height to `GalleryPicture`, which uses it where pictures are cropped to
 * match.
 */
import { StyleSheet, View } from 'react-native';
import type { BlockStyle, GalleryItem } from '@/api/records';
import { shadeColor } from '@/lib/colors';
import { shortContent } from '@/lib/text';
import { nameOfAddress } from '@/lib/urls';
import { calculateBorderRadius, calculateResponsiveImageWidth } from '@/ui/blockStyles';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { isTabletOrIPad } from '@/ui/device';
import { GUTTER } from '@/ui/theme';
import { Caption } from '../frame/BlockHtml';
import { INSET, itemsOf } from '../frame/layout';
import type { BlockRenderProps } from '../renderer/types';
import { BlockPicture } from './BlockPicture';

interface Cell extends GalleryItem {
  /**
   * Both sizes are worked out for this view, not taken from the file. A cropped picture that isn't
   * round is drawn at its row's height instead of `height`.
   */
  width: number;
  height: number;
  isRound: boolean;
}

/** The editor leaves out the number of columns that a new gallery has. */
const USUAL_COLUMNS = 3;

/** The pictures with their sizes, row by row. */
export function galleryRows(items: GalleryItem[], { columns, cropped }: BlockStyle, viewWidth: number): Cell[][] {
  // A missing value becomes NaN, which fails the comparison just as 0 does, so both give the usual
  // number.
  const wanted = Number(columns) >= 1 ? Number(columns) : USUAL_COLUMNS;
  // Anything but a tablet gets two columns at most, whatever the gallery asks for.
  const perRow = Math.min(wanted, isTabletOrIPad() ? Infinity : 2);
  const cells = items.map((item, at) => {
    const { sizes, border } = item.attribute ?? {};
    // The width depends on the place in the list, as a last row that isn't full shares out its
    // room: five pictures at two per row in 345 come out as 165, 165, 165, 165 and 345.
    const width = calculateResponsiveImageWidth(items.length, at, perRow, viewWidth);
    const isRound = border?.radius === '9999px';
    // A picture of unknown width is taken as square. One of 800 by 600 has a ratio of 0.75, so at
    // a width of 165 it is 123.75 high.
    const ratio = sizes?.width ? (sizes.height ?? 0) / sizes.width : 1;
    return { ...item, width, isRound, height: cropped && isRound ? width / 1.3 : width * ratio };
  });
  // Five pictures at two per row make three rows; the last slice simply ends with the list.
  return Array.from({ length: Math.ceil(cells.length / perRow) }, (_, row) =>
    cells.slice(row * perRow, (row + 1) * perRow),
  );
}

/** Darkens the picture's lower edge, so that its caption can be read. */
const stripOf = (black: string) => {
  // The alphas come to about 0.45, 0.33 and 0.06 of full. The gradient runs upwards, so the
  // strongest is at the bottom.
  const [most, less, least] = [0x72, 0x54, 0x10].map((alpha) => shadeColor(black, alpha / 0xff));
  return { backgroundImage: `linear-gradient(to top, ${most} 33%, ${less} 75%, ${least} 99%)` };
};

function GalleryPicture({ of: props, cell, rowHeight }: { of: BlockRenderProps; cell: Cell; rowHeight: number }) {
  const { block, colors, handleLinkClicks } = props;
  const { url, linkSrc, color, border } = cell.attribute ?? {};
  const caption = cell.data?.item_caption;
  const corners = calculateBorderRadius(border?.radius, { base: cell.width });
  // In a cropped gallery the shorter pictures grow to the row's height, and `cover` cuts off what
  // then sticks out at the sides. Round ones keep their own height.
  const height = block.style?.cropped && !cell.isRound ? rowHeight : cell.height;
  // The value 'none' stands for no link and must not reach the click handler as an address.
  const link = linkSrc === 'none' ? undefined : linkSrc;
  // The caption names the picture, else the address it leads to. With neither, a screen reader
  // skips it.
  const name = shortContent(caption) || (link && nameOfAddress(link)) || undefined;

  return (
    <>
      <DebouncedTouchable
        accessibilityRole={link ? 'link' : 'image'}
        accessible={Boolean(name)}
        accessibilityLabel={name}
        disabled={!link}
        onPress={() => link && handleLinkClicks(undefined, link)}
      >
        <BlockPicture
          uri={url}
          resizeMode="cover"
          duotone={color?.duotone}
          style={{ width: cell.width, height, ...corners }}
        />
      </DebouncedTouchable>
      {Boolean(caption) && !cell.isRound && (
        <View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.overPicture, corners]}>
          <View style={[styles.strip, stripOf(colors.blackColor)]} />
        </View>
      )}
      <Caption
        of={props}
        html={caption}
        style={styles.caption}
        textStyle={{ color: colors.whiteColor, lineHeight: 19 }}
      />
    </>
  );
}

export function GalleryBlock(props: BlockRenderProps) {
  const { block, viewWidth, wrapStyle } = props;
  const rows = galleryRows(itemsOf(block.gallery_item), block.style ?? {}, viewWidth);

  const renderRow = (cells: Cell[], row: number) => {
    // Pictures that aren't cropped may differ in height; the row takes the tallest, and `flex-end`
    // lines up their lower edges.
    const height = Math.max(0, ...cells.map((cell) => cell.height));
    return (
      <View key={`gallery-row-${row}`} style={[styles.row, { width: viewWidth, height }, row > 0 && styles.laterRow]}>
        {cells.map((cell, at) => (
          <View key={`gallery-item-${cell.attribute?.url}-${at}`} style={{ width: cell.width }}>
            <GalleryPicture of={props} cell={cell} rowHeight={height} />
          </View>
        ))}
      </View>
    );
  };

  return (
    <View style={[styles.gallery, { backgroundColor: block.style?.backgroundColor }, wrapStyle]}>
      {rows.map(renderRow)}
      <Caption of={props} html={block.data?.gallery_caption} style={{ marginTop: GUTTER }} />
    </View>
  );
}

/**
 * The caption lies over the picture, and `box-none` lets a tap beside its text through to the link
 * below.
 */
const styles = StyleSheet.create({
  gallery: { padding: INSET, alignItems: 'center' },
  row: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'flex-end' },
  laterRow: { marginTop: INSET },
  overPicture: { justifyContent: 'flex-end', overflow: 'hidden' },
  strip: { height: 30 },
  caption: { position: 'absolute', bottom: 8, width: '100%', pointerEvents: 'box-none' },
});
