/*
 * Shows its children in a bottom sheet that reaches up to the safe area. `TallModal` keeps `gap`
 * for itself, works out the offset and style from the insets and the theme, and hands its other
 * props on to `BottomModal`.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BottomModal } from '@/ui/modals';
import { TOP_SAFE_AREA, useTheme } from '@/ui/theme';

interface Props {
  visible: boolean;
  onRequestClose: () => unknown;
  /** Left free above it, beyond the safe area. */
  gap?: number;
  children: ReactNode;
}

/** A sheet that fills the screen below its safe area. */
export const TallModal = ({ gap = 0, ...modal }: Props) => {
  // With an inset of 59 and a gap of 10 the sheet starts at least 69 from the top.
  const { top, bottom } = useSafeAreaInsets();
  const { colors } = useTheme();
  // The bottom inset is padding within the sheet, so its background reaches the screen's edge
  // while the children end above it.
  const style = [styles.sheet, { paddingBottom: bottom, backgroundColor: colors.bodyFrontBg }];
  return (
    <BottomModal
      {...modal}
      modalProps={{ topOffset: Math.max(top, TOP_SAFE_AREA) + gap, avoidKeyboard: false, style }}
    />
  );
};

/**
 * Without `overflow: 'hidden'` the children would be drawn over the rounded corners.
 */
const styles = StyleSheet.create({
  sheet: { flexGrow: 1, borderTopLeftRadius: 15, borderTopRightRadius: 15, overflow: 'hidden' },
});
