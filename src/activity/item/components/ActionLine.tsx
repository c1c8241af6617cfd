/*
 * Draws an activity's sentence as one paragraph of HTML. Paragraph tags inside it are removed and
 * a single one is put around the whole, then the renderer gets it with the theme's styles and the
 * colors from the props laid over them.
 */
import { StyleSheet, View } from 'react-native';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { dateRenderer, paragraphRenderer, spanRenderer } from '@/content/html/renderers';
import type { RenderersProps } from '@/content/html/types';
import { stripActivityTags } from '@/ui/actionSheet';
import { FontWeights, useTheme } from '@/ui/theme';

interface Props {
  /** The site's HTML. */
  action: string;
  color: string;
  /**
   * Falls back to `color`, and links then stand out by their heavier weight.
   */
  linkColor?: string;
  /**
   * Undefined or 0 adds nothing to the base style.
   */
  lineHeight?: number;
  /**
   * The limiting paragraph renderer is used only when this is set, and 0 counts as not set.
   */
  numberOfLines?: number;
  onLinkPress?: NonNullable<RenderersProps['a']>['onPress'];
}

const classesStyles = { 'activity-to': { marginHorizontal: 3 } };
/**
 * Gives links a press handler that does nothing when the caller passes none.
 */
const ignore = () => {};

/** The sentence that says who did what. */
export function ActionLine({
  action,
  color,
  linkColor = color,
  lineHeight,
  numberOfLines,
  onLinkPress = ignore,
}: Props) {
  const { tagsStyles, baseFontStyle } = useTheme();
  // As one paragraph, so that it can be cut after a number of lines.
  const html = `<p>${stripActivityTags(action).replace(/<\/?p\b[^<>]*>/gi, '')}</p>`;
  return (
    <View style={styles.line}>
      <HtmlRenderer
        source={{ html }}
        allowedAllTags
        baseStyle={{ ...baseFontStyle(15), color, ...(lineHeight && { lineHeight }) }}
        tagsStyles={{
          ...tagsStyles,
          p: { color, marginVertical: 0 },
          a: { color: linkColor, fontWeight: FontWeights.semiBold, textDecorationLine: 'none' },
        }}
        classesStyles={classesStyles}
        renderersProps={{ a: { onPress: onLinkPress } }}
        renderers={{
          a: dateRenderer,
          span: spanRenderer,
          ...(numberOfLines && { p: paragraphRenderer({ numberOfLines }) }),
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ line: { flexShrink: 1 } });
