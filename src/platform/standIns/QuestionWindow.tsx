/*
 * Draws a question as a dialog or a sheet, in the manner of the phone that the app runs on.
 * `layOut` picks the arrangement, and colours, styles and the place of the cancelling choice
 * follow from it. Each button and the keyboard's submit key end in `answerQuestion`, while leaving
 * without a choice is left to `onLeave`. The typed text is the only state kept here.
 */
import { useState } from 'react';
import { KeyboardAvoidingView, Pressable, ScrollView, Text, TextInput, View } from 'react-native';
import { layoutProps } from '../layoutProps';
import { isIos } from '../os';
import { type Colors, styles, useSystemColors } from './look';
import { answerQuestion, type Choice, type Question } from './questions';
import type { Shown } from './shownList';

/**
 * The names double as keys into `styles`, where `ChoiceButton` looks them up.
 */
type Layout = 'row' | 'stack' | 'entries';
type ChoiceProps = { choice: Choice; colors: Colors; layout: Layout; onPress: () => void };

function ChoiceButton({ choice, colors, layout, onPress }: ChoiceProps) {
  const usualColor = layout === 'entries' ? colors.entry : colors.accent;
  // A destructive choice keeps its warning colour in every layout; only the others depend on
  // whether they stand in a sheet.
  const color = choice.style === 'destructive' ? colors.danger : usualColor;
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.choice,
        styles[layout],
        { borderColor: colors.line },
        pressed && { backgroundColor: colors.pressed },
      ]}
    >
      <Text style={[styles.choiceText, choice.style === 'cancel' && styles.cancelText, { color }]}>{choice.text}</Text>
    </Pressable>
  );
}

const isCancel = ({ style }: Choice) => style === 'cancel';

/**
 * A sheet lists its choices however few they are. A dialog sets them side by side only if there
 * are few and each text has at most 15 characters: three short ones make a row on Android but a
 * stack on iOS, and a single text of 16 characters stacks them on both.
 */
function layOut({ look, choices }: Question): Layout {
  if (look === 'sheet') return 'entries';
  const fit = choices.length <= (isIos ? 2 : 3) && choices.every(({ text }) => text.length < 16);
  return fit ? 'row' : 'stack';
}

/** One question in the form that the fake phone gives it. */
export function QuestionWindow({ question, onLeave }: { question: Shown<Question>; onLeave: () => void }) {
  const colors = useSystemColors();
  const { title, message, input, choices } = question;
  // The default counts only at the first render. `StandIns` keys its window by the question's id,
  // so the next question starts with its own default and not with the text typed here.
  const [typed, setTyped] = useState(input?.defaultValue ?? '');

  // Without an input the third argument is undefined; with one it is the text, even if that is
  // empty. This lets an empty answer be told from a question that asked for no text.
  const answer = (choice: Choice) => answerQuestion(question, choice, input && typed);
  const submit = () => {
    // Submitting from the keyboard takes the last choice that doesn't cancel: with "Cancel",
    // "Later" and "Save" that is "Save". If there are only cancelling choices, nothing happens and
    // the question stays open.
    const choice = choices.filter((one) => !isCancel(one)).at(-1);
    if (choice) answer(choice);
  };

  const layout = layOut(question);
  const isSheet = layout === 'entries';
  // iOS puts the cancelling choice below the others, in a sheet apart from them.
  const last = isIos && layout !== 'row' ? choices.find(isCancel) : undefined;
  // Choices are compared as objects, so only the one set apart is left out. When none is, `last`
  // is undefined and all of them stay in their given order.
  const others = choices.filter((choice) => choice !== last);
  // Shared by the main window and, in an iOS sheet, by the small one that holds the cancelling
  // choice.
  const window = [isSheet ? styles.sheet : styles.dialog, { backgroundColor: colors.surface }];
  // The key is the place in the question's full list, so it stays the same wherever the button is
  // drawn, and two choices may have the same text.
  const button = (choice: Choice) => (
    <ChoiceButton key={choices.indexOf(choice)} {...{ choice, colors, layout }} onPress={() => answer(choice)} />
  );

  // A press beside the window leaves the question, except in an iOS dialog, where it does nothing.
  // The cancelling choice set apart stands outside the scrolling list, so it doesn't scroll away
  // with a long one.
  return (
    <KeyboardAvoidingView
      {...layoutProps}
      behavior="padding"
      style={[styles.screen, isSheet && styles.screenWithSheet]}
    >
      <Pressable aria-hidden tabIndex={-1} style={styles.backdrop} onPress={isIos && !isSheet ? undefined : onLeave} />
      <View role="alertdialog" style={window}>
        {(title || message || input) && (
          <ScrollView style={styles.shrinking} contentContainerStyle={isSheet ? styles.sheetTexts : styles.dialogTexts}>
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
        <ScrollView
          style={isSheet ? styles.shrinking : styles.whole}
          contentContainerStyle={layout === 'row' && styles.choices}
        >
          {others.map(button)}
        </ScrollView>
        {last && !isSheet && button(last)}
      </View>
      {last && isSheet && <View style={[window, styles.apart]}>{button(last)}</View>}
    </KeyboardAvoidingView>
  );
}
