/*
 * Draws the form after the last question and sends everything with one button. The values and
 * marks live in the attempt's form, so this component only passes them on, and pressing the button
 * has the form checked before the answers are sent. The scroll container and the keyboard height
 * keep the fields within reach while typing.
 */
import { StyleSheet, View } from 'react-native';
import { covered } from '@/platform/keyboard';
import { isAndroid } from '@/platform/os';
import { AppButton } from '@/ui/buttons';
import { KeyboardAwareScrollContainer } from '@/ui/forms';
import { GUTTER } from '@/ui/theme';
import { useLedReader } from '@/ui/react/useLedReader';
import { useLook } from '@/ui/theme/look';
import type { Attempt } from '../attempt/useAttempt';
import { QuizForm } from '../form/QuizForm';
import { useFieldAboveKeyboard, useKeyboardHeight } from './keyboard';

/** The quiz's form where it follows the questions. Its button hands in both. */
export function EndForm({ attempt: { form, completing, sendAnswers } }: { attempt: Attempt }) {
  const { t, global, colors } = useLook();
  const keyboardHeight = useKeyboardHeight();
  const scrolling = useFieldAboveKeyboard();
  const content = useLedReader();

  // The check also sets the marks on the fields, so a refusal shows them after the scroll to the
  // top. Nothing is sent in that case.
  const complete = () => {
    if (form.checkForm()) sendAnswers();
    // The fields that are marked may be far above the button.
    else scrolling.innerRef.current?.scrollTo({ y: 0 });
  };
  // Only Android gets a bottom margin, worked out from the keyboard's height.
  return (
    <KeyboardAwareScrollContainer {...scrolling} style={isAndroid && { marginBottom: covered(keyboardHeight) }}>
      <View ref={content} collapsable={false} style={styles.content}>
        <QuizForm {...form.formProps} />
        <AppButton
          label={t('quiz:completeButtonTitle')}
          loading={completing}
          onPress={complete}
          style={[global.quizSubmitButton, styles.button, { backgroundColor: colors.highlightColor }]}
          labelStyle={global.quizSubmitButtonLabel}
        />
      </View>
    </KeyboardAwareScrollContainer>
  );
}

const styles = StyleSheet.create({
  content: { padding: GUTTER, gap: 20 },
  button: { width: '100%', minHeight: 50 },
});
