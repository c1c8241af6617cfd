/*
 * Shows posts as a strip of large cards: a picture, title and description between thin rules, and
 * a footer with three small faces and two facts. The card has a fixed height, so line limits on
 * the texts and a picture that can shrink keep the contents inside it.
 */
import { StyleSheet, View } from 'react-native';
import { useOpenLink } from '../../kit/links';
import { circle, Picture } from '../../kit/pictures';
import { Strip } from '../../kit/Strip';
import { Touchable } from '../../kit/Touchable';
import { firstItems, USUAL_COUNT } from '../../kit/utils';
import { VerdinoText } from '../../kit/VerdinoText';
import type { ViewProps } from './parts';

export function PostFeatureCardsView(props: ViewProps) {
  const { block_data, per_page, title_color, meta_color, bg_color, fontFamily } = props;
  // external_browser has to be passed here, since openLink itself is given nothing but the item's
  // link.
  const openLink = useOpenLink(props.external_browser);
  // Common to the description and both facts. It is spread before the other props, so a text could
  // still override it.
  const meta = { color: meta_color || 'rgba(138, 149, 158, 0.8)', fontFamily };
  return (
    <Strip pagingEnabled bounces gap={10} contentContainerStyle={styles.cards}>
      {firstItems(block_data, per_page, USUAL_COUNT).map((item, at) => (
        <Touchable
          key={at}
          activeOpacity={0.2}
          style={[styles.card, { backgroundColor: bg_color || '#f2f2f2' }]}
          onPress={() => openLink(item.deep_link)}
        >
          <Picture uri={item.primary_graphic} style={styles.picture} />
          <View style={styles.rule} />
          <VerdinoText
            numberOfLines={2}
            style={styles.title}
            text={item.title}
            color={title_color}
            fontFamily={fontFamily}
          />
          <VerdinoText {...meta} numberOfLines={3} style={styles.description} text={item.description} />
          <View style={[styles.rule, styles.lastRule]} />
          <View style={styles.footer}>
            {[item.primary_graphic, item.secondary_graphic, item.tertiary_graphic].map((uri, place) => (
              <Picture key={place} uri={uri} style={[styles.face, place > 0 && styles.overlapping]} />
            ))}
            <VerdinoText {...meta} numberOfLines={2} style={styles.firstFact} text={item.metadata_1} />
            <VerdinoText {...meta} numberOfLines={2} style={styles.lastFact} text={item.metadata_2} />
          </View>
        </Touchable>
      ))}
    </Strip>
  );
}

/**
 * The picture takes up the slack, as it alone has flexShrink. With two title lines, three
 * description lines and two fact lines the contents need about 373.7, but the card has 372.7
 * inside its padding, so the picture gives up about 1. In the footer the second and third face
 * each move back 10 over the one before, and the white border keeps them apart. The last fact
 * takes at most 40% of the width, and the first fills what is left.
 */
const styles = StyleSheet.create({
  // Room for the shadows.
  cards: { paddingTop: 6, paddingBottom: 20 },
  card: {
    width: 298.209,
    height: 402.653,
    padding: 15,
    borderRadius: 2.8,
    boxShadow: '0 4px 23px rgba(138, 149, 158, 0.1)',
  },
  picture: { height: 190.126, flexShrink: 1, marginBottom: 18, borderRadius: 5.04 },
  rule: { height: 1, marginTop: 5, marginBottom: 15, backgroundColor: 'rgba(138, 149, 158, 0.2)' },
  lastRule: { marginBottom: 5 },
  title: { marginBottom: 9, fontSize: 14.56, fontWeight: '700', lineHeight: 18.93, color: '#333' },
  description: { marginBottom: 16, fontSize: 9.8, lineHeight: 14.14 },
  footer: { flexDirection: 'row', alignItems: 'center' },
  face: { ...circle(25.481), borderWidth: 1.4, borderColor: '#fff' },
  overlapping: { marginStart: -10 },
  firstFact: { flex: 1, marginStart: 5, fontSize: 9.8, lineHeight: 14.14 },
  lastFact: { maxWidth: '40%', marginStart: 5, fontSize: 9.8, lineHeight: 13.02 },
});
