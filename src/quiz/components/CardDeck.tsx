import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { isRtl } from '@/platform/layoutDirection';

const SLIDE = 48;
const DURATION = 250;

/** `from` is the side that it comes in from: 1, -1, or 0 for the first card. */
function Card({ from, children }: { from: number; children: ReactNode }) {
  const away = useSharedValue(Math.abs(from));
  const [isMoving, setMoving] = useState(from !== 0);
  useEffect(() => {
    away.set(withTiming(0, { duration: DURATION }));
    const timer = setTimeout(() => setMoving(false), DURATION);
    return () => clearTimeout(timer);
  }, [away]);
  const sliding = useAnimatedStyle(() => ({
    opacity: 1 - away.value,
    transform: [{ translateX: from * SLIDE * away.value }],
  }));
  return (
    <Animated.View style={[styles.card, sliding]}>
      {children}
      {/* The second tap of a double tap would pass over the question that is coming in. */}
      {isMoving && <View style={StyleSheet.absoluteFill} />}
    </Animated.View>
  );
}

/** Shows the card at `position`. Only that one is mounted, however many questions there are. */
export function CardDeck({ position, children }: { position: number; children: ReactNode }) {
  const [shown, setShown] = useState({ position, from: 0 });
  if (shown.position !== position) setShown({ position, from: position > shown.position === isRtl() ? -1 : 1 });
  return (
    <View style={styles.deck}>
      <Card key={position} from={shown.from}>
        {children}
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({ deck: { flex: 1, overflow: 'hidden' }, card: { flex: 1 } });
