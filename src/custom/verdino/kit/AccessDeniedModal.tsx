import { useEffect, useState, type ReactNode } from 'react';
import { Animated, Modal, ScrollView, StyleSheet, View } from 'react-native';
import { DEVICE_HEIGHT } from '@/kit';
import { circle } from './pictures';
import { Touchable } from './Touchable';
import { LockIcon } from './VerdinoIcons';
import { VerdinoText } from './VerdinoText';

export interface DialogContent {
  title: string;
  message: string;
  buttons: { text: string; onPress: () => void }[];
}

interface Props extends DialogContent {
  visible: boolean;
  onClose: () => void;
  primaryButtonBgColor?: string;
  primaryButtonTextColor?: string;
  headingTextColor?: string;
  bodyTextColor?: string;
  /** Nothing is drawn in it. */
  accentColor?: string;
  titleFontFamily?: string;
  messageFontFamily?: string;
}

/** Only the card slides: the backdrop fades. */
function SlidingCard({ children }: { children: ReactNode }) {
  const [translateY] = useState(() => new Animated.Value(DEVICE_HEIGHT / 2));
  useEffect(() => {
    Animated.timing(translateY, { toValue: 0, duration: 250, useNativeDriver: true }).start();
  }, [translateY]);
  return <Animated.View style={[styles.card, { transform: [{ translateY }] }]}>{children}</Animated.View>;
}

export function AccessDeniedModal({ visible, title, message, buttons, onClose, ...look }: Props) {
  const primary = { backgroundColor: look.primaryButtonBgColor || '#ff7361' };
  return (
    <Modal transparent statusBarTranslucent animationType="fade" visible={visible} onRequestClose={onClose}>
      <View style={styles.backdrop}>
        {/* iOS has no back button, and the dialog's own may lead elsewhere. */}
        <Touchable accessibilityLabel="Close" style={StyleSheet.absoluteFill} onPress={onClose} />
        <SlidingCard>
          <ScrollView bounces={false} contentContainerStyle={styles.content}>
            <View style={[styles.badge, primary]}>
              <View style={styles.square}>
                <LockIcon size={30} color={look.headingTextColor} />
              </View>
            </View>
            <VerdinoText
              accessibilityRole="header"
              style={styles.title}
              text={title}
              color={look.headingTextColor}
              fontFamily={look.titleFontFamily}
            />
            <VerdinoText
              style={styles.message}
              text={message}
              color={look.bodyTextColor}
              fontFamily={look.messageFontFamily}
            />
            {buttons.map(({ text, onPress }) => (
              <Touchable
                key={text}
                style={[styles.button, primary]}
                onPress={() => {
                  onPress();
                  onClose();
                }}
              >
                <VerdinoText style={styles.label} text={text} color={look.primaryButtonTextColor} />
              </Touchable>
            ))}
          </ScrollView>
        </SlidingCard>
      </View>
    </Modal>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;
const line = { fontSize: 16, lineHeight: 22, textAlign: 'center' } as const;
const bold = { fontFamily: 'Urbanist-Bold', fontWeight: 'bold' } as const;

const styles = StyleSheet.create({
  backdrop: { ...centred, flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  card: {
    width: 340,
    maxWidth: '94%',
    maxHeight: '86%',
    borderRadius: 40,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
  content: { alignItems: 'center', padding: 32 },
  badge: { ...centred, ...circle(141) },
  square: { ...centred, width: 49, height: 49, borderRadius: 10, backgroundColor: '#fff' },
  title: { ...line, ...bold, marginTop: 32, fontSize: 24, lineHeight: 29, color: '#ff7361' },
  message: { ...line, marginTop: 30, fontFamily: 'Urbanist-Regular', color: '#eeee55' },
  button: { alignSelf: 'stretch', marginTop: 30, padding: 16, borderRadius: 100 },
  label: { ...line, ...bold, color: '#fff' },
});
