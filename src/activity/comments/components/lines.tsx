import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/ui/theme';
import { avatarSize, indentation, LINE_SIZE } from '../layout';

// The lines that join replies to their parent. Each row draws its own piece, so nothing has to be measured.

/** Above each comment. */
export const ROW_GAP = 14;

function useLineColor() {
  const { colors } = useTheme();
  return { borderColor: colors.contentLoaderColor || colors.borderColor };
}

/** From a comment's avatar down to its first reply. */
export function Stem({ depth }: { depth: number }) {
  const place = { top: avatarSize(depth) + 4, start: (avatarSize(depth) - LINE_SIZE) / 2 };
  return <View style={[styles.straight, place, useLineColor()]} />;
}

interface BranchProps {
  depth: number;
  /** The line goes no further down. */
  isLast: boolean;
  children: ReactNode;
}

/** A row under a comment, indented, with a line that bends towards it. */
export function Branch({ depth, isLast, children }: BranchProps) {
  const color = useLineColor();
  const start = (avatarSize(depth - 1) - LINE_SIZE) / 2;
  const paddingStart = depth > 0 ? indentation + avatarSize(depth - 1) / 2 + LINE_SIZE : 0;
  return (
    <View style={{ paddingTop: ROW_GAP, paddingStart }}>
      {depth > 0 && (
        <View style={[styles.bend, { start, height: ROW_GAP + (avatarSize(depth) + LINE_SIZE) / 2 }, color]} />
      )}
      {depth > 0 && !isLast && <View style={[styles.straight, { start }, color]} />}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  straight: { position: 'absolute', top: 0, bottom: 0, borderStartWidth: LINE_SIZE },
  bend: {
    position: 'absolute',
    top: 0,
    width: indentation,
    borderStartWidth: LINE_SIZE,
    borderBottomWidth: LINE_SIZE,
    borderBottomStartRadius: indentation / 2,
  },
});
