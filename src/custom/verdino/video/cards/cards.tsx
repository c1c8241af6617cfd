/*
 * Holds five looks for the same card props, each followed by its own style sheet. All are plain
 * functions of their props, with no state, and the whole card takes the press. Four build their
 * texts from `Title` and `Meta`, which apply the block's colours and font; the square one writes
 * on its picture in fixed colours instead.
 */
import { StyleSheet, View } from 'react-native';
import { lightShadow } from '../../kit/dynamicStyles';
import { circle, Picture } from '../../kit/pictures';
import { Shade } from '../../kit/Shade';
import { Touchable } from '../../kit/Touchable';
import { Clock } from '../../kit/VerdinoIcons';
import { VerdinoText } from '../../kit/VerdinoText';
import {
  cardStyles,
  DARK_MARK,
  DurationPill,
  ImagePlayMark,
  Meta,
  NO_PICTURE,
  SmallPlayMark,
  Title,
  type CardProps,
} from './parts';

/**
 * The marks lie on the picture as its children, so they are placed from its edges. With no
 * duration the pill is left out and the play mark stays at the start.
 */
export const BannerCard = (card: CardProps) => (
  <Touchable activeOpacity={0.8} onPress={card.onPress} style={cardStyles.card}>
    <Picture uri={card.image} style={banner.picture}>
      <View style={[cardStyles.marks, banner.marks]}>
        <SmallPlayMark color={card.markColor || DARK_MARK} />
        <DurationPill card={card} color="grey" style={banner.duration} />
      </View>
    </Picture>
    <Title card={card} style={[cardStyles.title, banner.line]} />
    <Meta card={card} style={[cardStyles.subtitle, banner.line]} />
  </Touchable>
);

/**
 * Keeps the picture bare and puts mark and duration in an outlined pill below. `?? ''` matters:
 * `Meta` falls back to the subtitle when its text is undefined, so a card without a duration would
 * show the subtitle twice. The border uses the same colour and grey fallback as the text within.
 */
export const PlainBannerCard = (card: CardProps) => (
  <Touchable activeOpacity={0.8} onPress={card.onPress} style={cardStyles.card}>
    <Picture uri={card.image} style={banner.picture} />
    <Meta card={card} style={[cardStyles.subtitle, banner.line]} />
    <Title card={card} style={[cardStyles.title, banner.line]} />
    <View style={[banner.pill, { borderColor: card.subtitleColor || 'grey' }]}>
      <ImagePlayMark size={12.27} color={card.markColor || 'black'} />
      <Meta card={card} text={card.duration ?? ''} style={banner.pillText} />
    </View>
  </Touchable>
);

/**
 * Shared by both banner cards. The picture is 168 wide in a card of 170, and `line` spaces
 * whatever text stands below it.
 */
const banner = StyleSheet.create({
  picture: { width: 168, height: 124, marginBottom: 4, borderRadius: 20, backgroundColor: NO_PICTURE },
  marks: { bottom: 15 },
  duration: { fontSize: 12 },
  line: { marginTop: 4 },
  pill: {
    height: 16,
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    marginTop: 8,
    paddingStart: 2,
    paddingEnd: 6,
    borderWidth: 0.2,
    borderRadius: 8,
  },
  pillText: { fontSize: 10 },
});

/**
 * Takes no colours from the block, because its light, shadowed text must be readable on a picture.
 * `Shade` comes first so that it is drawn under the texts. The play mark gets no colour, so just
 * its white icon shows. The duration pill is drawn even when empty.
 */
export const SquareCard = ({ image, title, duration, subtitle, fontFamily, onPress }: CardProps) => (
  <Touchable activeOpacity={0.7} onPress={onPress} style={square.card}>
    <Picture uri={image} style={square.picture}>
      <Shade />
      <View style={square.column}>
        <View style={square.pill}>
          <View style={square.dot} />
          <VerdinoText text={duration} style={square.duration} />
        </View>
        <View>
          <VerdinoText text={title} fontFamily={fontFamily} style={[square.light, square.title]} />
          <View style={square.foot}>
            <VerdinoText text={subtitle} fontFamily={fontFamily} style={[square.light, square.author]} />
            <SmallPlayMark />
          </View>
        </View>
      </View>
    </Picture>
  </Touchable>
);

