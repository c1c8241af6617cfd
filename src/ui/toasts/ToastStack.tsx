/*
 * Keeps a list of short messages and draws it as an animated column. `show` appends a toast and
 * starts its timer, `hide` takes it out, and the component needs both the list and `hide` from the
 * hook. Ids, not texts or positions, tie a toast to its timer and its press.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { AccessibilityInfo, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import Animated, { FadeInUp, FadeOutUp, LinearTransition } from 'react-native-reanimated';
import type { ToastKind } from './useToasts';

const CLOSE_DELAY = 2500;

interface ShownToast {
  id: number;
  kind: ToastKind;
  text: string;
}

/** Toasts that go away by themselves, or when they are pressed. */
export const useToastStack = () => {
  const [toasts, setToasts] = useState<ShownToast[]>([]);
  // A ref, so that two calls before the next draw still get different ids, such as 1 and 2, and
  // equal texts stay separate toasts.
  const count = useRef(0);
  const timers = useRef(new Set<ReturnType<typeof setTimeout>>());
  useEffect(() => {
    // The set stays the same object, so the cleanup also reaches timers added after this effect
    // ran.
    const pending = timers.current;
    return () => pending.forEach(clearTimeout);
  }, []);

  const hide = useCallback((id: number) => setToasts((shown) => shown.filter((toast) => toast.id !== id)), []);
  const show = (kind: ToastKind, text: string) => {
    const id = (count.current += 1);
    setToasts((shown) => [...shown, { id, kind, text }]);
    AccessibilityInfo.announceForAccessibility(text);
    // A press doesn't stop the timer: after 2500 ms it still calls `hide`, with an id that is
    // gone, and the filter removes nothing.
    timers.current.add(setTimeout(hide, CLOSE_DELAY, id));
  };
  return { toasts, show, hide };
};

interface Props {
  toasts: ShownToast[];
  hide: (id: number) => void;
}

/** Near the top of the screen, over everything else; touches beside them go through. */
export const ToastStack = ({ toasts, hide }: Props) => (
  <View pointerEvents="box-none" style={styles.stack}>
    {toasts.map(({ id, kind, text }) => (
      <Animated.View key={id} entering={FadeInUp} exiting={FadeOutUp} layout={LinearTransition} style={styles.toast}>
        <TouchableOpacity
          accessibilityRole="alert"
          activeOpacity={0.9}
          onPress={() => hide(id)}
          style={[styles.box, styles[kind]]}
        >
          <Text style={[styles.text, texts[kind]]}>{text}</Text>
        </TouchableOpacity>
      </Animated.View>
    ))}
  </View>
);

/**
 * The colours are looked up as `styles[kind]` and `texts[kind]`, so a new kind needs an entry in
 * both sheets.
 */
const styles = StyleSheet.create({
  stack: { position: 'absolute', top: 100, start: 20, end: 20, alignItems: 'center', gap: 8, zIndex: 100 },
  toast: {
    maxWidth: 420,
    borderRadius: 12,
    overflow: 'hidden',
    // The colours below may let this shine through, but not the screen.
    backgroundColor: '#fff',
    boxShadow: '0 4px 16px rgba(0,0,0,0.18)',
  },
  box: { paddingVertical: 15, paddingHorizontal: 20 },
  text: { fontSize: 15, lineHeight: 20, fontWeight: '500', textAlign: 'center' },
  success: { backgroundColor: '#303030' },
  error: { backgroundColor: '#ffcecb' },
  warning: { backgroundColor: 'rgba(237, 150, 21, 0.1)' },
});

const texts = StyleSheet.create({
  success: { color: '#fff' },
  error: { color: '#8c1f1b' },
  warning: { color: '#ed9615' },
});
