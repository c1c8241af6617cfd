/*
 * Stacks the given header and a centred notice, an eye-slash icon over a translated message, in a
 * ScrollView of its own, since there is no feed here to scroll the header.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/ui/icons';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

/** What a stranger sees of a private group: its header, and why there is no more. */
export const LockedGroup = ({ header }: { header: ReactNode }) => {
  const { t, global, colors } = useLook();
  return (
    <ScrollView bounces={false} style={{ backgroundColor: colors.bodyFrontBg }}>
      {header}
      <View style={[styles.notice, global.topBorder]}>
        <Icon icon={{ fontIconName: 'eye-slash', weight: 400 }} size={32} tintColor={colors.descLightTextColor} />
        <Text style={[global.textMeta, styles.text]}>{t('groups:lockedMessage')}</Text>
      </View>
    </ScrollView>
  );
};

/**
 * `paddingVertical` takes precedence over `padding`, so the notice has GUTTER at its sides and
 * twice that above and below.
 */
const styles = StyleSheet.create({
  notice: { alignItems: 'center', padding: GUTTER, paddingVertical: 2 * GUTTER },
  text: { fontSize: 14, textAlign: 'center', marginTop: GUTTER, marginHorizontal: 40 },
});
