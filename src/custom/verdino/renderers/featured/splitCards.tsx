/** The cards with texts on one side and a picture on the other. */
import { StyleSheet, View } from 'react-native';
import { lightShadow } from '../../kit/dynamicStyles';
import { circle, Picture } from '../../kit/pictures';
import { truncateWords } from '../../kit/utils';
import { VerdinoText } from '../../kit/VerdinoText';
import { CallToAction, cardWidth, type CardProps } from './parts';

/**
 * The panel takes 60% of the width and the picture 40%, so together they fill the card. The
 * subtitle gets no `fontFamily` from the block, because its style names a font of its own.
 */
export function PanelCard(props: CardProps) {
  const { block_data: item, primaryColor, metaColor, bgColor, fontFamily } = props;
  // The block's `bgColor` goes to the panel alone. The picture has a backing colour of its own.
  return (
    <View style={styles.panelCard}>
      <View style={[styles.panel, { backgroundColor: bgColor || '#5CA66F' }]}>
        <VerdinoText numberOfLines={2} style={styles.panelSubtitle} text={item.subtitle} color={metaColor} />
        <VerdinoText
          numberOfLines={2}
          style={styles.panelTitle}
          text={item.title}
          color={primaryColor}
          fontFamily={fontFamily}
        />
        <CallToAction {...props} style={styles.panelButton} labelStyle={styles.panelLabel} />
      </View>
      <Picture uri={item.primary_graphic} style={styles.panelPicture} />
    </View>
  );
}

export function SidePictureCard(props: CardProps) {
  // `ctaBg` is read here because it also colours the subtitle, which then matches the button.
  // Without it the subtitle is gray and the button falls back to '#13565F'.
  const { block_data: item, primaryColor, metaColor, ctaBg, bgColor, fontFamily } = props;
  // Here `bgColor` fills the whole card, so it also shows between the texts and the picture.
  return (
    <View style={[styles.sideCard, { backgroundColor: bgColor || '#F9F9F9' }]}>
      <View style={styles.sideColumn}>
        <VerdinoText style={styles.small} text={item.subtitle} color={ctaBg || 'gray'} fontFamily={fontFamily} />
        <VerdinoText
          numberOfLines={2}
          style={styles.title}
          text={item.title}
          color={primaryColor}
          fontFamily={fontFamily}
        />
        <VerdinoText style={styles.small} text={item.metadata_1} color={metaColor} fontFamily={fontFamily} />
        <CallToAction {...props} style={styles.sideButton} labelStyle={styles.sideLabel} />
      </View>
      <Picture uri={item.primary_graphic} style={styles.sidePicture} />
    </View>
  );
}

/**
 * The one card here without a fixed height. The picture is at least 252.69 high, and a longer text
 * column makes the row grow and stretches the picture with it.
 */
export function BadgeCard(props: CardProps) {
  // `ctaBg` colours both the button and the badge, but their fallbacks differ: '#C4C4C4' for the
  // button and '#FF8966' for the badge. `bgColor` isn't read, so the card keeps the background of
  // its style.
  const { block_data: item, primaryColor, metaColor, ctaBg, fontFamily } = props;
  // The badge is a child of the picture, whose style pushes its contents to the bottom at the end
  // side, 14 from the edges. An unset `metaColor` gives the description '#727171', while the
  // subtitle is passed no colour.
  return (
    <View style={styles.badgeCard}>
      <View style={styles.badgeColumn}>
        <VerdinoText style={styles.title} text={item.title} color={primaryColor || 'black'} fontFamily={fontFamily} />
        <VerdinoText
          style={styles.small}
          text={truncateWords(item.description)}
          color={metaColor || '#727171'}
          fontFamily={fontFamily}
        />
        <VerdinoText style={styles.badgeSubtitle} text={item.subtitle} color={metaColor} fontFamily={fontFamily} />
        <CallToAction {...props} style={styles.badgeButton} />
      </View>
      <Picture uri={item.primary_graphic} style={styles.badgePicture}>
        {item.cta_icon !== '' && (
          <View style={[styles.badge, { backgroundColor: ctaBg || '#FF8966' }]}>
            <Picture uri={item.cta_icon} style={styles.badgeIcon} />
          </View>
        )}
      </Picture>
    </View>
  );
}

/**
 * The base of the three cards. `overflow: 'hidden'` trims the children to the card's round
 * corners, which the panel relies on because it has none itself. Each card adds its own
 * `borderRadius`. `as const` keeps values such as 'row' as the literals that `StyleSheet.create`
 * asks for.
 */
const row = { ...cardWidth, flexDirection: 'row', justifyContent: 'space-between', overflow: 'hidden' } as const;

/**
 * The widths in a row must not add up to more than 100%. The side card uses 46% + 54% at most, and
 * its picture stays at 204 once the card is wider than about 378 (204 / 0.54), which opens a gap.
 * The badge card uses 48% twice, and `space-between` puts the remaining 4% in the middle.
 */
const styles = StyleSheet.create({
  title: { fontSize: 17, lineHeight: 21, fontWeight: 'bold' },
  small: { fontSize: 12, lineHeight: 17 },

  panelCard: {
    ...row,
    ...lightShadow,
    height: 227,
    borderRadius: 20,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'rgba(0, 0, 0, 0.1)',
  },
  panel: { width: '60%', justifyContent: 'center', gap: 10, padding: 20 },
  panelSubtitle: {
    fontFamily: 'Inter_900Black',
    fontSize: 13,
    textTransform: 'uppercase',
    color: '#fff',
    opacity: 0.5,
  },
  panelTitle: { fontSize: 22, lineHeight: 27, fontWeight: 'bold', color: '#fff' },
  panelButton: { width: 135, height: 37, marginTop: 10, borderRadius: 25, backgroundColor: '#7CC590' },
  panelLabel: { textTransform: 'uppercase' },
  panelPicture: { width: '40%', backgroundColor: '#BADCC4' },

  sideCard: { ...row, height: 185, borderRadius: 30 },
  sideColumn: { width: '46%', justifyContent: 'center', gap: 5, paddingStart: 18, paddingEnd: 8 },
  sideButton: { width: 91, height: 30, marginTop: 6, borderRadius: 7, backgroundColor: '#13565F' },
  sideLabel: { textTransform: 'capitalize', color: 'black' },
  // On a narrow phone it would cover the texts.
  sidePicture: { width: 204, maxWidth: '54%' },

  badgeCard: { ...row, borderRadius: 20, backgroundColor: '#F8F8F8' },
  badgeColumn: { width: '48%', justifyContent: 'center', gap: 10, paddingStart: 18, paddingVertical: 16 },
  badgeSubtitle: { fontSize: 13, fontWeight: '600' },
  badgeButton: { width: 127.36, height: 32.69, borderRadius: 10, backgroundColor: '#C4C4C4' },
  badgePicture: {
    width: '48%',
    minHeight: 252.69,
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
    padding: 14,
    borderRadius: 20,
  },
  badge: { ...circle(42), alignItems: 'center', justifyContent: 'center' },
  badgeIcon: { width: 20, height: 20 },
});
