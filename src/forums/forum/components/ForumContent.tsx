import { use } from 'react';
import { StyleSheet } from 'react-native';
import { ActionBottomSheetContext } from '@/ui/actionSheet';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { getNavigationService, useDeeplinkClickHandler } from '@/navigation';
import { useTheme } from '@/ui/theme';

/** A forum's full description, shown in its action sheet. */
export const ForumContent = ({ html }: { html: string }) => {
  const { global } = useTheme();
  const { closeBottomSheet } = use(ActionBottomSheetContext);
  const { attemptDeepLink } = useDeeplinkClickHandler(getNavigationService());
  const openLink = async (url: string) => {
    await attemptDeepLink()(undefined, url);
    closeBottomSheet();
  };
  return <RichHtmlText richText={html} limitLines={false} onLinkPress={openLink} style={[global.text, styles.text]} />;
};

const styles = StyleSheet.create({ text: { lineHeight: 23 } });
