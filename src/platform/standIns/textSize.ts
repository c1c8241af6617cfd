/*
 * Applies the 'text' trait in a browser by wrapping the render functions of Text and TextInput as
 * the module loads. It changes nothing on phones or at a scale of 1.
 */
import type { ComponentType, ReactElement, Ref } from 'react';
import { Dimensions, StyleSheet, Text, TextInput, type TextProps } from 'react-native';
import { trait } from './traits';

const fontScale = Number(trait('text'));

type Props = Pick<TextProps, 'style' | 'allowFontScaling' | 'maxFontSizeMultiplier'>;

function enlarged({ style, allowFontScaling = true, maxFontSizeMultiplier }: Props) {
  // At scale 2 with a maximum of 1.5, a fontSize of 16 becomes 24. A maximum of 0 or none sets no
  // limit.
  const times = allowFontScaling ? Math.min(fontScale, maxFontSizeMultiplier || fontScale) : 1;
  const { fontSize, lineHeight } = StyleSheet.flatten(style) ?? {};
  return [style, fontSize && { fontSize: fontSize * times }, lineHeight && { lineHeight: lineHeight * times }];
}

/** React Native draws texts at the size that is set on the phone. In browsers it doesn't, so its components learn it. */
function enlarge(component: ComponentType<never>) {
  const inner = component as unknown as { render: (props: Props, ref: Ref<unknown>) => ReactElement };
  const { render } = inner;
  inner.render = (props, ref) => render({ ...props, style: enlarged(props) as Props['style'] }, ref);
}

if (typeof document !== 'undefined' && fontScale !== 1) {
  enlarge(Text as never);
  enlarge(TextInput as never);
  // Bound before the replacement below, which would otherwise call itself.
  const get = Dimensions.get.bind(Dimensions);
  Dimensions.get = (which) => ({ ...get(which), fontScale });
}
