import type { ComponentProps, Ref } from 'react';
import Animated from 'react-native-reanimated';

interface Props extends Omit<ComponentProps<typeof Animated.ScrollView>, 'ref'> {
  innerRef?: Ref<any>;
}

/** Holds long forms: the field that is typed in stays in sight, and a touch on a button counts at once. */
export const KeyboardAwareScrollContainer = ({ innerRef, ...others }: Props) => (
  <Animated.ScrollView
    ref={innerRef}
    keyboardShouldPersistTaps="handled"
    automaticallyAdjustKeyboardInsets
    {...others}
  />
);
