/*
 * Offers a list of named choices in a sheet at the bottom, with a check mark at the current one.
 * It holds no state: the parent decides whether it is visible and which name is chosen, and learns
 * of a pick through `onChoose`. Each pick also closes the sheet, even that of the name already
 * chosen.
 */
import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BottomModal, Icon } from '@/kit';
import { ACCENT, bibleColors, inFont, LINE } from '../look/theme';

interface Props<Name> {
  title: string;
  visible: boolean;
  /**
   * Readonly, so that a constant list fits as well. Names serve as keys and have to be unique
   * within the list.
   */
  choices: readonly { name: Name; description?: string; icons?: ReactNode }[];
  /**
   * Any string is allowed, since a stored setting may hold a name that is not offered; no choice
   * is then checked.
   */
  chosen: string;
  onChoose: (name: Name) => void;
  onClose: () => void;
}

/**
 * `Name` is inferred from the choices, so `onChoose` receives one of their literal names: the book
 * orders can go straight into a state setter.
 */
export function ChoiceDialog<Name extends string>({ title, visible, choices, chosen, onChoose, onClose }: Props<Name>) {
  // The bottom inset is added to the card's padding, so that the last choice stays clear of the
  // system's bar.
  const { bottom } = useSafeAreaInsets();
  const choose = (name: Name) => {
    onClose();
    onChoose(name);
  };
  return (
    <BottomModal visible={visible} onRequestClose={onClose} modalProps={{ isTopOnly: true }}>
      <View style={[styles.card, { paddingBottom: bottom + 12 }]}>
        <Text role="heading" onPress={onClose} suppressHighlighting style={styles.title}>
          {title}
        </Text>
        <ScrollView bounces={false}>
          {choices.map(({ name, description, icons }) => (
            <Pressable
              key={name}
              role="radio"
              aria-checked={name === chosen}
              onPress={() => choose(name)}
              style={styles.choice}
            >
              <View style={styles.texts}>
                <Text style={styles.name}>{name}</Text>
                {description !== undefined && <Text style={styles.description}>{description}</Text>}
                {icons}
              </View>
              {name === chosen && (
                <Icon fontIconName="check" weight={400} size={22} tintColor={ACCENT} rtlStyleFix="handled" />
              )}
            </Pressable>
          ))}
        </ScrollView>
      </View>
    </BottomModal>
  );
}

/**
 * The card may shrink, which lets the ScrollView inside take up the overflow when the choices are
 * taller than the sheet.
 */
const styles = StyleSheet.create({
  card: { flexShrink: 1, borderTopLeftRadius: 20, borderTopRightRadius: 20, backgroundColor: bibleColors.white },
  title: { ...inFont('sansBold', 20), color: ACCENT, textAlign: 'center', paddingVertical: 16 },
  choice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 14,
    borderTopWidth: 1,
    borderTopColor: LINE,
  },
  texts: { flex: 1, alignItems: 'flex-start' },
  name: inFont('sansBold', 18),
  description: { ...inFont('sansRegular', 15), marginBottom: 8 },
});
