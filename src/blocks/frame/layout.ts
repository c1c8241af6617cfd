import type { TextStyle, ViewStyle } from 'react-native';
import type { BlockStyle } from '@/api/records';
import { isReadableColor } from '@/lib/colors';
import { GUTTER } from '@/ui/theme';
import type { BlockRenderProps } from '../renderer/types';

/** What blocks keep free at both sides. */
export const INSET = 15;

const alignments: Record<string, 'flex-start' | 'center' | 'flex-end' | undefined> = {
  left: 'flex-start',
  top: 'flex-start',
  center: 'center',
  right: 'flex-end',
  bottom: 'flex-end',
};

/** The editor's words for an alignment, across a view, along it, and in a text. Other words give none. */
export const alignOf = (word = '') => alignments[word];

export const justifyOf = (word = ''): ViewStyle['justifyContent'] =>
  word === 'space-between' ? word : alignments[word];

export const textAlignOf = (word?: string): TextStyle['textAlign'] =>
  word === 'left' || word === 'center' || word === 'right' ? word : undefined;

/** A block that is aligned "full" also takes the room at its sides. */
export const widthOf = ({ viewWidth, wrapStyle }: BlockRenderProps, align?: string) =>
  align === 'full' ? viewWidth + 2 * Number(wrapStyle.paddingHorizontal ?? GUTTER) : viewWidth;

/** The block's style over what its parent hands down. */
export const mergedStyle = (style?: BlockStyle): BlockStyle => ({ ...style?.parent_style, ...style });

/** A colour of the site's, unless phones can't read it. */
export const colorOf = (color: unknown) => (isReadableColor(color) ? color : undefined);

export const textColorOf = (style?: BlockStyle) => colorOf(style?.color);

/** The site writes some lists as records with numbers for keys, and leaves empty ones out. */
export const itemsOf = <Item>(items: Item[] | Record<string, Item> | null | undefined): Item[] =>
  items && typeof items === 'object' ? Object.values(items) : [];
