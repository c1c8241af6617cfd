import { useEffect, useState, type ReactNode } from 'react';
import { Animated, Modal, Pressable, StyleSheet, View, type ViewStyle } from 'react-native';
import { hasNativeDriver } from '@/kit';

interface Props {
  visible: boolean;
  /** By the back button or a tap on the backdrop. */
  onClose: () => void;
  /** Its colour, and where the card stands on it. */
  backdrop: ViewStyle;
  style: ViewStyle;
  children: ReactNode;
}

const SLIDE_DISTANCE = 380;

function SlidingCard({ style, children }: Pick<Props, 'style' | 'children'>) {
  const [translateY] = useState(() => new Animated.Value(SLIDE_DISTANCE));
  useEffect(() => {
    Animated.timing(translateY, { toValue: 0, duration: 250, useNativeDriver: hasNativeDriver }).start();
  }, [translateY]);
  return <Animated.View style={[style, { transform: [{ translateY }] }]}>{children}</Animated.View>;
}

/** A card that slides up while its backdrop fades in. */
export const SlideModal = ({ visible, onClose, backdrop, ...card }: Props) => (
  <Modal
    transparent
    statusBarTranslucent
    navigationBarTranslucent
    animationType="fade"
    visible={visible}
    onRequestClose={onClose}
  >
    <View style={[styles.screen, backdrop]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Dismiss"
        style={StyleSheet.absoluteFill}
        onPress={onClose}
      />
      <SlidingCard {...card} />
    </View>
  </Modal>
);

const styles = StyleSheet.create({
  screen: { flex: 1 },
});
