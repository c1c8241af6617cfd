import { useState } from 'react';
import { Pressable, ScrollView, Text, TextInput, View } from 'react-native';
import { isIos } from '../os';
import { type Colors, styles, useSystemColors } from './look';
import { answerQuestion, type Choice, type Question } from './questions';
import type { Shown } from './shownList';

type ChoiceProps = { choice: Choice; colors: Colors; inRow: boolean; onPress: () => void };

function ChoiceButton({ choice, colors, inRow, onPress }: ChoiceProps) {
  const color = choice.style === 'destructive' ? colors.danger : colors.accent;
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.choice,
        inRow && styles.choiceInRow,
        { borderColor: colors.line },
        pressed && { backgroundColor: colors.pressed },
      ]}
    >
      <Text style={[styles.choiceText, choice.style === 'cancel' && styles.cancelText, { color }]}>{choice.text}</Text>
    </Pressable>
  );
}

/** One question in the form that the played phone gives it. */
export function QuestionWindow({ question, onLeave }: { question: Shown<Question>; onLeave: () => void }) {
  const colors = useSystemColors();
  const { title, message, input, choices } = question;
  const [typed, setTyped] = useState(input?.defaultValue ?? '');

  const answer = (choice: Choice) => answerQuestion(question, choice, input && typed);
  const submit = () => {
    const choice = choices.findLast(({ style }) => style !== 'cancel');
    if (choice) answer(choice);
  };

  const isSheet = question.look === 'sheet';
  const inRow = !isSheet && choices.length <= (isIos ? 2 : 3) && choices.every(({ text }) => text.length < 16);
  // iOS sets a sheet's cancelling entry apart, below the others.
  const apart = isIos && isSheet ? choices.find(({ style }) => style === 'cancel') : undefined;
  const window = [isSheet ? styles.sheet : styles.dialog, { backgroundColor: colors.surface }];
  const button = (choice: Choice) => (
    <ChoiceButton key={choices.indexOf(choice)} {...{ choice, colors, inRow }} onPress={() => answer(choice)} />
  );

  return (
    <View style={[styles.screen, isSheet && styles.screenWithSheet]}>
      <Pressable aria-hidden tabIndex={-1} style={styles.backdrop} onPress={isIos && !isSheet ? undefined : onLeave} />
      <View style={window}>
        {(title || message || input) && (
          <ScrollView style={styles.texts} contentContainerStyle={isSheet ? styles.sheetTexts : styles.dialogTexts}>
            {!!title && (
              <Text style={[isSheet ? styles.sheetTitle : styles.title, { color: colors.text }]}>{title}</Text>
            )}
            {!!message && <Text style={[styles.message, { color: colors.faint }]}>{message}</Text>}
            {input && (
              <TextInput
                autoFocus
                aria-label={input.placeholder || title}
                value={typed}
                onChangeText={setTyped}
                onSubmitEditing={submit}
                placeholder={input.placeholder}
                placeholderTextColor={colors.faint}
                secureTextEntry={input.secure}
                style={[styles.input, { backgroundColor: colors.field, borderColor: colors.line, color: colors.text }]}
              />
            )}
          </ScrollView>
        )}
        <View style={inRow && styles.choicesInRow}>{choices.filter((choice) => choice !== apart).map(button)}</View>
      </View>
      {apart && <View style={[window, styles.apart]}>{button(apart)}</View>}
    </View>
  );
}
