/*
 * Draws a centred card from one item, with stock English texts where the item has no title,
 * description or button text. The block's colours are passed beside the style sheet's own. The
 * button is the shared `CallToAction`, which gets the card's props with a few of them replaced.
 */
import { StyleSheet, View } from 'react-native';
import { lightShadow } from '../../kit/dynamicStyles';
import { circle, Picture } from '../../kit/pictures';
import { VerdinoText } from '../../kit/VerdinoText';
import { CallToAction, type CardProps } from './parts';

/** Four round pictures above an invitation. */
export function CommunityCard(props: CardProps) {
  const { block_data: item, primaryColor, metaColor, bgColor, fontFamily } = props;
  // The order is also the order of painting: each picture after the first starts 20 back over the
  // one before it, so `background_image` ends up on top.
  const faces = [item.tertiary_graphic, item.secondary_graphic, item.primary_graphic, item.background_image];
  // On the button, `block_data` and `border_radius` must come after the spread to win over the
  // block's values. The corners are therefore 5 here whatever the block sets.
  return (
    <View style={[styles.card, { backgroundColor: bgColor || '#fff' }]}>
      <View style={styles.faces}>
        {faces.map((uri, at) => (
          <Picture key={at} uri={uri} style={[circle(54), at > 0 && styles.overlapping]} />
        ))}
      </View>
      <VerdinoText
        style={styles.title}
        text={item.title || 'Textile Designer Community'}
        color={primaryColor}
        fontFamily={fontFamily}
      />
      <VerdinoText
        numberOfLines={3}
        style={styles.description}
        text={item.description || 'Join top textile designers community now...'}
        color={metaColor}
        fontFamily={fontFamily}
      />
      <CallToAction
        {...props}
        block_data={{ ...item, cta: item.cta || 'Join Community' }}
        border_radius={5}
        style={styles.button}
        labelStyle={styles.label}
      />
    </View>
  );
}

/**
 * A constant because the label's inset is a share of it: 150 × 0.1705 = 25.575. The label starts
 * at that inset instead of being centred, so both change together.
 */
const BUTTON_WIDTH = 150;

const styles = StyleSheet.create({
  card: {
    ...lightShadow,
    width: '90%',
    alignSelf: 'center',
    alignItems: 'center',
    gap: 10,
    padding: 24,
    borderRadius: 15,
  },
  faces: { flexDirection: 'row', marginBottom: 4 },
  overlapping: { marginStart: -20 },
  title: { fontSize: 18, fontWeight: 'bold', textAlign: 'center', color: '#1d1d1d' },
  description: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: 'rgba(138, 149, 158, 0.8)' },
  button: {
    width: BUTTON_WIDTH,
    height: 42,
    alignSelf: 'center',
    justifyContent: 'flex-start',
    marginTop: 6,
    paddingStart: BUTTON_WIDTH * 0.1705,
    backgroundColor: '#00cf99',
  },
  label: { fontSize: 13, color: '#FFF' },
});
