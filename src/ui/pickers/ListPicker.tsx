/*
 * Shows the choices as radio rows in a dialog, with a cancel button below the list. It holds no
 * state: a touch reports the row's value, cancelling or dismissing reports that, and the dialog
 * stays until the caller changes isOpen.
 */
import { FlatList, Pressable, StyleSheet, Text, View } from 'react-native';
import { linesOf } from '../react/useHasLargeText';
import { DialogModal } from '../modals';
import { useTheme } from '../theme';
import type { ChoicePickerProps } from './choices';

/**
 * The list is told that each row has this height, so it can jump to a row it hasn't drawn: row 10
 * is taken to start at 480. The row's style uses the same number, and the two must change
 * together.
 */
const ROW = 48;

/** Chooses as on an Android phone: a touch on an option in a list is the choice. */
export const ListPicker = ({ isOpen, choices, chosen, onChoose, onCancel, cancelText }: ChoicePickerProps) => {
  const { colors, global } = useTheme();
  // It is -1 when no choice has the chosen value; then no row is checked and the list starts at
  // its top. Up to index 5 it starts there too, while index 8 starts it at row 6, with two rows
  // left above the chosen one.
  const at = choices.findIndex(({ value }) => value === chosen);
  return (
    <DialogModal visible={isOpen} onRequestClose={onCancel}>
      <FlatList
        role="radiogroup"
        data={choices}
        extraData={chosen}
        keyExtractor={({ value }) => value}
        initialScrollIndex={at > 5 ? at - 2 : undefined}
        getItemLayout={(_, index) => ({ length: ROW, offset: ROW * index, index })}
        style={looks.list}
        contentContainerStyle={looks.rows}
        renderItem={({ item, index }) => (
          <Pressable
            role="radio"
            aria-checked={index === at}
            android_ripple={{ color: colors.borderColor }}
            onPress={() => onChoose(item.value)}
            style={looks.row}
          >
            <View style={[looks.ring, { borderColor: index === at ? colors.highlightColor : colors.textIconColor }]}>
              {index === at && <View style={[looks.dot, { backgroundColor: colors.highlightColor }]} />}
            </View>
            <Text numberOfLines={linesOf(1)} style={[global.text, looks.label]}>
              {item.label}
            </Text>
          </Pressable>
        )}
      />
      <Pressable role="button" onPress={onCancel} style={looks.cancel}>
        <Text style={global.nativeAccessoryText}>{cancelText}</Text>
      </Pressable>
    </DialogModal>
  );
};

/**
 * The list is no taller than its rows, and shrinks when they are many, so the cancel button keeps
 * its place below.
 */
const looks = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 1 },
  rows: { paddingVertical: 8 },
  row: { minHeight: ROW, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 24, gap: 20 },
  label: { flex: 1 },
  ring: { width: 20, height: 20, borderRadius: 10, borderWidth: 2, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 10, height: 10, borderRadius: 5 },
  cancel: { minHeight: 52, justifyContent: 'center', alignSelf: 'flex-end', paddingHorizontal: 24 },
});
