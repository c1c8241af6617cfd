/** The cards whose texts stand on the picture. */
import { StyleSheet, View } from 'react-native';
import { useOpenLink } from '../../kit/links';
import { Gradient, Overlay, Picture } from '../../kit/pictures';
import { Touchable } from '../../kit/Touchable';
import { hex2rgb, truncateWords } from '../../kit/utils';
import { VerdinoText } from '../../kit/VerdinoText';
import { buttonStyle, CallToAction, cardWidth, type CardProps } from './parts';

/**
 * Laid over the logo card's picture and under its texts.
 */
const haze = ['rgba(193, 221, 232, 0.1)', 'rgba(195, 222, 234, 0.1)', 'rgba(235, 244,247, 0.1)'];

/**
 * The whole card is the link. Its button is therefore a plain `View` that borrows `buttonStyle`,
 * where a `CallToAction` would put a second touch target inside the first.
 */
export function LogoCard({ block_data: item, fontFamily, ...look }: CardProps) {
  const openLink = useOpenLink(look.external_browser);
  // In the picture's style `logoCard` must follow `card`: it changes the corners from 10 to 8 and
  // keeps the height of 182.
  return (
    <Touchable style={cardWidth} onPress={() => openLink(item.deep_link)}>
      <Picture uri={item.primary_graphic} style={[styles.card, styles.logoCard]}>
        <Gradient colors={haze} />
        <View style={styles.logoColumn}>
          {item.secondary_graphic !== '' && <Picture uri={item.secondary_graphic} style={styles.logo} />}
          <VerdinoText style={styles.logoTitle} text={item.title} color={look.primaryColor} fontFamily={fontFamily} />
          <View style={buttonStyle(look, styles.box)}>
            <VerdinoText
              numberOfLines={1}
              style={styles.boxLabel}
              text={item.cta}
              color={look.ctaColor}
              fontFamily={fontFamily}
            />
          </View>
        </View>
      </Picture>
    </Touchable>
  );
}

/**
 * Only the button opens the link here, as the card around it isn't touchable. The props stay whole
 * so that they can be spread into `CallToAction`.
 */
export function OverlayCard(props: CardProps) {
  const { block_data: item, primaryColor, metaColor, fontFamily } = props;
  // `Overlay` comes before the column, so it tints the picture and leaves the texts clear. The
  // description is shortened by words first and may then still shrink, because the card's height
  // is fixed.
  return (
    <Picture uri={item.background_image} style={[cardWidth, styles.card]}>
      <Overlay color={hex2rgb(props.overlayColor, props.overlayOpacity)} />
      <View style={styles.overlayColumn}>
        <VerdinoText style={styles.title} text={item.title} color={primaryColor} fontFamily={fontFamily} />
        <VerdinoText
          style={styles.description}
          text={truncateWords(item.description, 24)}
          color={metaColor}
          fontFamily={fontFamily}
        />
        <CallToAction {...props} style={styles.button} labelStyle={styles.label} />
      </View>
    </Picture>
  );
}

/** It opens in the app whatever the block says. */
export function ArticleCard({ block_data: item, metaColor, fontFamily, ...look }: CardProps) {
  // `external_browser` remains in `look` but is not handed to the hook.
  const openLink = useOpenLink();
  // Serves two lines above the title and one below it.
  const meta = (text?: string) => (
    <VerdinoText style={styles.meta} text={text} color={metaColor} fontFamily={fontFamily} />
  );
  // The excerpt stands under the picture but inside the touchable, so a tap on it opens the
  // article too. It takes `textColor`, the app's body colour, because it lies on the page and not
  // on the tinted picture.
  return (
    <Touchable style={cardWidth} onPress={() => openLink(item.deep_link)}>
      <Picture uri={item.primary_graphic} style={[styles.card, styles.article]}>
        <Overlay color={hex2rgb(look.overlayColor, look.overlayOpacity)} />
        <View style={styles.articleColumn}>
          {meta(item.metadata_1)}
          {meta(item.metadata_2)}
          <VerdinoText
            style={[styles.title, styles.articleTitle]}
            text={item.title}
            color={look.primaryColor}
            fontFamily={fontFamily}
          />
          {meta(item.metadata_3)}
        </View>
      </Picture>
      <VerdinoText
        style={styles.excerpt}
        text={truncateWords(item.description, 20)}
        color={look.textColor}
        fontFamily={fontFamily}
      />
    </Touchable>
  );
}

/**
 * The base of the three text columns, each of which adds a width and a gap. `flex: 1` fills the
 * picture's height, without which `justifyContent` would have no space to centre the texts in. `as
 * const` keeps 'center' a literal, since `StyleSheet.create` doesn't accept a plain string there.
 */
const column = { flex: 1, justifyContent: 'center', paddingStart: 18, paddingVertical: 12 } as const;

/**
 * A card of 182 leaves 182 − 2 × 12 = 158 for its column, and the article's 198 leaves 174. When
 * the contents need more, the texts with `flexShrink` give way and hide what doesn't fit. The
 * buttons keep their height, as views in React Native don't shrink by default.
 */
const styles = StyleSheet.create({
  card: { height: 182, borderRadius: 10 },
  logoCard: { borderRadius: 8 },
  logoColumn: { ...column, width: '40%', gap: 10 },
  logo: { width: 32, height: 31, borderRadius: 16, backgroundColor: '#fff' },
  logoTitle: { flexShrink: 1, overflow: 'hidden', fontSize: 17, lineHeight: 21, fontWeight: 'bold' },
  box: { width: 83, height: 23, borderRadius: 12, backgroundColor: '#0A0C0B' },
  boxLabel: { fontSize: 10, fontWeight: '600', color: '#fff' },
  overlayColumn: { ...column, width: '60%', gap: 8 },
  title: { fontSize: 17, lineHeight: 21, fontWeight: 'bold', color: '#fff' },
  description: { flexShrink: 1, overflow: 'hidden', fontSize: 11, lineHeight: 14, color: '#fff' },
  button: { height: 27, paddingHorizontal: 14, borderRadius: 5, backgroundColor: '#4756DF' },
  label: { textTransform: 'capitalize' },
  article: { height: 198 },
  articleColumn: { ...column, width: '70%', gap: 3 },
  articleTitle: { flexShrink: 1, overflow: 'hidden', marginVertical: 8, fontSize: 22, lineHeight: 27 },
  meta: { fontSize: 12, color: '#fff' },
  excerpt: { marginTop: 10, fontSize: 14, lineHeight: 20 },
});
