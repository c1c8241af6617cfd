/*
 * Lays out one tall card: a picture with play mark and duration on it, then title and subtitle.
 * The whole card is one touch target, and the pieces come from `parts` with the sizes set here.
 */
import { StyleSheet, View } from 'react-native';
import { Picture } from '../../kit/pictures';
import { Touchable } from '../../kit/Touchable';
import { cardStyles, DurationPill, Meta, NO_PICTURE, SmallPlayMark, Title, type CardProps } from './parts';

/** The tall card of video blocks and of dynamic ones. */
export const PodcastCard = ({ markSize, ...card }: CardProps & { markSize?: number }) => (
  <Touchable activeOpacity={0.7} onPress={card.onPress} style={cardStyles.card}>
    <Picture uri={card.image} style={styles.picture}>
      <View style={[cardStyles.marks, styles.marks]}>
        <SmallPlayMark color={card.markColor || 'black'} size={markSize} />
        <DurationPill card={card} color="black" style={styles.duration} />
      </View>
    </Picture>
    <Title card={card} style={[cardStyles.title, styles.title]} />
    <Meta card={card} style={cardStyles.subtitle} />
  </Touchable>
);

/**
 * `marks` adds just the distance from the bottom; position and sides come from `cardStyles.marks`,
 * so both are needed.
 */
const styles = StyleSheet.create({
  picture: { height: 282, borderRadius: 20, backgroundColor: NO_PICTURE },
  marks: { bottom: 12 },
  duration: { fontSize: 9 },
  title: { width: '86%', marginTop: 8, marginBottom: 6 },
});
