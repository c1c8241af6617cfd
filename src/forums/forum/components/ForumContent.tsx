import { StyleSheet } from 'react-native';
import { RichHtmlText } from '@/content';
import { useTheme } from '@/ui/theme';

/** What a forum says of itself, whole, as the sheet of its actions shows it. */
export const ForumContent = ({ html }: { html: string }) => {
  const { global, colors } = useTheme();
  return <RichHtmlText richText={html} limitLines={false} style={[global.text, styles.text]} colors={colors} />;
};

const styles = StyleSheet.create({ text: { lineHeight: 23 } });