/**
 * `column` grows with the picture and spreads its two children, which puts the pill at the top and
 * the texts at the bottom. As `minHeight` is a floor, not a fixed height, longer texts stretch the
 * picture rather than being cut. The pill's radius of 9 is half its height, which makes round
 * ends.
 */
const square = StyleSheet.create({
  // A long title makes its row of cards higher.
  card: { width: '48%', marginBottom: 13 },
  picture: { flexGrow: 1, minHeight: 164, alignItems: 'center', borderRadius: 12, backgroundColor: NO_PICTURE },
  column: { flexGrow: 1, width: '80%', justifyContent: 'space-between', gap: 8, paddingVertical: 12 },
  pill: {
    minWidth: 58,
    height: 18,
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    paddingHorizontal: 6,
    borderRadius: 9,
    backgroundColor: '#fff',
  },
  dot: { ...circle(6), backgroundColor: '#FF3F3F' },
  duration: { fontSize: 9, fontFamily: 'FiraSans-Regular', color: 'rgba(0, 0, 0, 0.7)' },
  light: {
    color: '#F2F2F2',
    textShadowColor: 'rgba(0, 0, 0, 0.6)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 3,
  },
  title: { fontSize: 14, fontWeight: 'bold' },
  author: { flexShrink: 1, fontSize: 12 },
  foot: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginTop: 4 },
});

/**
 * Sets no width, so it takes that of its container. The duration is not shown in this look. The
 * mark of 25 sits in a halo of 33, which leaves a ring of 4 around it.
 */
export const LessonCard = (card: CardProps) => (
  <Touchable activeOpacity={0.7} onPress={card.onPress} style={lesson.card}>
    <Picture uri={card.image} style={lesson.picture}>
      <View style={lesson.halo}>
        <ImagePlayMark size={25} color={card.markColor || DARK_MARK} />
      </View>
    </Picture>
    <Title card={card} style={lesson.title} />
    <Meta card={card} style={lesson.label} />
  </Touchable>
);

/**
 * `as const` keeps the literal types; widened to `string`, the values would not fit React Native's
 * style types once spread. It must stand before `lesson`, which reads it while the module loads.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const lesson = StyleSheet.create({
  card: { marginBottom: 18 },
  picture: { ...centred, ...lightShadow, height: 130, borderRadius: 25 },
  halo: { ...centred, ...circle(33), backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  title: { marginTop: 11, fontSize: 14, fontWeight: 'bold' },
  label: { marginTop: 10, fontSize: 9 },
});

/**
 * A row of picture, texts and play mark. The title is held to three lines so that a long one does
 * not stretch the row. The duration gets the same `?? ''` as in the plain banner, so the line by
 * the clock stays empty rather than repeating the subtitle.
 */
export const ByteCard = (card: CardProps) => (
  <Touchable activeOpacity={0.8} onPress={card.onPress} style={byte.card}>
    <Picture uri={card.image} style={byte.picture} />
    <View style={byte.texts}>
      <Title card={card} numberOfLines={3} style={byte.title} />
      <Meta card={card} style={byte.small} />
      <View style={byte.time}>
        <Clock size={12} color={card.markColor || 'grey'} />
        <Meta card={card} text={card.duration ?? ''} style={byte.small} />
      </View>
    </View>
    <ImagePlayMark size={25} color={card.markColor || 'black'} />
  </Touchable>
);

/**
 * `flexShrink` lets the texts give way on narrow screens. In a container of 320 the card is 288;
 * less 12 of padding, 100 of picture and 25 of mark, 151 is left, which is under 64%, so the texts
 * shrink to it and the mark stays inside.
 */
const byte = StyleSheet.create({
  card: {
    ...lightShadow,
    width: '90%',
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    marginBottom: 20,
    paddingEnd: 12,
    borderRadius: 20,
    backgroundColor: '#fff',
  },
  picture: { width: 100, height: 100, borderRadius: 20 },
  texts: { width: '64%', flexShrink: 1, gap: 5, paddingHorizontal: 12, paddingVertical: 8 },
  title: { fontSize: 13, fontWeight: 'bold' },
  small: { fontSize: 9 },
  time: { flexDirection: 'row', alignItems: 'center', gap: 5 },
});
