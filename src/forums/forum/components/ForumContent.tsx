/*
 * Renders a forum's HTML with the theme's styles and its own handling of links. It has to sit
 * inside an action sheet, since it takes the function that closes the sheet from the sheet's
 * context.
 */
import { use } from 'react';
import { StyleSheet } from 'react-native';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { imgRendererSvg, preTagRenderer } from '@/content/html/renderers';
import { getNavigationService, useDeeplinkClickHandler } from '@/navigation';
import { ActionBottomSheetContext } from '@/ui/actionSheet';
import { useTheme } from '@/ui/theme';

/** A forum's full description, shown in its action sheet. */
export const ForumContent = ({ html }: { html: string }) => {
  const { global, colors, tagsStyles } = useTheme();
  const { closeBottomSheet } = use(ActionBottomSheetContext);
  const { attemptDeepLink } = useDeeplinkClickHandler(getNavigationService());
  // The sheet closes only after the link has been dealt with. If the attempt throws, the closing
  // is skipped and the sheet stays open.
  const openLink = async (event: unknown, url: string) => {
    await attemptDeepLink()(event, url);
    closeBottomSheet();
  };
  // The entries after the spread win over the theme's, so paragraphs lose their themed style and
  // links get the link color without an underline.
  return (
    <HtmlRenderer
      source={{ html }}
      allowedAllTags
      baseStyle={{ ...StyleSheet.flatten(global.text), lineHeight: 23 }}
      tagsStyles={{ ...tagsStyles, p: {}, a: { color: colors.linkColor, textDecorationLine: 'none' } }}
      renderers={{ img: imgRendererSvg(), pre: preTagRenderer }}
      renderersProps={{ a: { onPress: openLink } }}
    />
  );
};
