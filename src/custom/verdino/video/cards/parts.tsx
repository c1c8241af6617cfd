/*
 * Supplies what the video cards have in common: their props, fallback colours, play marks, text
 * pieces and base styles. The text pieces take the whole card and pick content, colour and font
 * from it, so a card passes little more than a style. Block colours win where given, and fallbacks
 * step in where they are missing or empty.
 */
import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';
import { leftToRight } from '@/kit';
import { circle } from '../../kit/pictures';
import { PlayIcon } from '../../kit/VerdinoIcons';
import { VerdinoText } from '../../kit/VerdinoText';
import type { Texts } from '../../types';
import { PlayPicture } from '../PlayButtons';

type Content = Texts<'image' | 'title' | 'duration' | 'subtitle'>;
type Look = Texts<'fontFamily' | 'markColor' | 'pillColor' | 'pillTextColor' | 'titleColor' | 'subtitleColor'>;

export type CardProps = Content & Look & { onPress: () => void };

/**
 * Translucent, so that a place without a picture still shows as a pale shape on the page's own
 * colour.
 */
export const NO_PICTURE = 'rgba(196, 196, 196, 0.35)';
export const DARK_MARK = 'rgba(0, 0, 0, 0.74)';

/** The icon draws in the corner of its box, so it is nudged to the middle. */
export const SmallPlayMark = ({ color, size = 15 }: { color?: string; size?: number }) => (
  <View style={[circle(size), styles.centred, { backgroundColor: color }]}>
    <PlayIcon size={10} color="#fff" fill="#fff" style={styles.nudged} />
  </View>
);

/**
 * The picture scales with its circle: a mark of 25 holds one of 13.75. In `SmallPlayMark` the icon
 * stays at 10 whatever the size.
 */
export const ImagePlayMark = ({ color, size }: { color: string; size: number }) => (
  <View style={[circle(size), styles.centred, { backgroundColor: color }]}>
    <PlayPicture size={size * 0.55} />
  </View>
);

type TextProps = { card: CardProps; style: StyleProp<TextStyle>; numberOfLines?: number };

/**
 * The card's values come after the spread, so they win over anything passed in `text`.
 */
export const Title = ({ card, ...text }: TextProps) => (
  <VerdinoText {...text} text={card.title} color={card.titleColor} fontFamily={card.fontFamily} />
);

/**
 * The default applies to `undefined` alone. An empty string stays empty, which callers use to show
 * nothing in place of the subtitle.
 */
export const Meta = ({ card, text = card.subtitle, style }: TextProps & { text?: string }) => (
  <VerdinoText style={style} text={text} color={card.subtitleColor || 'grey'} fontFamily={card.fontFamily} />
);

/** On the picture. */
export const DurationPill = ({ card, color, style }: TextProps & { color: string }) =>
  card.duration ? (
    <View style={[styles.pill, { backgroundColor: card.pillColor || color }]}>
      <VerdinoText
        style={style}
        text={card.duration}
        color={card.pillTextColor || '#fff'}
        fontFamily={card.fontFamily}
      />
    </View>
  ) : null;

/**
 * `marks` has no vertical position; each card adds its own `bottom`.
 */
export const cardStyles = StyleSheet.create({
  card: { width: 170 },
  marks: {
    position: 'absolute',
    start: 14,
    end: 14,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  title: { fontSize: 17, lineHeight: 20, fontWeight: '500' },
  subtitle: { fontSize: 13, fontWeight: '300' },
});

/**
 * `nudged` is measured from the left, and `leftToRight` in `centred` goes with it, so the mark is
 * not mirrored in right-to-left languages.
 */
const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center', ...leftToRight },
  nudged: { marginLeft: 6, marginTop: 3 },
  pill: { minWidth: 34, alignItems: 'center', paddingVertical: 4, paddingHorizontal: 6, borderRadius: 20 },
});
