/*
 * Shows posts as a sideways strip of small fixed-size cards, each with a round picture and title
 * above an excerpt and one fact. Descriptions are shortened by length before they are drawn, and
 * the styles then clip what still doesn't fit.
 */
import { StyleSheet, View } from 'react-native';
import { useOpenLink } from '../../kit/links';
import { circle, Picture } from '../../kit/pictures';
import { Strip } from '../../kit/Strip';
import { Touchable } from '../../kit/Touchable';
import { firstItems, USUAL_COUNT } from '../../kit/utils';
import { VerdinoText } from '../../kit/VerdinoText';
import type { ViewProps } from './parts';

/**
 * Counted in string units as `length` gives them, without the three dots.
 */
const LONGEST = 178;

/**
 * A text of 178 characters stays whole, while one of 200 becomes its first 178 plus the dots, 181
 * in all. A missing or empty text comes back unchanged.
 */
const excerptOf = (text?: string) => (text && text.length > LONGEST ? `${text.slice(0, LONGEST)}...` : text);

/** Its cards open in the app whatever the block says. */
export function PostExcerptsView({ block_data, per_page, title_color, meta_color, bg_color, fontFamily }: ViewProps) {
  const openLink = useOpenLink();
  // Shared by title and description, which differ only in their styles.
  const primary = { color: title_color || '#FFF', fontFamily };
  return (
    <View style={styles.area}>
      <Strip gap={10} inset={0}>
        {firstItems(block_data, per_page, USUAL_COUNT).map((item, at) => (
          <Touchable
            key={at}
            style={[styles.card, { backgroundColor: bg_color || '#fff' }]}
            onPress={() => openLink(item.deep_link)}
          >
            <View style={styles.top}>
              <Picture uri={item.primary_graphic} style={circle(29)} />
              <VerdinoText {...primary} numberOfLines={2} style={styles.title} text={item.title} />
            </View>
            <View style={styles.box}>
              <VerdinoText {...primary} style={styles.description} text={excerptOf(item.description)} />
              <VerdinoText
                numberOfLines={1}
                style={styles.fact}
                text={item.metadata_1}
                color={meta_color || '#FFF'}
                fontFamily={fontFamily}
              />
            </View>
          </Touchable>
        ))}
      </Strip>
    </View>
  );
}

/**
 * The description is 65 high with lines of 13, so five lines show and the rest is hidden, even
 * when the excerpt is longer. Change the two numbers together, or a line will be cut through.
 */
const styles = StyleSheet.create({
  area: { paddingStart: 16, paddingEnd: 13, paddingBottom: 10, borderRadius: 4, backgroundColor: '#fff' },
  card: { width: 229, height: 152, padding: 14, borderRadius: 10, overflow: 'hidden' },
  top: { flexDirection: 'row', alignItems: 'center', gap: 8.43 },
  title: { flexShrink: 1, fontSize: 11, fontWeight: '600', textAlign: 'center' },
  box: { width: 200, height: 85, marginTop: 10.84, overflow: 'hidden' },
  description: { width: 200, height: 65, overflow: 'hidden', fontSize: 10, lineHeight: 13 },
  fact: { width: 80, height: 13, marginTop: 7.71, fontSize: 7 },
});
