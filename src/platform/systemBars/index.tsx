import { NavigationBar } from 'expo-navigation-bar';
import { type ComponentRef, type ReactNode, useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { Keyboard, Platform, StatusBar, StyleSheet, TextInput, View } from 'react-native';
import {
  initialWindowMetrics,
  SafeAreaProvider,
  useSafeAreaFrame,
  useSafeAreaInsets,
} from 'react-native-safe-area-context';
import { layoutProps } from '../layoutProps';
import { makeListeners } from '@/lib/listeners';
import { isAndroid } from '../os';
import { isResizing, onSoftInputChange, SoftInputMode } from '../softInput';

/** The colour of the symbols in a bar: dark ones on a light bar. */
export type BarContent = 'dark' | 'light';
export type StatusBarLook = {
  content?: BarContent;
  /** Android's; on iOS the app itself is seen behind the bar. */
  color?: string;
  hidden?: boolean;
};

let colors = { status: 'transparent', navigation: 'transparent' };
const contents: { status?: BarContent; navigation?: BarContent } = {};
const listeners = makeListeners();

function changeColors(change: Partial<typeof colors>) {
  colors = { ...colors, ...change };
  listeners.tell();
}

/** Changes what is named and leaves the rest. */
export function setStatusBar({ content, color, hidden }: StatusBarLook): void {
  if (content) {
    contents.status = content;
    StatusBar.setBarStyle(`${content}-content`, true);
  }
  if (hidden !== undefined) StatusBar.setHidden(hidden, 'fade');
  if (color) changeColors({ status: color });
}

/** Android's bar at the bottom of the screen; iOS has none. */
export function setNavigationBar(color: string, content: BarContent): void {
  if (!isAndroid) return;
  contents.navigation = content;
  // Its types say that a style names the bar. Its native code takes it for the symbols, as we do.
  if (Platform.OS === 'android') NavigationBar.setStyle(content);
  changeColors({ navigation: color });
}

/** Android may give the running app a new window, as after a change of the text size, which knows none of this yet. */
function tellNewWindow() {
  const { status, navigation } = contents;
  setStatusBar({ content: status });
  if (navigation) {
    // The library passes on only what differs from its last call.
    setNavigationBar(colors.navigation, navigation === 'dark' ? 'light' : 'dark');
    setNavigationBar(colors.navigation, navigation);
  }
  SoftInputMode.set(isResizing() ? SoftInputMode.ADJUST_RESIZE : SoftInputMode.ADJUST_PAN);
}

function useKeyboardHeight() {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    const subscriptions = [
      // Less than nothing for a keyboard that floats: Android takes the bar's height from it.
      Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) => setHeight(Math.max(0, endCoordinates.height))),
      Keyboard.addListener('keyboardDidHide', () => setHeight(0)),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, []);
  return height;
}

/** The keyboard of a field that has got the focus meanwhile is to stay, and the phone tells of that a little later. */
const HANDOVER = 50;

/**
 * A web view that goes leaves its focus to the first text field of the app, which then opens as if it had been touched:
 * a list's search, say. This unseen one stands before all others, and lets the focus go.
 */
function FocusCatcher() {
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const lastCatch = useRef(0);
  const letGo = () => {
    // Where real keys are attached, Android gives the focus straight back, and the next tab leads on.
    const isBack = Date.now() - lastCatch.current < 1000;
    lastCatch.current = Date.now();
    if (!isBack) field.current?.blur();
  };
  return (
    <TextInput
      ref={field}
      aria-hidden
      tabIndex={-1}
      importantForAutofill="no"
      showSoftInputOnFocus={false}
      onFocus={() => setTimeout(letGo, HANDOVER)}
      style={styles.catcher}
    />
  );
}

/** Android lays its bars and its keyboard over the app. Here it ends where they begin, and the bars have colours. */
function BetweenBars({ children }: { children: ReactNode }) {
  const { top, bottom } = useSafeAreaInsets();
  const frame = useSafeAreaFrame();
  const { status, navigation } = useSyncExternalStore(listeners.add, () => colors);
  const keyboardHeight = useKeyboardHeight();
  const lifted = useSyncExternalStore(onSoftInputChange, isResizing) ? keyboardHeight : 0;
  const clear = { top: 0, right: 0, bottom: 0, left: 0 };
  useEffect(() => {
    // On Android a timer waits until there is a window.
    const timer = setTimeout(tellNewWindow);
    return () => clearTimeout(timer);
  }, []);
  return (
    <>
      <FocusCatcher />
      <View style={{ height: top, backgroundColor: status }} />
      <SafeAreaProvider initialMetrics={{ frame, insets: clear }}>{children}</SafeAreaProvider>
      <View style={{ height: bottom + lifted, backgroundColor: navigation }} />
    </>
  );
}

/** Goes around the whole app, in the place of a safe-area provider. */
export function ScreenFrame({ children }: { children: ReactNode }) {
  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <View style={styles.frame} {...layoutProps}>
        {isAndroid ? <BetweenBars>{children}</BetweenBars> : children}
      </View>
    </SafeAreaProvider>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  // Android gives the focus to nothing without a size.
  catcher: { position: 'absolute', width: 1, height: 1, padding: 0, opacity: 0 },
});
