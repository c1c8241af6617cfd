/*
 * Puts a button under a question that opens and closes its hint. One state, closed at first,
 * decides whether the hint is drawn, what is given to be spoken and what the button reports as
 * expanded.
 */
import { memo, useState } from 'react';
import { StyleSheet, Text, TouchableOpacity, View, type StyleProp, type ViewStyle } from 'react-native';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { imgRendererSvg } from '@/content/html/renderers';
import { useTranslation } from '@/i18n';
import { isColorDark } from '@/lib/colors';
import { plainTitle } from '@/lib/text';
import { useSpoken } from '@/ui/react/useSpoken';
import { DEVICE_WIDTH, useTheme } from '@/ui/theme';

/**
 * Memo compares props shallowly, so a style built anew with each render of the parent would draw
 * the hint again.
 */
export const QuestionHint = memo(({ hint, style }: { hint?: string | null; style?: StyleProp<ViewStyle> }) => {
  const { t } = useTranslation();
  const { global, colors } = useTheme();
  // Belongs to this mount: a new hint text alone doesn't close an open hint.
  const [isOpen, setIsOpen] = useState(false);
  // It appears above the button, where a screen reader has already been.
  useSpoken(isOpen ? plainTitle(hint) : null);
  // The fixed colour is a half-transparent dark one, readable on a light background only; a dark
  // one takes the theme's colour.
  const color = isColorDark(colors.bodyBg) ? colors.descTextColor : 'rgba(33, 28, 68, 0.5)';
  return (
    <View style={[styles.hint, style]}>
      {isOpen && (
        <HtmlRenderer
          source={{ html: hint }}
          allowedAllTags
          baseStyle={{ ...global.content, fontSize: 13, color }}
          renderers={{ img: imgRendererSvg({ maxWidth: DEVICE_WIDTH - 70 }) }}
        />
      )}
      <TouchableOpacity
        accessibilityRole="button"
        aria-expanded={isOpen}
        hitSlop={4}
        onPress={() => setIsOpen(!isOpen)}
        style={[styles.button, { borderColor: colors.borderColor }]}
      >
        <Text style={global.textAlt}>{t('quiz:hint')}</Text>
      </TouchableOpacity>
    </View>
  );
});

const styles = StyleSheet.create({
  hint: { marginTop: 20, gap: 10 },
  button: {
    minWidth: 97,
    minHeight: 40,
    paddingHorizontal: 12,
    alignSelf: 'flex-start',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    borderWidth: 1,
  },
});
