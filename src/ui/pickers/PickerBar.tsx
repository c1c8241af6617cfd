/*
 * Frames the content of a bottom sheet: a row with a cancel and a done button, and the caller's
 * children under it. It keeps no state and closes nothing itself. Both presses only call back, so
 * the owner of the sheet decides what each one means.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isIos } from '@/platform/os';
import { useLook, type Look } from '../theme/look';

interface Props extends Pick<Look, 'global'> {
  cancelText: string;
  doneText: string;
  onCancel: () => void;
  onDone: () => void;
  children: ReactNode;
}

/** What is chosen from at the bottom of the screen, with "Cancel" and "Done" above it. */
export const PickerBar = ({ cancelText, doneText, onCancel, onDone, children, ...look }: Props) => {
  const { global, colors } = useLook(look);
  // Only iOS adds the bottom inset: with an inset of 34 the padding is 44 there and 10 elsewhere.
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={{ backgroundColor: colors.bodyFrontBg, paddingBottom: (isIos ? bottom : 0) + 10 }}>
      <View style={styles.bar}>
        <Pressable role="button" hitSlop={HIT} onPress={onCancel}>
          <Text style={global.nativeCancelText}>{cancelText}</Text>
        </Pressable>
        <Pressable role="button" hitSlop={HIT} onPress={onDone}>
          <Text style={global.nativeConfirmText}>{doneText}</Text>
        </Pressable>
      </View>
      {children}
    </View>
  );
};

/**
 * Widens the touch area of both buttons by 14 on every side, since their texts are small targets.
 */
const HIT = 14;

const styles = StyleSheet.create({
  bar: {
    minHeight: 42,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 15,
    borderTopWidth: 0.5,
    borderBottomWidth: 0.5,
    borderColor: '#919498',
  },
});
