/*
 * Draws a title block with an optional subtitle below and an optional element at the right. The
 * caller's look passes through useLook, which yields the text styles and colours. After layout the
 * block reports its height, so that a parent can make room for it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useHasLargeText } from '@/ui/react/useHasLargeText';
import { GUTTER } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';

interface Props extends Look {
  /**
   * Cut after three lines when the reader has large text, otherwise not limited.
   */
  title?: string;
  /**
   * A string gets the subtitle's text style, and an element is drawn as it is. An empty string
   * draws nothing.
   */
  subtitle?: ReactNode;
  headerRight?: ReactNode;
  /** In spite of its name, the line runs along the bottom. */
  showTopBorder?: boolean;
  paddingTop?: number;
  paddingBottom?: number;
  /**
   * Called after the first layout and again when the layout changes, for instance when the title
   * wraps. The height includes both paddings.
   */
  setHeaderHeight?: (height: number) => unknown;
}

/** The title at the top of a lesson, a topic or a quiz. */
export function CourseHeaderTitle({
  title,
  subtitle,
  headerRight,
  showTopBorder,
  paddingTop = 14,
  paddingBottom = 14,
  setHeaderHeight,
  ...look
}: Props) {
  const { global, colors } = useLook(look);
  const line = { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.borderColor };
  return (
    <View
      onLayout={({ nativeEvent }) => setHeaderHeight?.(nativeEvent.layout.height)}
      style={[styles.block, { paddingTop, paddingBottom, backgroundColor: colors.bodyFrontBg }, showTopBorder && line]}
    >
      <View style={styles.texts}>
        <Text
          role="heading"
          numberOfLines={useHasLargeText() ? 3 : undefined}
          style={[global.courseHeaderTitle, styles.title]}
        >
          {title}
        </Text>
        {subtitle ? (
          typeof subtitle === 'string' ? (
            <Text style={global.courseHeaderSubTitle}>{subtitle}</Text>
          ) : (
            subtitle
          )
        ) : null}
      </View>
      {headerRight}
    </View>
  );
}

/**
 * The flex gives the texts the width that headerRight leaves, so a long title wraps instead of
 * pushing it out.
 */
const styles = StyleSheet.create({
  block: {
    width: '100%',
    flexDirection: 'row',
    alignItems: 'flex-start',
    paddingHorizontal: GUTTER,
    boxShadow: '0 1px 2px rgba(0, 0, 0, 0.05)',
  },
  texts: { flex: 1 },
  title: { marginBottom: 4 },
});
