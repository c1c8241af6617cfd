/*
 * Lists choices with a title, a mark and an optional explanation, as radio buttons or checkboxes.
 * The selection hook gets the same props and owns which rows are chosen; rows ask it whether they
 * are selected and tell it when they are pressed.
 */
import { Pressable, StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { RadioMark, type MarkLook } from '@/content/html/RadioMark';
import { useSelection, type SelectionProps } from '@/content/html/useSelection';
import { useTheme } from '@/ui/theme';

interface Props extends SelectionProps, MarkLook {
  /**
   * A row is known by its position, which is also its key and what press receives. Callers that
   * need a value must look it up at that position in the same array.
   */
  radios: readonly { title?: string; description?: string; selected?: boolean }[];
  rowDirection?: 'row' | 'column';
  style?: StyleProp<ViewStyle>;
  itemStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  descriptionStyle?: StyleProp<TextStyle>;
}

/** Choices that each have an explanation. */
export function ReportRadioList(props: Props) {
  // With multiselect the rows are announced as checkboxes and the group loses its radiogroup role.
  // In answerMode rows cannot be pressed.
  const { radios, multiselect, answerMode } = props;
  const { global, colors } = useTheme();
  const { isSelected, press } = useSelection(props);
  // Drawn under each row but the last: of three rows, those at 0 and 1 get it.
  const line = { borderBottomWidth: StyleSheet.hairlineWidth, borderColor: colors.borderColor };
  return (
    <View role={multiselect ? undefined : 'radiogroup'} style={[{ flexDirection: props.rowDirection }, props.style]}>
      {radios.map(({ title, description }, at) => (
        <Pressable
          key={at}
          role={multiselect ? 'checkbox' : 'radio'}
          aria-checked={isSelected(at)}
          disabled={answerMode}
          onPress={() => press(at)}
          style={[global.reportRadios, at < radios.length - 1 && line, props.itemStyle]}
        >
          <View style={styles.row}>
            <Text style={[global.text, styles.title, props.textStyle]}>{title}</Text>
            <RadioMark {...props} radio={{}} selected={isSelected(at)} />
          </View>
          {description ? (
            <Text style={[global.itemMeta, styles.description, props.descriptionStyle]}>{description}</Text>
          ) : null}
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1 },
  description: { marginTop: 2, marginEnd: 37 },
});
