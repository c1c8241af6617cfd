/*
 * Shows a question's title, either as native blocks or as HTML. The HTML way cleans the title's
 * whitespace, works out how wide images may be, and hands both with the theme's styles to
 * HtmlTitle or to a custom component in its place. Popups are narrower than the screen, so widths
 * depend on where the title is shown.
 */
import { memo } from 'react';
import { StyleSheet, type TextStyle } from 'react-native';
import type { AppPageBlock } from '@/api/records';
import { BlocksRenderer } from '@/blocks/renderer/BlocksRenderer';
import { isFallbackLink } from '@/content/html/fallbackLinks';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { iframeRender, imgRendererSvg, sourceRenderer } from '@/content/html/renderers';
import type { FocusSource } from '@/content/html/renderers/source';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { cleanHtmlWhitespace, elementDomTempering } from '@/lib/html';
import { getReferer } from '@/store/config';
import { DEVICE_WIDTH, useTheme, type ThemeColors } from '@/ui/theme';
import { useLinkPress } from './useLinkPress';

interface HtmlProps {
  html: string;
  tagsStyles: Record<string, object>;
  classesStyles: Record<string, object>;
  baseFontStyle: TextStyle;
  imageMaxWidth: number;
  onLinkPress: ReturnType<typeof useLinkPress>;
  colors: ThemeColors;
  navigation?: FocusSource;
}

/**
 * Text, iframes and the tempering of elements go by the screen's width less 32, while images have
 * a limit of their own, which custom code can influence.
 */
function HtmlTitle({ html, tagsStyles, classesStyles, baseFontStyle, imageMaxWidth, ...props }: HtmlProps) {
  const contentWidth = DEVICE_WIDTH - 32;
  return (
    <HtmlRenderer
      source={{ html }}
      allowedAllTags
      baseStyle={baseFontStyle}
      {...{ tagsStyles, classesStyles, contentWidth }}
      containerStyle={styles.html}
      ignoreDomNode={isFallbackLink}
      domVisitors={{ onElement: elementDomTempering(contentWidth) }}
      renderersProps={{ a: { onPress: props.onLinkPress }, img: { initialDimensions: { width: imageMaxWidth } } }}
      renderers={{
        img: imgRendererSvg({ maxWidth: imageMaxWidth }),
        iframe: iframeRender(getReferer(), false, false, false, contentWidth),
        source: sourceRenderer(props.navigation, props.colors, { marginBottom: 10 }),
      }}
    />
  );
}

/**
 * Keyed by the class names found in the HTML. It stands outside the component, so each render
 * passes on the same object.
 */
const classesStyles = {
  alignright: { alignSelf: 'flex-end' },
  alignleft: { alignSelf: 'flex-start' },
  aligncenter: { alignSelf: 'center' },
};

interface Props {
  title: string;
  titleNative?: readonly AppPageBlock[];
  shouldRenderBlocks?: boolean;
  isPopup?: boolean;
  tagsStyles?: Record<string, object>;
  /**
   * Chooses whose HTMLQuestionTitle is used. The image size comes from questionApiHooks in either
   * case.
   */
  hookApi?: 'questionApiHooks' | 'quizReviewApi';
  navigation?: FocusSource;
}

export const QuestionTitle = memo((props: Props) => {
  const { title, titleNative = [], isPopup = false, hookApi = 'questionApiHooks', navigation } = props;
  const theme = useTheme();
  const onLinkPress = useLinkPress();
  const hooks = getExternalCodeSetup();
  // On a screen 400 wide, blocks get 400 - 68 = 332 and images start from 400 - 70 = 330. In a
  // popup both get 0.9 * 400 - 50 = 310, whatever the margins.
  const widthLess = (margins: number) => (isPopup ? 0.9 * DEVICE_WIDTH - 50 : DEVICE_WIDTH - margins);

  // Stays below the hook calls: React needs the same hooks in the same order on each render, even
  // if this prop changes.
  if (props.shouldRenderBlocks) {
    return (
      <BlocksRenderer
        blocks={titleNative}
        width={widthLess(68)}
        scrollEnabled={false}
        isContent
        customFontSize={20}
        wrapStyle={styles.block}
        style={styles.blocks}
      />
    );
  }
  return (
    <HookComponent
      Default={HtmlTitle}
      Custom={hooks[hookApi].HTMLQuestionTitle}
      html={cleanHtmlWhitespace(title)}
      tagsStyles={props.tagsStyles ?? theme.tagsStyles}
      baseFontStyle={theme.baseFontStyle(18)}
      imageMaxWidth={hooks.questionApiHooks.imageSize(isPopup, widthLess(70))}
      colors={theme.colors}
      {...{ onLinkPress, classesStyles, navigation }}
    />
  );
});

const styles = StyleSheet.create({
  html: { marginBottom: 8 },
  blocks: { flexGrow: 0, marginBottom: 15 },
  block: { paddingHorizontal: 0 },
});
