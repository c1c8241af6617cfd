import { StyleSheet, useColorScheme } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import { isIos } from '../os';

const ios = {
  light: {
    surface: '#f6f6f7',
    field: '#ffffff',
    text: '#000000',
    faint: '#4a4a4f',
    line: '#c6c6c9',
    pressed: '#dcdce0',
    accent: '#0060c8',
    entry: '#0060c8',
    danger: '#c8000f',
  },
  dark: {
    surface: '#2b2b2d',
    field: '#1c1c1e',
    text: '#ffffff',
    faint: '#c7c7cd',
    line: '#48484b',
    pressed: '#3f3f42',
    accent: '#5eb0ff',
    entry: '#5eb0ff',
    danger: '#ff7a72',
  },
};

/**
 * Starts from the iOS colours and replaces some of them, so field, pressed and danger are the same
 * on both platforms. A change to those in ios shows here too.
 */
const android = {
  light: {
    ...ios.light,
    surface: '#f3edf7',
    text: '#1d1b20',
    entry: '#1d1b20',
    faint: '#49454f',
    line: '#79747e',
    accent: '#5b4a97',
  },
  dark: {
    ...ios.dark,
    surface: '#2b2930',
    text: '#e6e0e9',
    entry: '#e6e0e9',
    faint: '#cac4d0',
    line: '#938f99',
    accent: '#d0bcff',
  },
};

/**
 * The light iOS palette sets the names that the other three must have as well.
 */
export type Colors = typeof ios.light;

/** System windows follow the phone's light or dark setting, not the site's colours. */
export function useSystemColors(): Colors {
  // Anything but 'dark', including no known setting, gives the light colours.
  const isDark = useColorScheme() === 'dark';
  const colors = isIos ? ios : android;
  return isDark ? colors.dark : colors.light;
}

/**
 * Read once at load. It is 0 where the metrics are not available.
 */
const bottomInset = initialWindowMetrics?.insets.bottom ?? 0;

/**
 * An iPhone sheet floats: the space below it belongs to the screen around it. With an inset of 34
 * that is 34, with none it is 8. In a row the choices share the width equally, each with a line at
 * its end.
 */
const iosStyles = StyleSheet.create({
  dialog: { width: 270, maxHeight: '80%', borderRadius: 14, overflow: 'hidden' },
  dialogTexts: { padding: 16, paddingTop: 20, gap: 4 },
  title: { fontSize: 17, fontWeight: '600', textAlign: 'center' },
  message: { fontSize: 13, lineHeight: 18, textAlign: 'center' },
  input: { minHeight: 44, marginTop: 12, paddingHorizontal: 10, borderWidth: 1, borderRadius: 8, fontSize: 16 },
  sheet: { marginHorizontal: 8, maxHeight: '70%', borderRadius: 14, overflow: 'hidden' },
  sheetTexts: { padding: 14, gap: 4 },
  sheetTitle: { fontSize: 13, fontWeight: '600', textAlign: 'center' },
  apart: { marginTop: 8 },
  screenWithSheet: { alignItems: 'stretch', justifyContent: 'flex-end', paddingBottom: Math.max(bottomInset, 8) },
  // The last one's line falls outside.
  choices: { flexDirection: 'row', marginEnd: -StyleSheet.hairlineWidth },
  choice: {
    minHeight: 44,
    padding: 10,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  stack: {},
  entries: {},
  row: { flex: 1, borderEndWidth: StyleSheet.hairlineWidth },
  choiceText: { fontSize: 17, textAlign: 'center' },
  cancelText: { fontWeight: '600' },
});

/**
 * Here the sheet touches the bottom edge, so the inset is padding inside it, at least 12. Names
 * that need nothing on Android stay as empty entries, because a name missing from one set could
 * not be used on the shared styles.
 */
const androidStyles = StyleSheet.create({
  dialog: { width: '86%', maxWidth: 560, maxHeight: '80%', borderRadius: 28, paddingBottom: 12, overflow: 'hidden' },
  dialogTexts: { padding: 24, paddingBottom: 12, gap: 14 },
  title: { fontSize: 22, lineHeight: 29 },
  message: { fontSize: 14, lineHeight: 20 },
  input: { minHeight: 52, paddingHorizontal: 14, borderWidth: 1, borderRadius: 4, fontSize: 16 },
  sheet: {
    maxHeight: '80%',
    borderTopStartRadius: 28,
    borderTopEndRadius: 28,
    paddingTop: 12,
    paddingBottom: Math.max(bottomInset, 12),
    overflow: 'hidden',
  },
  sheetTexts: { paddingHorizontal: 24, paddingVertical: 12, gap: 4 },
  sheetTitle: { fontSize: 16, fontWeight: '500' },
  apart: {},
  screenWithSheet: { alignItems: 'stretch', justifyContent: 'flex-end' },
  choices: { flexDirection: 'row', justifyContent: 'flex-end', paddingHorizontal: 16 },
  choice: { minHeight: 48, paddingHorizontal: 24, justifyContent: 'center' },
  stack: { alignItems: 'flex-end' },
  entries: {},
  row: { paddingHorizontal: 14, borderRadius: 24 },
  choiceText: { fontSize: 15, fontWeight: '500' },
  cancelText: {},
});

/**
 * The shared styles come last and would win over a platform style of the same name. In a window of
 * limited height, shrinking is for the part that gives way and whole for the part that keeps its
 * full height.
 */
export const styles = {
  ...(isIos ? iosStyles : androidStyles),
  ...StyleSheet.create({
    screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    backdrop: { position: 'absolute', inset: 0, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
    shrinking: { flexGrow: 0, flexShrink: 1 },
    whole: { flexGrow: 0, flexShrink: 0 },
  }),
};
