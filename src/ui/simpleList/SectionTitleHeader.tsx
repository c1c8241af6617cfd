/*
 * Draws a section's title on one line, with a separator above it and hairline borders around both;
 * the colours are read from the theme at each render, as the style sheet below is made only once.
 */
import { StyleSheet, Text, View } from 'react-native';
import { GUTTER, useTheme } from '../theme';

/** Stands above the rows of a list's section. */
export const SectionTitleHeader = ({ title }: { title: string }) => {
  const { global, colors } = useTheme();
  return (
    <View style={[styles.header, { borderColor: colors.borderColor, backgroundColor: colors.bodyBg }]}>
      <View style={global.settingsSeparator} />
      <Text role="heading" numberOfLines={1} style={[global.textAlt, styles.title, { color: colors.descTextColor }]}>
        {title}
      </Text>
    </View>
  );
};

const styles = StyleSheet.create({
  header: { borderTopWidth: StyleSheet.hairlineWidth, borderBottomWidth: StyleSheet.hairlineWidth },
  title: { marginStart: GUTTER, marginBottom: 10 },
});
