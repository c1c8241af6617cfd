import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation, type TextKey } from '@/i18n';
import { Switch } from '@/platform/switch';
import { passedByReaders } from '@/ui/react/passedByReaders';
import { useTheme } from '@/ui/theme';

interface Props {
  label: TextKey;
  value: boolean;
  onChange: (value: boolean) => void;
}

/** A press on the label toggles the switch too. */
export function SwitchRow({ label, value, onChange }: Props) {
  const { t } = useTranslation();
  const { global, colors } = useTheme();
  return (
    <View style={[global.row, global.bottomBorder]}>
      <Pressable {...passedByReaders} onPress={() => onChange(!value)} style={styles.label}>
        {/* Above the keyboard, a larger label would leave no room for what one writes. */}
        <Text accessible={false} importantForAccessibility="no" maxFontSizeMultiplier={2} style={global.itemText}>
          {t(label)}
        </Text>
      </Pressable>
      <Switch
        aria-label={t(label)}
        value={value}
        onValueChange={onChange}
        trackColor={{ true: colors.highlightColor }}
        style={styles.switch}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  label: { flex: 1, minHeight: 50, justifyContent: 'center', paddingEnd: 10 },
  // iPhones' switches otherwise stand at the top of their row.
  switch: { alignSelf: 'center' },
});
