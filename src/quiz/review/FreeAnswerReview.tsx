/*
 * Shows the typed answer in a box tinted by its verdict and, after a wrong one, the expected
 * answer in a second box. FreeAnswerReview works out the verdict, icon and styles, and passes them
 * to FreeAnswer or to an external replacement. Only the first sent and the first expected entry
 * are used.
 */
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import type { AnswerResultRecord } from '@/api/records';
import { SpokenVerdict } from '@/content/html/SpokenVerdict';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { Icon, type IconRecord, type IconStyle } from '@/ui/icons';
import { DARK_BLUE_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { correctIcon, inCorrectIcon } from '../results/components/VerdictIcon';
import { isRightAt, textAt } from './marks';
import type { ReviewProps } from './types';

interface BoxProps {
  icon: IconRecord;
  tintColor: string;
  styles: { container: StyleProp<ViewStyle>; icon: IconStyle };
}

/**
 * The spoken verdict is read off the icon by identity. A copy of either icon record would look the
 * same but set neither flag.
 */
function Box({ text, icon, tintColor, styles }: BoxProps & { text: string }) {
  const { global } = useLook();
  // The tints are light on a dark site too.
  const isTinted = Boolean(StyleSheet.flatten(styles.container)?.backgroundColor);
  // The container may be an array of styles, hence the flattening above. A box with a background
  // gets the fixed dark text, and one with just an outline keeps the theme's colour.
  return (
    <View style={styles.container}>
      <Text style={[global.text, styleSheet.text, isTinted && styleSheet.onTint]}>{text}</Text>
      <SpokenVerdict isRight={icon === correctIcon} isWrong={icon === inCorrectIcon} />
      <Icon icon={icon} size={20} tintColor={tintColor} styles={styles.icon} rtlStyleFix="handled" />
    </View>
  );
}

/**
 * The rest props style the box of the sent answer; the expected one has its own fixed look, as it
 * is right by definition.
 */
function FreeAnswer({ answer, correct, ...box }: BoxProps & { answer: AnswerResultRecord; correct: boolean }) {
  const { t, global, colors } = useLook();
  // A missing entry becomes an empty string, and then the label and second box are both left out.
  const expected = textAt(answer.possibleItems, 0);
  return (
    <View>
      <Box {...box} text={textAt(answer.sentItems, 0)} />
      {!correct && expected !== '' && (
        <>
          <Text style={[global.quizQuestionStatus, styleSheet.label]}>{t('quiz:correctAnswerLabel')}</Text>
          <Box
            text={expected}
            icon={correctIcon}
            tintColor={colors.successColor}
            styles={{ container: [styleSheet.container, styleSheet.right], icon: styleSheet.icon }}
          />
        </>
      )}
    </View>
  );
}

export function FreeAnswerReview({ answer, global, colors, disabledAnswerMark }: ReviewProps) {
  // Accepts either a single true flag or a list whose first entry is truthy.
  const correct = isRightAt(answer, 0);
  const tint = correct ? styleSheet.right : styleSheet.wrong;
  // Replaces the tint when marks are off. It must not set a background, or Box would switch to the
  // dark text meant for tints.
  const outline = { borderWidth: 1, borderColor: colors.borderColor };
  return (
    <HookComponent
      Default={FreeAnswer}
      Custom={getExternalCodeSetup().quizReviewApi.FreeAnswerComponent}
      {...{ answer, correct, global, colors, styleSheet }}
      icon={correct ? correctIcon : inCorrectIcon}
      tintColor={correct ? colors.successColor : colors.warningColor}
      styles={{ container: [styleSheet.container, disabledAnswerMark ? outline : tint], icon: styleSheet.icon }}
    />
  );
}

/**
 * Passed whole to an external component too, so renaming a style here can break one.
 */
const styleSheet = StyleSheet.create({
  container: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 54, padding: 15, borderRadius: 10 },
  right: { backgroundColor: '#e0f1e8' },
  wrong: { backgroundColor: '#f7e3e4' },
  icon: { width: 20, height: 20 },
  text: { flex: 1 },
  onTint: { color: DARK_BLUE_COLOR },
  label: { marginTop: 16, marginBottom: 8 },
});
