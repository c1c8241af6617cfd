/** The cards with a title in large type. */
import { StyleSheet, View } from 'react-native';
import { Picture } from '../../kit/pictures';
import { Strip } from '../../kit/Strip';
import { firstItems } from '../../kit/utils';
import { VerdinoText } from '../../kit/VerdinoText';
import { CallToAction, type CardProps, type ListProps } from './parts';

/** A banner can't grow, so its texts are cut. */
function Headline({ isBanner, ...props }: CardProps & { isBanner?: boolean }) {
  // `isBanner` is already out of `props`, so the spread below doesn't hand it to `CallToAction`.
  const { block_data: item, primaryColor, metaColor, fontFamily } = props;
  // A fragment, so that the texts and the button are laid out directly by the card or the banner
  // around them. `undefined` sets no line limit: in the slider a long title wraps and its card
  // grows.
  return (
    <>
      <VerdinoText
        numberOfLines={isBanner ? 1 : undefined}
        style={styles.subtitle}
        text={item.subtitle}
        color={metaColor}
        fontFamily={fontFamily}
      />
      <VerdinoText
        numberOfLines={isBanner ? 2 : undefined}
        style={styles.title}
        text={item.title}
        color={primaryColor}
        fontFamily={fontFamily}
      />
      <CallToAction {...props} hasChevron style={styles.button} labelStyle={styles.label} />
    </>
  );
}

/**
 * The cards have a fixed width but no height of their own. `block_data` follows the spread, so
 * each card gets its single item.
 */
export const HeadlineSlider = ({ block_data, ...look }: ListProps) => (
  <Strip pagingEnabled gap={16} inset={16}>
    {firstItems(block_data, look.per_page).map((item, at) => (
      <View key={at} style={[styles.card, { backgroundColor: look.bgColor || '#EAF6EF' }]}>
        <Headline {...look} block_data={item} />
      </View>
    ))}
  </Strip>
);

/**
 * The background colour goes to the picture itself, as the banner has no other view around its
 * texts.
 */
export const HeadlineBanner = (props: CardProps) => (
  <Picture
    uri={props.block_data.background_image}
    style={[styles.banner, { backgroundColor: props.bgColor || '#ECEAF6' }]}
  >
    <Headline {...props} isBanner />
  </Picture>
);

/**
 * The banner leaves 206 − 2 × 12 = 182 for its contents. Two title lines with margins take 4 + 112
 * + 12 = 128 and the button 30, so 24 remain for the subtitle. Larger type needs a higher banner.
 */
const styles = StyleSheet.create({
  card: { width: 289, padding: 20, borderRadius: 14 },
  banner: { height: 206, justifyContent: 'center', paddingHorizontal: 20, paddingVertical: 12, borderRadius: 8 },
  subtitle: { fontSize: 15, fontWeight: '600', color: '#33383F' },
  title: {
    marginTop: 4,
    marginBottom: 12,
    fontSize: 48,
    lineHeight: 56,
    fontWeight: '600',
    color: '#1A1D1F',
  },
  button: { height: 30, paddingStart: 16, paddingEnd: 10, borderRadius: 100, backgroundColor: '#fff' },
  label: { fontSize: 13, color: '#6A9B7E' },
});
