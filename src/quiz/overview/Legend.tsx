/*
 * Draws the key to the colours of the question bubbles: a wrapping, centred row of small dots,
 * each with its text beside it. Legend takes a replacement from the external code's question hooks
 * and passes it to HookComponent together with Indicators as the default. Indicators uses none of
 * the props given there and reads colours and texts from the look itself.
 */
import { StyleSheet, Text, View } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useLook } from '@/ui/theme/look';

/** Each is the name of a colour and of its text. */
const states = ['currentLabel', 'reviewLabel', 'answeredLabel', 'correctLabel', 'incorrectLabel'] as const;

/**
 * The current question is shown as a ring with an empty middle, the other states as full discs.
 */
function Indicators() {
  const { t, global, colors } = useLook();
  return (
    <View style={styles.legend}>
      {states.map((state) => (
        <View key={state} style={styles.entry}>
          <View
            style={[
              styles.dot,
              state === 'currentLabel'
                ? { borderWidth: 2, borderColor: colors[state] }
                : { backgroundColor: colors[state] },
            ]}
          />
          <Text style={[global.quizQuestionStatus, styles.label, { color: colors.textColor }]}>
            {t(`quiz:${state}`)}
          </Text>
        </View>
      ))}
    </View>
  );
}

export function Legend() {
  const { t, colors } = useLook();
  const Custom = getExternalCodeSetup().questionApiHooks.QuestionNumberIndicators;
  return <HookComponent Default={Indicators} {...{ Custom, styles, colors, t }} />;
}

/**
 * The radius of the dot is half its side, which makes it a circle: change all three numbers
 * together.
 */
const styles = StyleSheet.create({
  legend: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 8, rowGap: 4, marginTop: 8 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  dot: { width: 12, height: 12, borderRadius: 6 },
  label: { fontSize: 11 },
});
