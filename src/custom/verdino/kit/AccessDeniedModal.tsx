/*
 * Shows a dialog with a lock badge, a title, a message and a column of buttons, scrolling where
 * the content is too tall for the card. It keeps no state: the caller decides whether it is
 * visible and has to hide it when `onClose` runs. Colours and fonts come in as optional props laid
 * over the styles at the end.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { circle } from './pictures';
import { SlideModal } from './SlideModal';
import { Touchable } from './Touchable';
import { LockIcon } from './VerdinoIcons';
import { VerdinoText } from './VerdinoText';

export interface DialogContent {
  title: string;
  message: string;
  /**
   * The text is also the React key, so the buttons of one dialog need different texts.
   */
  buttons: { text: string; onPress: () => void }[];
}

interface Props extends DialogContent {
  visible: boolean;
  /**
   * Called after each button's action, and handed to `SlideModal` as well.
   */
  onClose: () => void;
  /**
   * Also fills the round badge behind the lock.
   */
  primaryButtonBgColor?: string;
  primaryButtonTextColor?: string;
  /**
   * Also colours the lock itself.
   */
  headingTextColor?: string;
  bodyTextColor?: string;
  /** Nothing is drawn in it. */
  accentColor?: string;
  titleFontFamily?: string;
  messageFontFamily?: string;
  /** Where no font is given, it is the phone's. */
  hasNoFonts?: boolean;
}

export function AccessDeniedModal({ visible, title, message, buttons, onClose, hasNoFonts, ...look }: Props) {
  // An empty colour falls back to the default, just like a missing one.
  const primary = { backgroundColor: look.primaryButtonBgColor || '#ff7361' };
  return (
    <SlideModal visible={visible} onClose={onClose} backdrop={styles.backdrop} style={styles.card}>
      <ScrollView bounces={false} contentContainerStyle={styles.content}>
        <View style={[styles.badge, primary]}>
          <View style={styles.square}>
            <LockIcon size={30} color={look.headingTextColor} />
          </View>
        </View>
        <VerdinoText
          accessibilityRole="header"
          style={[styles.title, hasNoFonts && styles.noFont]}
          text={title}
          color={look.headingTextColor}
          fontFamily={look.titleFontFamily}
        />
        <VerdinoText
          style={[styles.message, hasNoFonts && styles.noFont]}
          text={message}
          color={look.bodyTextColor}
          fontFamily={look.messageFontFamily}
        />
        {buttons.map(({ text, onPress }) => (
          <Touchable
            key={text}
            style={[styles.button, primary]}
            onPress={() => {
              // The action runs before the dialog closes, so one that throws leaves it open.
              onPress();
              onClose();
            }}
          >
            <VerdinoText
              style={[styles.label, hasNoFonts && styles.noFont]}
              text={text}
              color={look.primaryButtonTextColor}
            />
          </Touchable>
        ))}
      </ScrollView>
    </SlideModal>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;
const line = { fontSize: 16, lineHeight: 22, textAlign: 'center' } as const;
const bold = { fontFamily: 'Urbanist-Bold', fontWeight: 'bold' } as const;

/**
 * `title` spreads the shared 16/22 text size first and then sets 24/29, so the order within it
 * matters. `noFont` has to come last in a style list, where its undefined replaces the Urbanist
 * font.
 */
const styles = StyleSheet.create({
  backdrop: { ...centred, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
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
  noFont: { fontFamily: undefined },
});
