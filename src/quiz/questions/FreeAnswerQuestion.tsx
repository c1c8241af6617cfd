/*
 * Shows a text field for a typed answer and writes each change into the question's answer. The
 * text flows one way while typing: the field starts with the stored input and then holds its own
 * text, while the answer follows through onChangeText. Custom code may supply its own component,
 * which gets the same props as the built-in one. The essay is the same question with styles that
 * let the field fill the height left.
 */
import { useCallback, useMemo, useState } from 'react';
import { Keyboard, StyleSheet, TextInput, TouchableWithoutFeedback, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useTranslation, type Translate } from '@/i18n';
import { growingInput } from '@/platform/growingInput';
import { passedByReaders } from '@/ui/react/passedByReaders';
import { useTheme } from '@/ui/theme';
import type { QuestionProps } from './types';
import { isLocked, useAnswer } from './useAnswer';

interface InputProps {
  Wrapper: typeof TouchableWithoutFeedback;
  wrapperOnPress: () => void;
  styles: {
    wrapperStyle: ViewStyle;
    containerStyle: StyleProp<ViewStyle>;
    inputStyle: StyleProp<TextStyle>;
    placeholderTextColor: string;
  };
  defaultValue?: string;
  onChangeText: (text: string) => void;
  editable: boolean;
  t: Translate;
}

/**
 * The pressable layer comes before the field and fills the whole wrapper, so the field lies on top
 * of it. A tap beside the field lands on the layer and closes the keyboard; a tap on the field
 * still focuses it.
 */
const Input = ({ Wrapper, wrapperOnPress, styles, defaultValue, onChangeText, editable, t }: InputProps) => (
  <View style={styles.wrapperStyle}>
    <Wrapper {...passedByReaders} onPress={wrapperOnPress}>
      <View style={StyleSheet.absoluteFill} />
    </Wrapper>
    <View style={styles.containerStyle}>
      <TextInput
        {...{ defaultValue, onChangeText }}
        readOnly={!editable}
        multiline
        scrollEnabled={false}
        autoComplete="off"
        autoCorrect={false}
        spellCheck={false}
        aria-label={t('quiz:writeHere')}
        placeholder={t('quiz:writeHere')}
        placeholderTextColor={styles.placeholderTextColor}
        style={styles.inputStyle}
      />
    </View>
  </View>
);

const dismissKeyboard = () => Keyboard.dismiss();

/** A typed answer. Its input gets no new props while one types, so it isn't redrawn. */
export function FreeAnswerQuestion({ textInputStyle, ...props }: QuestionProps & { textInputStyle?: TextStyle }) {
  const { t } = useTranslation();
  const { global, colors } = useTheme();
  const [answer, changeAnswer] = useAnswer(props);
  // Keeps the text of the first render. Later answers don't reach the field, so another question
  // needs a new mount, which the key in QuestionAnswer brings about.
  const [defaultValue] = useState(answer.input);
  const onChangeText = useCallback((input: string) => changeAnswer(() => ({ input })), [changeAnswer]);
  const styles = useMemo(
    () => ({
      wrapperStyle: looks.grows,
      containerStyle: [global.quizInput, textInputStyle && looks.grows],
      inputStyle: [global.quizTextInput, growingInput, looks.input, textInputStyle],
      placeholderTextColor: colors.descLightTextColor,
    }),
    [global, colors, textInputStyle],
  );
  return (
    <HookComponent
      Default={Input}
      Custom={getExternalCodeSetup().quizAnswersApi.FreeAnswerComponent}
      Wrapper={TouchableWithoutFeedback}
      wrapperOnPress={dismissKeyboard}
      question={props.object}
      editable={!isLocked(props)}
      {...{ styles, defaultValue, onChangeText, t }}
    />
  );
}

/**
 * Reads looks only when it renders, by which time the constant below is set. The style is one
 * fixed object, so the memo on styles above holds.
 */
export const EssayQuestion = (props: QuestionProps) => <FreeAnswerQuestion {...props} textInputStyle={looks.grows} />;

const looks = StyleSheet.create({
  grows: { flexGrow: 1 },
  input: { minHeight: 240, paddingTop: 14, paddingBottom: 14, textAlignVertical: 'top' },
});
