/*
 * Shows a trigger drawn by the caller and opens a picker that suits the platform, a wheel on iOS
 * and a list on Android. The chosen key lives in state here. Both pickers get the same props:
 * choosing closes the picker, stores the key and then tells the owner, while cancelling only
 * closes it.
 */
import { useState, type ReactNode } from 'react';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation, type Translate } from '@/i18n';
import { select } from '@/platform/os';
import { withChoice } from './choices';
import { ListPicker } from './ListPicker';
import { WheelPicker } from './WheelPicker';

export interface SelectPickerProps {
  /** The key chosen at the start. */
  value?: string;
  /** The texts to choose among, by their keys. */
  options?: Readonly<Record<string, string>>;
  onChange?: (value: string) => unknown;
  renderTrigger?: (value: string | undefined) => ReactNode;
  t?: Translate;
  pickerWrap?: StyleProp<ViewStyle>;
  pickerWrapStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  disableSwipe?: boolean;
  /** What is chosen here. A screen reader says the choice too. */
  accessibilityLabel?: string;
}

/**
 * Settled once at load, so the component type stays the same between renders and an open picker
 * isn't mounted anew.
 */
const Picker = select({ ios: WheelPicker, android: ListPicker });

/** Chooses one of several texts in the way of the phone. */
export const SelectPicker = ({ value, options = {}, onChange, renderTrigger, ...look }: SelectPickerProps) => {
  const own = useTranslation();
  const { t = own.t } = look;
  // Taken from the prop on mount only; a later `value` doesn't move the choice.
  const [chosen, setChosen] = useState(value);
  const [isOpen, setIsOpen] = useState(false);

  const none = t('common:selectNoneOption');
  // Object.entries puts integer-like keys first, in ascending order, and the others as they were
  // inserted: { b: 'Beans', '3': 'Peas' } gives Peas before Beans. An empty text gets the label
  // for no choice.
  const choices = Object.entries(options).map(([key, text]) => ({ value: key, label: text || none }));

  // Tells the owner also when the key is the one already chosen.
  const choose = (next: string) => {
    setIsOpen(false);
    setChosen(next);
    onChange?.(next);
  };

  return (
    <View style={look.pickerWrap}>
      <View style={look.pickerWrapStyle}>
        <Pressable
          role="button"
          aria-expanded={isOpen}
          accessibilityLabel={look.accessibilityLabel && withChoice(look.accessibilityLabel, options[chosen ?? ''])}
          onPress={() => setIsOpen(true)}
          style={look.style}
        >
          {renderTrigger?.(chosen)}
        </Pressable>
        <Picker
          isOpen={isOpen}
          choices={choices}
          chosen={chosen}
          onChoose={choose}
          onCancel={() => setIsOpen(false)}
          doneText={t('topics:addDone')}
          cancelText={t('topics:addCancel')}
          disableSwipe={look.disableSwipe}
        />
      </View>
    </View>
  );
};
