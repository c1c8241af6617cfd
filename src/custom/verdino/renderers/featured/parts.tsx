/*
 * Holds what the featured cards share: their props, the button and the outer margin. A list and a
 * card have the same settings and differ in `block_data`, so a list can spread its settings onto a
 * card and add one item. For the button's background and corners, a block's setting wins over the
 * card's style.
 */
import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { viewRTLStyleFix } from '@/kit';
import { useOpenLink } from '../../kit/links';
import { Touchable } from '../../kit/Touchable';
import { numberOr } from '../../kit/utils';
import { ChevronForward } from '../../kit/VerdinoIcons';
import { VerdinoText } from '../../kit/VerdinoText';
import type { Numeric, Texts } from '../../types';

export type FeaturedItem = Texts<
  | 'title'
  | 'subtitle'
  | 'description'
  | 'cta'
  | 'cta_icon'
  | 'deep_link'
  | 'primary_graphic'
  | 'secondary_graphic'
  | 'tertiary_graphic'
  | 'background_image'
  | 'metadata_1'
  | 'metadata_2'
  | 'metadata_3'
>;

type Colors = 'primaryColor' | 'metaColor' | 'metaBg' | 'ctaBg' | 'ctaColor' | 'bgColor' | 'overlayColor' | 'textColor';

/** The block's settings. */
interface Look extends Texts<Colors | 'title' | 'subtitle' | 'fontFamily'> {
  overlayOpacity?: Numeric;
  border_radius?: Numeric;
  external_browser?: boolean;
  per_page?: Numeric;
}

export type CardProps = Look & { block_data: FeaturedItem };
export type ListProps = Look & { block_data: FeaturedItem[] };

/** A button's colours and corners: the block's, or else those of `style`. */
export const buttonStyle = ({ ctaBg, border_radius }: Look, style: ViewStyle) => [
  styles.button,
  style,
  {
    backgroundColor: ctaBg || style.backgroundColor,
    borderRadius: numberOr(border_radius, Number(style.borderRadius)),
  },
];

/**
 * `style` has to be one plain object, because `buttonStyle` reads its fallback colour and corners
 * from it. A style without `borderRadius` needs a `border_radius` beside it, as in
 * `CommunityCard`.
 */
interface ButtonProps extends CardProps {
  style: ViewStyle;
  labelStyle?: TextStyle;
  hasChevron?: boolean;
}

export function CallToAction({ block_data: item, style, labelStyle, hasChevron, ...look }: ButtonProps) {
  const openLink = useOpenLink(look.external_browser);
  // The block's colour wins, then the label's, then white. It is settled here and not left to the
  // style because the chevron takes the same colour as a prop.
  const color = look.ctaColor || String(labelStyle?.color ?? '#fff');
  // `hitSlop` adds 9 on each side, so a button 30 high responds over 48.
  return (
    <Touchable hitSlop={9} style={buttonStyle(look, style)} onPress={() => openLink(item.deep_link)}>
      <VerdinoText
        numberOfLines={1}
        style={[styles.label, labelStyle]}
        text={item.cta}
        color={color}
        fontFamily={look.fontFamily}
      />
      {hasChevron && <ChevronForward size={12} color={color} style={viewRTLStyleFix()} />}
    </Touchable>
  );
}

/** As wide as the screen less 30. */
export const cardWidth = { marginHorizontal: 15 };

/**
 * `maxWidth` and the label's `flexShrink` work together: a long label is cut and the chevron keeps
 * its place inside the button.
 */
const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignSelf: 'flex-start',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    maxWidth: '100%',
    paddingHorizontal: 6,
  },
  label: { flexShrink: 1, fontSize: 12, fontWeight: '600' },
});
