import type { ComponentProps } from 'react';
import { TextInput, useWindowDimensions } from 'react-native';
import { useTheme } from '@/ui/theme';

/** The text at the top of a create form. It grows up to a quarter of the window. */
export const FormInput = ({ minHeight, ...input }: ComponentProps<typeof TextInput> & { minHeight: number }) => {
  const { global, colors } = useTheme();
  const maxHeight = useWindowDimensions().height / 4;
  return (
    <TextInput
      multiline
      autoFocus
      placeholderTextColor={colors.placeholderColor}
      {...input}
      style={[global.text, { minHeight, maxHeight, textAlignVertical: 'top' }]}
    />
  );
};
